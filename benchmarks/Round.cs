using System.Diagnostics;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Bingo.Winners;
using Orb.Common.Chat;
using Orb.Common.Chat.History;
using Orb.Common.Client.content;
using Orb.Driver;
using Orb.Engine;
using Orb.Framework.Network.Messages;
using Orb.Framework.Network.Messages.Domain.Sync;
using Orb.Game.Kit;
using static Orb.Driver.Services;

namespace Orb.Benchmarks;

/// <summary>The game in the middle of a round: six cards, a rolling ball, a chat of a hundred lines.</summary>
static class Round
{
    const double Frame = 1 / 60.0;

    /// <summary>
    /// Milliseconds for each frame; what a minute leaves behind in kilobytes of objects, and in megabytes of the whole process with its
    /// pictures.
    /// </summary>
    public record Figures(double Busy, double Drawn, double Whole, double Celebrated, double Objects, double Process);

    public static Figures Of => all.Value;
    static readonly Lazy<Figures> all = new(() => Played.Measure(Measure, content => content.Bots.People.Clear()));

    static Figures Measure(Play game)
    {
        TakeCards(game, 6);
        var world = game.World;
        world.Renderer.Paints = false;
        var busy = Measure(1200, Next);
        world.Renderer.Paints = true;
        var drawn = Measure(900, Next);
        var whole = Measure(120, frame =>
        {
            world.Renderer.Reset();
            Next(frame);
        });
        var (objects, process) = Leave(Next);
        return new(busy, drawn, whole, Celebrate(world), objects, process);

        void Next(int frame) => GoOn(world, frame);
    }

    /// <summary>A ball rolls all the time, and a number is daubed each third second.</summary>
    public static void GoOn(World world, int frame)
    {
        if (frame % 55 == 0) Tell(new SBallSync { Ball = (sbyte)(frame / 55 % 75 + 1), Total = 1 });
        if (frame % 180 == 0) Tell(new SUpdateCardSync { Id = frame / 180 % 6, X = frame / 180 % 5, Y = 0, Rest = 5 });
        world.Step(Frame);
    }

    internal static void Tell<T>(T message) where T : IMessageSync => Service<IMessageSyncSender>().Send(message);

    public static void TakeCards(Play game, int count)
    {
        game.Enter("Annabel");
        var rooms = Service<IBingoRoomManager>();
        rooms.JoinRoom(rooms.DataValues.First(r => r.Name == "Sandcastle"), hideGlassPane: true);
        game.Until(() => Service<ContentPane>().IsScreenGameVisible, "the room");
        while (!game.Sees("Buy cards"))
        {
            game.Server.Command("next");
            game.Wait(.2);
        }
        for (var i = 0; i < count; i++) Service<Orb.Bingo.BuyCards.IBuyCardsManagerMobile>().BuyCards(1);
        game.Until(() => Service<IGameManager>().BoughtCardsCount.Value == count, "the cards");
        game.Server.Command("next");
        game.Until(() => Service<IGameManager>().Playing, "the balls");
        game.Server.Command("hold");
        for (var i = 0; i < 100; i++)
            Service<IHistoryManager>().AddInfoMessage(Service<IChatManager>().LobbyChannel,
                $"{i} gulls on the pier, and one of them has my sandwich");
        game.Wait(3);
    }

    /// <summary>The busiest time of a round: a card celebrates while the next ball rolls in.</summary>
    internal static double Celebrate(World world)
    {
        var routine = world.Routines.Start(Service<ICardsPanelManager>()
            .PlayWinAnimation(BingoPrizeType.Pattern, 5_000_000, [2], isInTutorial: false));
        Tell(new SBallSync { Ball = 75, Total = 2 });
        var times = new List<double>();
        while (routine.Running && times.Count < 600) times.Add(Time(() => world.Step(Frame)));
        times.Sort();
        return times[times.Count * 19 / 20];
    }

    /// <summary>Milliseconds for each frame: the middle one of many, since other work on the machine must not count.</summary>
    public static double Measure(int frames, Action<int> play)
    {
        for (var i = 0; i < 120; i++) play(i);
        var times = new double[frames];
        for (var i = 0; i < frames; i++) times[i] = Time(() => play(i));
        Array.Sort(times);
        return times[frames / 2];
    }

    public static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    internal static (double Objects, double Process) Leave(Action<int> play)
    {
        for (var i = 0; i < 600; i++) play(i);
        var (objects, process) = (GC.GetTotalMemory(true), Environment.WorkingSet);
        for (var i = 0; i < 3600; i++) play(i);
        process = Environment.WorkingSet - process;
        return (Math.Max(0, GC.GetTotalMemory(true) - objects) / 1024.0, Math.Max(0, process) / 1048576.0);
    }

    /// <summary>The lobby while nobody touches anything and the scenery rests.</summary>
    public static double Idle()
    {
        using var world = new World();
        Lively.On = false;
        var canvas = new Node("Canvas");
        canvas.Add<CanvasRoot>();
        Templates.Build("gallery/lobby")!.SetParent(canvas);
        canvas.SetParent(world.Root);
        for (var i = 0; i < 600; i++) world.Step(Frame);
        var idle = Measure(2000, _ => world.Step(Frame));
        Lively.On = true;
        return idle;
    }
}
