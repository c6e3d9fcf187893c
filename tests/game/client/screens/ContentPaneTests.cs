/*
 * Exercises a mobile content pane in its two ways of working: presenters that are passed in
 * directly, and node panels registered under a screen type. The constructor injects the pane from
 * the stage's container and then initialises it. Presenters and a ScreenChangeSignal subscription
 * write to one shared list, so the order of its entries is the order of events.
 */
using Orb.Bingo.Client.content;
using Orb.Bingo.Game;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Client.content.screens.main.casino;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Ui;

public sealed class ContentPaneTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly ContentPaneMobile pane = new();
    readonly List<string> calls = [];

    public ContentPaneTests()
    {
        stage.Service<Container>().Inject(pane);
        pane.Init();
    }

    public void Dispose() => stage.Dispose();

    class Presenter(string name, List<string> calls) : IScreenBase
    {
        public bool IsVisible => true;
        public void Show() => calls.Add(name + " shown");
        public void OnShow() => calls.Add(name + " there");
        public void Hide() => calls.Add(name + " hidden");
    }

    /// <summary>
    /// A subclass of its own gives the change signal another type name: "Shop" here, "Presenter"
    /// for the room.
    /// </summary>
    sealed class Shop(List<string> calls) : Presenter("shop", calls);

    [Fact]
    public void Presenters_come_and_go_and_the_player_can_go_back()
    {
        stage.Service<ISignalSubscriber>().Subscribe<ScreenChangeSignal>(s => calls.Add(s.ScreenType.Name));
        // The "-" parts what happens during the call from what follows in the next three frames.
        // The shared list itself is returned, so compare it before calling this again.
        List<string> After(Action action)
        {
            calls.Clear();
            action();
            calls.Add("-");
            for (var i = 0; i < 3; i++) stage.World.Step(.02);
            return calls;
        }
        Presenter room = new("room", calls), shop = new Shop(calls);

        Assert.Equal(["room shown", "Presenter", "-", "room there"], After(() => pane.ShowScreen(room)));
        // Showing the presenter that is already up causes no calls and no signal.
        Assert.Equal(["-"], After(() => pane.ShowScreen(room)));
        Assert.Equal(["room hidden", "shop shown", "Shop", "-", "shop there"], After(() => pane.ShowScreen(shop)));
        Assert.Equal(["shop hidden", "room shown", "Presenter", "-", "room there"], After(pane.ShowScreenPrevious));
        Assert.Equal(["room hidden", "-"], After(pane.DisableScreens));
    }

    [Fact]
    public void A_view_comes_forward_with_the_panels_around_it()
    {
        RectTransformPanel View(ScreenType2 type)
        {
            var view = new Node(type.ToString()).Add<RectTransformPanel>();
            pane.SetScreen(view, type, wide: true);
            return view;
        }
        var (keno, slots, live) = (View(CasinoScreenType.KENO), View(CasinoScreenType.SLOTS),
            View(Orb.Bingo.LiveBingo.LiveScreenType.LIVE));
        var lobby = pane.GetScreen(MainScreenType.LOBBY)!;

        Assert.True(pane.ShowScreen(MainScreenType.LOBBY));
        Assert.Equal((true, false), (lobby.ActiveInTree, keno.Node.ActiveInTree));
        Assert.True(pane.ShowScreen(CasinoScreenType.SLOTS));
        Assert.Equal((false, false, true), (lobby.ActiveInTree, keno.Node.ActiveInTree, slots.Node.ActiveInTree));
        // Screen types are compared as instances, not by their names.
        Assert.Same(CasinoScreenType.SLOTS, pane.GetVisibleScreenType());

        // The panel of live games and the game in it are two things of the same name.
        pane.ShowScreen(MainScreenType.LIVE);
        Assert.Equal((true, false), (live.Node.ActiveInTree, slots.Node.ActiveInTree));

        pane.ShowScreen(MainScreenType.LOBBY);
        // No screen was registered for TUTORIAL here, so the call reports false and the lobby
        // stays the visible one.
        Assert.False(pane.ShowScreen(MainScreenType.TUTORIAL));
        Assert.Same(MainScreenType.LOBBY, pane.GetVisibleScreenType());
    }
}
