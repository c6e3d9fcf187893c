using Orb.Bingo.Collections;
using Orb.Bingo.Daubers;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.GrayCard;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Network.Handlers;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using R3;

namespace Orb.Game.Tests.Bingo.Cards;

/// <summary>The cards panel in a scene, with everything around it as the test says.</summary>
sealed class CardStage : IDisposable
{
    readonly SynchronizationContext? former = SynchronizationContext.Current;
    public readonly FakeServer Server = new();
    public readonly World World = new();
    public readonly ReactiveProperty<DaubingMode> Daubing = new(DaubingMode.Manual);
    public readonly ReactiveProperty<GameMode> Mode = new(GameMode.Classic);
    public readonly ReactiveProperty<int> Most = new(6), Price = new(1_000_000), Bought = new();
    public readonly List<int> Balls = [];
    public int Vouchers, FreeCards;
    Action? vouchersChanged;
    readonly Content content = new();

    public CardStage()
    {
        // Daubers are made ready on the scene's thread, not on one of the tests'.
        SynchronizationContext.SetSynchronizationContext(World.Thread);
        var c = Server.Container;
        Container.Root = c;
        c.Install<CardsPanelInstaller>();
        c.Install<CardInstaller>();
        c.Install<FreeCardInstaller>();
        c.BindInert<Orb.Bingo.CardSkin.ICardSkinsManager>();
        c.BindInert<IGrayCardManager>();
        c.BindInert<ICardLayoutManager>();
        c.BindInstance(Fake.Of<ICollectionsManager>(("ApplyItemImage", a => ((Picture)a[0]!).Sprite = Pictures.Get("icons/anchor"))));
        c.BindInert<Orb.Bingo.Vibration.IVibrationManager>();
        c.BindInert<Orb.Bingo.Tutorial.Old.ITutorialManager>();
        c.BindInstance(LocalizationManager.Instance).As<ILocalizationManager>();
        c.BindInstance(Fake.Of<IGameManager>(
            ("DaubingMode", _ => Daubing), ("GameMode", _ => Mode), ("MaxCardsPlayerCanHave", _ => Most), ("BingoCardPrice", _ => Price),
            ("BoughtCardsCount", _ => Bought)));
        c.Bind<RoundSetup>();
        c.BindInstance(Fake.Of<IBallsManager>(("PlayedBalls", _ => Balls), ("IsBallShown", a => Balls.Contains((int)a[0]!))));
        c.BindInstance(Fake.Of<IVouchersManager>(("GetNumOfVouchers", _ => Vouchers), ("add_OnVouchersChanged", a =>
        {
            vouchersChanged += (Action)a[0]!;
            return null;
        }
        )));
        c.BindInstance(Fake.Of<IFreeCardsManager>(("GetNumOfFreeCards", _ => FreeCards)));
        c.BindInstance(Fake.Of<IWinnersManager>(("GetPrizeName", _ => "Bingo!")));
        c.BindInstance(Fake.Of<IRuleSetManager>(("IsPatternEnabled", _ => true), ("GetGameMode", _ => Mode.Value)));
        c.BindInstance(Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => Inert.Of<IBingoRoom>()), ("GetRoomAssetName", _ => "0"),
            ("IsClassicRoom", _ => Mode.Value == GameMode.Classic)));
        var dauber = Fake.Of<IDauber>(("Id", _ => 11));
        c.BindInstance(Fake.Of<IDaubersManager>(("ActiveDauber", _ => dauber),
            ("SetDauberImage",
                a => ((Node)a[1]!).GetOrAdd<Still>()
                    .Show((canvas, r) => BingoCard.Daub(canvas, r.MidX, r.MidY, r.Width / 2), key: "daub"))));
        c.BindInstance<ScreenGameBase>(new Screen());
        c.BindInstance<ISoundManager>(Inert.Of<ISoundManager>());
        c.BindInstance<IAddressableManager>(content);
        c.Bind<GrayCardConfig>();
        c.Bind<Orb.Bingo.Sounds.AssetBundleBingoSounds>();
        c.Bind<CollectionsConfig>();
        foreach (var handler in typeof(Orb.Bingo.Network.NetworkInstaller).Assembly.GetTypes()
            .Where(t => !t.IsAbstract && typeof(IMessageHandler).IsAssignableFrom(t)))
            if (handler.Namespace is "Orb.Bingo.Game.Card" or "Orb.Bingo.Card")
                c.Bind(handler).As<IInitializable>().As<IDisposable>();
        c.Start(World);

        Canvas = new Node("Canvas", World.Root);
        Canvas.Add<CanvasRoot>();
        Panel = c.Resolve<CardsPanelManagerMobile>();
        Panel.Init();
        Panel.CardLayoutContainer.SetParent(Canvas);
        Panel.CardLayoutContainer.Place(12, 152, 940, 590);
        Panel.Show();
    }

    public Node Canvas { get; }
    public CardsPanelManagerMobile Panel { get; }
    public IReadOnlyList<ICard> Cards => Panel.Cards;

    public void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += 1 / 60.0) World.Step(1 / 60.0);
    }

    /// <summary>The next look of a card comes when the test says so.</summary>
    public TaskCompletionSource<CardView?> HoldContent()
    {
        var source = new TaskCompletionSource<CardView?>();
        content.Held.Enqueue(source.Task);
        return source;
    }

    public void ChangeVouchers() => vouchersChanged?.Invoke();

    /// <summary>Makes the cards of a first round.</summary>
    public void Start(string pattern = "0000000000000000000000000")
    {
        Use(new PlainLayout(Panel.CardLayoutContainer, Mode.Value == GameMode.NinetyBall));
        Configure(pattern);
    }

    public CardView View(int id) => Cards[id].GetMultiViewPresenter.Views[ViewType.Regular];

    public void Tap(int id, int row, int column)
    {
        World.Input.Move(View(id).CellAt(row * 5 + column)!.Node.WorldBounds.Center);
        World.Input.Down();
        Run(.05);
        World.Input.Up();
        Run(.05);
    }

    /// <summary>The server tells the rules of the next round.</summary>
    public void Configure(string pattern = "0000000000000000000000000") => Say<SRoundConfigSync>(m => m.Patterns = [pattern]);

    public void Say<T>(Action<T> fill) where T : IMessageSync
    {
        var sender = Server.Container.Resolve<IMessageSyncSender>();
        var message = sender.GetMessage<T>();
        fill(message);
        sender.Send(message);
    }

    /// <summary>Column by column from 15c+1 on, with a free middle.</summary>
    public void Deal(int id, params int[] daubed) => Say<SSetCardSync>(m =>
    {
        m.Id = id;
        m.Data =
        [
            .. Enumerable.Range(0, 5).Select(row
                => Enumerable.Range(0, 5).Select(column => row == 2 && column == 2 ? 0 : column * 15 + row * 3 + id % 3 + 1).ToArray())
        ];
        m.Pattern = [.. m.Data.Select(row => row.Select(n => daubed.Contains(n)).ToArray())];
        m.Item = -1;
    });

    public void Use(ICardLayout layout) => Server.Container.Resolve<ISignalSender>().Send(new CardLayoutUpdateSignal { Layout = layout });

    public void Dispose()
    {
        Server.Dispose();
        World.Dispose();
        SynchronizationContext.SetSynchronizationContext(former);
    }

    sealed class Screen : ScreenGameBase
    {
        protected override GamePanelBaseView CreateView() => throw new NotSupportedException();
    }

    sealed class Content : BuiltInContent, IAddressableManager
    {
        public readonly Queue<Task<CardView?>> Held = [];

        Task<T?> IAddressableManager.LoadAssetAsync<T>(string featureName, string assetName, Action? onFailed, params string[] labels)
            where T : class =>
            typeof(T) == typeof(CardView) && Held.TryDequeue(out var task)
                ? (Task<T?>)(object)task
                : LoadAssetAsync<T>(featureName, assetName, onFailed, labels);
    }
}

/// <summary>Cards side by side, three in a row, or two of 90 balls.</summary>
sealed class PlainLayout(Node parent, bool ninety = false) : ICardLayout
{
    public Node CurrentContainer { get; } = new Node("Layout", parent).Stretch();
    public LayoutType Type => LayoutType.Grid;
    public void SetupLayout() { }
    public void SetCard(ICard card) { }
    public void UpdateCard(ICard card, SUpdateCardSync update) => card.UpdateCard(update);
    public void Show() { }
    public void Destroy() { }
    public void Reset() { }

    public void InitCard(ICard card)
    {
        var (columns, width, height) = ninety ? (2, 464f, 188f) : (3, 305.3f, 289f);
        var place = new Node("Place", CurrentContainer).Place(card.Id % columns * (width + 12), card.Id / columns * (height + 12), width,
            height);
        card.GetMultiViewPresenter.CreateView(place, ViewType.Regular);
    }
}
