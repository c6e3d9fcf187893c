using System.Reflection;
using Orb.Bingo.CardSkin;
using Orb.Bingo.Collections;
using Orb.Bingo.Daubers;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.GrayCard;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.Vibration;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Game;

/// <summary>A round for samples: cards that can be dealt as they are wanted, and services that do nothing.</summary>
static class SampleRound
{
    public static SampleCard[] Cards(int count, bool ninetyBall = false)
    {
        var services = Services();
        return [.. Enumerable.Range(0, count).Select(id => services.Create<SampleCard>(id, ninetyBall))];
    }

    /// <summary>What cards, layouts and the tube ask for.</summary>
    public static Container Services()
    {
        var c = new Container();
        c.BindInert<ICardSkinsManager>();
        c.BindInert<IGrayCardManager>();
        c.BindInert<IBallsManager>();
        c.BindInert<ICollectionsManager>();
        c.BindInert<IVouchersManager>();
        c.BindInert<IWinnersManager>();
        c.BindInert<IVibrationManager>();
        c.BindInert<ISignalSender>();
        c.BindInert<ICardFactory>();
        c.BindInert<IGameManager>();
        c.Resolve<IGameManager>().BingoCardPrice.Value = 1_000_000;
        c.BindInert<IAddressableManager>();
        c.BindInert<IBingoRoomManager>();
        c.BindInert<IRuleSetManager>();
        c.BindInert<ISoundManager>();
        c.Bind<AssetBundleBingoSounds>();
        c.Bind<BallsTubeConfig>();
        c.Bind<BallsTubeFactory>();
        c.Bind<GrayCardConfig>();
        c.Bind<CollectionsConfig>();
        c.Bind<FreeCardFactory>();
        c.BindInstance(LocalizationManager.Instance).As<ILocalizationManager>();
        c.BindInstance(DispatchProxy.Create<IDaubersManager, SampleDaubers>());
        return c;
    }
}

/// <summary>Every dauber prints its own mark.</summary>
class SampleDaubers : Inert
{
    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        if (method!.Name == nameof(IDaubersManager.SetDauberImage))
            ((Node)args![1]!).GetOrAdd<Picture>().Sprite = DauberPictures.Mark((int)args[0]!);
        return base.Invoke(method, args);
    }
}

/// <summary>A parent that is a card view itself shows the card; any other gets one.</summary>
sealed class SampleCard(int id, bool ninetyBall) : Card.Card(Inert.Of<ICardsPanelManager>(), null!, id)
{
    const string cross = "1000101010001000101010001";
    static readonly string[] shelves = ["101010101", "010110110", "110101001"];

    public override int RowCount => ninetyBall ? 3 : 5;
    public override int ColumnCount => ninetyBall ? 9 : 5;
    public override bool IsCellActive(int x, int y) => ninetyBall || base.IsCellActive(x, y);
    public override void UpdateSkin(ViewType viewType) { }

    protected override CardView MakeView(CardView prefab, Node parent, ViewType viewType)
    {
        var view = parent.Get<CardView>() ?? Templates.Build(ninetyBall ? "Card/NinetyBall/0" : "Classic/0/Card", parent)!.Get<CardView>()!;
        view.Presenter = this;
        view.Init(viewType);
        return view;
    }

    /// <param name="daubed">By the index of the cell; without it, some cells by chance.</param>
    public SampleCard Deal(CardState state = CardState.MANUAL, Func<int, bool>? daubed = null)
    {
        Deal(daubed == null ? 3 : 1, -1, 0, Number, i => Number(i) > 0 && (daubed?.Invoke(i) ?? (i * 3 + Id * 2) % 7 < 3),
            i => !ninetyBall && cross[i] == '1');
        SetCardState(state, playBounceAnimation: false);
        return this;
    }

    int Number(int cell)
    {
        int row = cell / ColumnCount, column = cell % ColumnCount, step = row * 3 + 1 + (Id + column * 2 + row) % 3;
        return !ninetyBall ? column * 15 + step : shelves[(row + Id) % 3][column] == '1' ? column * 10 + step : 0;
    }
}
