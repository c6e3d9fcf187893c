using System.Numerics;
using Orb.Bingo.Card;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Resource;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;
using R3;

namespace Orb.Game.Tests.Bingo.Cards;

/// <summary>How the player's cards are arranged, and what he can choose.</summary>
public sealed class LayoutTests : IDisposable
{
    readonly UserStage stage;
    readonly CardLayoutManager layouts;
    readonly CardLayoutConfig config = new();
    readonly ReactiveProperty<DaubingMode> daubing = new(DaubingMode.Manual);
    readonly ReactiveProperty<int> max = new(6);
    readonly List<string> told = [];
    ICardLayout? shown;
    GameMode mode = GameMode.Classic;

    public LayoutTests()
    {
        Preferences.DeleteAll();
        stage = new(c =>
        {
            Container.Root = c;
            c.BindInstance(Fake.Of<IGameManager>(("MaxCardsPlayerCanHave", _ => max), ("DaubingMode", _ => daubing)));
            c.BindInstance(Fake.Of<IBingoRoomManager>(("GetCurrentRoom", _ => Fake.Of<IBingoRoom>())));
            c.BindInstance(Fake.Of<IRuleSetManager>(("GetGameMode", _ => mode)));
            c.BindInstance(config);
            c.Bind<BingoResourceManager>();
            c.Bind<RoundSetup>();
            c.Install<CardLayoutInstaller>();
        });
        var signals = stage.Get<ISignalSubscriber>();
        signals.Subscribe<CardLayoutUpdateSignal>(s => shown = s.Layout);
        signals.Subscribe<CardLayoutAvailableLayoutSignal>(s => told.Add(string.Join(' ', s.AvailableLayouts)));
        signals.Subscribe<CardLayoutSelectorVisibilitySignal>(s => told.Add(s.Active.ToString()));
        layouts = stage.Get<CardLayoutManager>();
        layouts.Init(new Node("Cards", stage.World.Root) { SizeDelta = new(940, 590) });
    }

    public void Dispose()
    {
        stage.Dispose();
        Preferences.DeleteAll();
    }

    [Theory]
    [InlineData(GameMode.Classic, DaubingMode.Manual, "", LayoutType.BigCard, "Grid BigCard Scroll"),
     InlineData(GameMode.NinetyBall, DaubingMode.Manual, "", LayoutType.Scroll, "Grid Scroll")]
    [InlineData(GameMode.Classic, DaubingMode.Manual, "scroll", LayoutType.Scroll, "Grid BigCard Scroll"),
     InlineData(GameMode.NinetyBall, DaubingMode.Manual, "BigCard", LayoutType.Scroll, "Grid Scroll")]
    [InlineData(GameMode.Classic, DaubingMode.AutoScratch, "Scroll", LayoutType.Grid, "Grid"),
     InlineData(GameMode.Classic, DaubingMode.Manual, "Heap", LayoutType.BigCard, "Grid BigCard Scroll")]
    public void Who_daubs_himself_can_choose(GameMode game, DaubingMode who, string stored, LayoutType layout, string offered)
    {
        (mode, daubing.Value) = (game, who);
        if (stored != "")
            Preferences.Set(game == GameMode.NinetyBall ? "CURRENT_MANUAL_CARD_LAYOUT_NINETY_BALL" : "CURRENT_MANUAL_CARD_LAYOUT", stored);
        layouts.DisplayLayoutSelector = true;
        told.Clear();
        layouts.UpdateAvailableLayouts();
        Assert.Equal((layout, layout), (layouts.CurrentLayoutType, shown!.Type));
        Assert.Equal([offered, offered.Contains(' ').ToString()], told);
    }

    [Fact]
    public void A_choice_lasts_for_games_of_its_kind()
    {
        layouts.UpdateAvailableLayouts();
        var former = shown;
        layouts.UpdateAvailableLayouts();
        Assert.Same(former, shown);
        layouts.CurrentLayoutType = LayoutType.Grid;
        Assert.False(((Component)former!).Exists());
        former = shown;
        mode = GameMode.NinetyBall;
        layouts.CurrentLayoutType = LayoutType.BigCard;
        Assert.Same(former, shown);
        layouts.CurrentLayoutType = LayoutType.Grid;
        Assert.NotSame(former, shown);
        mode = GameMode.Classic;
        Assert.Equal(LayoutType.Grid, layouts.CurrentLayoutType);
        config.EnableCardLayoutSelection = false;
        Assert.Equal(LayoutType.BigCard, layouts.CurrentLayoutType);
    }

    [Theory]
    [InlineData(1, false, 1), InlineData(2, false, 2), InlineData(3, false, 3), InlineData(6, false, 3), InlineData(8, false, 4),
     InlineData(10, false, 4), InlineData(15, false, 5), InlineData(6, true, 2), InlineData(4, true, 2)]
    public void Cards_are_as_large_as_they_can(int cards, bool ninetyBall, int columns)
    {
        var node = new Node { SizeDelta = new(940, 590) };
        new GridLayoutColumnsFitter(node, ninetyBall).Fit(cards, new Vector2(940, 590));
        var grid = node.Get<GridLayout>()!;
        Assert.Equal(columns, grid.Count);
        Assert.InRange(grid.Cell.Y / grid.Cell.X, ninetyBall ? .37f : .85f, ninetyBall ? .46f : 1.09f);
        Assert.True(((cards + columns - 1) / columns) * (grid.Cell.Y + 12) - 12 < 591);
    }
}
