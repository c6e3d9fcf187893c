using Orb.Bingo.Bet;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Balls.Chat;
using Orb.Bingo.Game.Balls.Overview;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.SuperBingo;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;
using R3;

namespace Orb.Game.Tests.Bingo;

/// <summary>What the server draws, and how it rolls into the tube.</summary>
public sealed class BallsTests : IDisposable
{
    readonly UserStage stage;
    readonly BallsManager balls;
    readonly BallsTubeController tube;
    readonly ReactiveProperty<int> cards = new(0);
    readonly ReactiveProperty<GameMode> mode = new(GameMode.Classic);
    readonly List<string> told = [], called = [];
    Action<int>? roundStarts;
    int timeLeft = 30;

    public BallsTests()
    {
        stage = new(c =>
        {
            Env.Put("ENABLE_ROLLING_BALLS", true);
            Env.Put("ENABLE_ROLLING_EVENT_BALL", true);
            Container.Root = c;
            c.BindInstance(Fake.Of<IGameManager>(("BoughtCardsCount", _ => cards), ("GameMode", _ => mode), ("TimeLeft", _ => timeLeft), (
                    "TryPlaySoundOnTime", a =>
                    {
                        called.Add(a[0]!.ToString()!);
                        return null;
                    }
            ),
                ("add_RoundStarts", a => roundStarts += (Action<int>)a[0]!),
                ("remove_RoundStarts", a => roundStarts -= (Action<int>)a[0]!)));
            c.BindInstance(Fake.Of<IChatManager>(("SendAnnouncement", a =>
            {
                told.Add("chat");
                return null;
            }
            )));
            c.BindInstance(Fake.Of<ISoundManager>());
            c.BindInstance(Fake.Of<IBingoRoomManager>());
            c.BindInstance(Fake.Of<IRuleSetManager>());
            c.BindInstance(Fake.Of<IResultsScreenManager>());
            c.BindInstance(Fake.Of<IBetManager>());
            c.Bind<BuiltInContent>();
            c.BindInstance(Fake.Of<Orb.Framework.Localization.Core.ILocalizationManager>());
            c.BindInstance(new BallsTubeConfig { DisplayAlreadyShownBallsOnJoin = true });
            c.Bind<AssetBundleBingoSounds>();
            c.Install<BallsInstaller>();
            c.Install<BallsChatInstaller>();
            c.Install<BallsTubeInstaller>();
            c.Install<BallsOverviewInstaller>();
            foreach (var handler in new[] { typeof(SBallHandler), typeof(SBallsSyncHandler), typeof(SWaitForSuperBingoMsgHandler) })
                c.Bind(handler).As<IInitializable>();
        });
        (balls, tube) = (stage.Get<BallsManager>(), stage.Get<BallsTubeController>());
        balls.BallsCleared += () => told.Add("cleared");
        balls.AlreadyShownBallsSet += all => told.Add("set " + string.Join(' ', all));
        balls.BallShown += n => told.Add("ball " + n);
        stage.Get<ISignalSubscriber>().Subscribe<FirstBallFinishedRollingSignal>(s => told.Add("first " + s.Ball!.Number));
        var canvas = new Node("Canvas", stage.World.Root);
        canvas.Add<CanvasRoot>();
        tube.CreateBallsTubeView(new Node("Tube", canvas).Place(0, 0, 580, 62));
    }

    public void Dispose() => stage.Dispose();

    void Draw(params int[] numbers)
    {
        foreach (var n in numbers) stage.Server.Say(new SBall { ball = (sbyte)n });
    }
    void Run(double seconds)
    {
        for (var t = 0.0; t < seconds; t += 1 / 60.0) stage.World.Step(1 / 60.0);
    }
    string Rail => string.Join(' ', tube.View!.Balls.Select(b => $"{b.Number}@{b.X + 287:0.#}"));

    [Fact]
    public void Each_ball_is_told_and_the_first_list_replaces_them_all()
    {
        Draw(5, 17, 5);
        stage.Server.Say(new SBalls { balls = [[3, 9, 12], [40]] });
        stage.Server.Say(new SBalls { balls = [] });
        Assert.Equal(["ball 5", "ball 17", "ball 5", "cleared", "set 3 9 12"], told);
        Assert.Equal((true, false, false), (balls.IsBallShown(9), balls.IsBallShown(5), balls.IsBallShown(40)));
    }

    [Fact]
    public void Who_plays_hears_of_the_golden_ball()
    {
        Draw(0);
        cards.Value = 1;
        Draw(0);
        Assert.Single(told, "chat");
    }

    [Fact]
    public void Balls_roll_to_their_neighbours_and_the_oldest_of_six_makes_room()
    {
        Draw(15);
        Run(.3);
        var ball = tube.View!.Balls[0];
        var look = ball.Get<Orb.Game.Kit.BallLook>()!;
        Assert.Equal((0, true), (look.Turn, ball.Node.Scale.X > 1.4f));
        Run(.5);
        // It has as many turns before it as it has girths to go.
        Assert.Equal((ball.X + 287 - 29.5f) / (MathF.PI * 50) * 360, look.Turn, 1);
        Run(2);
        Assert.Equal((0, "15@29.5"), (look.Turn, Rail));
        foreach (var n in (int[])[16, 30, 31, 75, 9])
        {
            Draw(n);
            Run(2.2);
        }
        Assert.Equal("16@29.5 30@88.5 31@147.5 75@206.5 9@265.5", Rail);
        Assert.Single(told, "first 15");

        // Nobody looked for a while.
        Draw(1, 2, 3, 4);
        Run(.1);
        Assert.Equal("", Rail);
        Draw(20);
        Run(2.2);
        Assert.Contains("first 20", told);
    }

    [Fact]
    public void Who_comes_late_finds_the_last_balls()
    {
        stage.Server.Say(new SBalls { balls = [[1, 2, 3, 4, 5, 6, 7, 8]] });
        Assert.Equal("4@29.5 5@88.5 6@147.5 7@206.5 8@265.5", Rail);
        Draw(9);
        Run(2.2);
        Assert.Equal("5@29.5 6@88.5 7@147.5 8@206.5 9@265.5", Rail);
    }

    [Fact]
    public void In_a_narrow_tube_the_oldest_ball_goes_before_the_next_one_comes()
    {
        tube.View!.Node.Parent!.Place(0, 0, 308, 62);
        stage.World.Step(.1);
        foreach (var n in (int[])[1, 2, 3, 4, 5, 6, 7])
        {
            Draw(n);
            Run(2.2);
        }
        Assert.Equal([3, 4, 5, 6, 7], tube.View.Balls.Select(b => b.Number));
    }

    [Fact]
    public void The_countdown_stands_there_until_a_ball_comes_and_calls_each_second_once()
    {
        tube.ShowTimer("Next round in", start: false);
        tube.ShowTimer("Game starts in", start: false);
        foreach (var t in (int[])[30, 11, 10, 10, 9]) roundStarts?.Invoke(t);
        var (time, words) = (tube.View!.Node.FindDeep("Time")!, tube.View.Node.FindDeep("Message")!.Get<Label>()!);
        Assert.Equal((true, "9", true, "Game starts in"),
            (time.ActiveInTree, time.Get<Orb.Game.Kit.RingLook>()!.Text, time.Get<Orb.Game.Kit.RingLook>()!.Soon, words.Text));
        Assert.Equal(["30", "11", "10", "9"], called);
        Draw(7);
        Assert.False(time.ActiveInTree);
        Assert.Null(roundStarts);
    }

    [Fact]
    public void All_numbers_stand_beside_the_cards_with_the_drawn_ones_marked()
    {
        var tab =
            stage.Get<BallsOverviewFeature>()
                .CreateTab(null!, new Node("Tab", stage.World.Root) { SizeDelta = new(360, 628) }) as BallOverviewTab;
        string Marked() => string.Join(' ', tab!.Items.Where(i => i.Active).Select(i => i.Number));
        var glow = () => stage.World.Root.FindDeep("Glow") is { Active: true };
        Draw(15, 16, 0, 75, 90);
        Assert.Equal((75, "15 16 75", false), (tab!.Items.Count, Marked(), glow()));
        mode.Value = GameMode.NinetyBall;
        Assert.Equal((90, "15 16 75 90", true), (tab.Items.Count, Marked(), glow()));
        stage.Server.Say(new SBalls { balls = [[3, 9]] });
        Assert.Equal("3 9", Marked());
        stage.Server.Say(new Msg(BingoProtocol.S_WAIT_FOR_SUPERBINGO_ROUND));
        Assert.Equal(("", false), (Marked(), glow()));
    }
}
