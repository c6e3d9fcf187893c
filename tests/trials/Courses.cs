namespace Orb.Trials;

/// <summary>What happens in an evening, and where it can be broken off.</summary>
static class Courses
{
    const string Room = "Hammock Bay";

    public static readonly (string Name, Action<Evening> Course, int Moments, bool Wide)[] All =
    [
        ("Super bingo", SuperBingo, 3, false), ("Live show", LiveShow, 3, false), ("Gift", Gift, 4, false),
        ("Free spin", e => Spin(e, "3", 250, 250, "Spin"), 3, false),
        ("Another turn", e => Spin(e, "2 3", 250, 500, "Spin", "Spin again"), 3, false),
        ("Double or nothing", e => Spin(e, "6 0", 600, 300, "Spin", "Spin for double"), 3, false),
        ("Find", Find, 3, false), ("Collection", Collection, 4, false),
        ("Bought coins", Purchases.Coins, 5, false), ("Bought coins, wide", Purchases.Coins, 5, true),
        ("Bought spin", Purchases.Spin, 5, false),
    ];

    /// <summary>While the rooms gather, while cards are sold, and after the first prize.</summary>
    static void SuperBingo(Evening e)
    {
        e.Player("room " + Room);
        e.Server("superbingo 25");
        e.Player("see Super bingo is about to start!");
        e.Break(1, Room);
        long before = e.Player("super", "click Buy2", "cards 2");
        e.Break(2, Room);
        e.Player("cards 2");
        e.Server("win Anna bingo");
        e.Player($"coins {before + 1}");
        e.Break(3, Room);
        long after = e.Player($"coins {before + 10_000}", "see Buy2");
        e.Expect(after - before, 10_000, 12_000);
    }

    static void LiveShow(Evening e)
    {
        long before = e.Player("click LiveBingo", "click Get my card", "gone Get my card");
        e.Break(1);
        e.Server("live");
        e.Server("live next");
        e.Break(2);
        e.Server("live win Anna bingo");
        e.Server("live next 5");
        e.Player($"coins {before + 1}");
        e.Break(3);
        e.Server("live next 90");
        long after = e.Player($"coins {before + 25_000}");
        e.Expect(after - before, 25_000, 50_000);
    }

    /// <summary>Right after the click, and a little later each time.</summary>
    static void Gift(Evening e)
    {
        e.Rest(); // the timer's last news may still be on its way
        e.Server("gift-in Anna 0");
        long before = e.Player("click Collect");
        Thread.Sleep(e.Moment * 40 - 40);
        e.Break(e.Moment);
        if (e.Sees("Collect")) e.Player("click Collect");
        long after = e.Player($"coins {before + ServerSide.HourlyGift}");
        e.Expect(after - before, ServerSide.HourlyGift, ServerSide.HourlyGift);
    }

    /// <summary>Right after the last press, while the wheel turns, and after it has landed.</summary>
    /// <param name="stops">Of the free wheel: 3 pays 250; 2 pays 500 or turns again; 6 pays 300, or lets the other wheel double it.</param>
    /// <param name="win">What the last press brings.</param>
    /// <param name="former">What there was before it, and still is if nobody has heard it.</param>
    static void Spin(Evening e, string stops, long win, long former, params string[] presses)
    {
        e.Server("spins Anna classic 1");
        long before = e.Player("click Wheel", "see Spin");
        e.Server("wheel " + stops);
        foreach (string press in presses) e.Player("click " + press);
        if (e.Moment == 2) e.Rest();
        if (e.Moment == 3) e.Player("see You won");
        e.Break(e.Moment);
        // What was interrupted is paid, and its window goes; only the press itself may have died.
        if (e.Moment > 1) e.Player($"coins {before + win}");
        e.Rest(5000);
        for (; e.Ask("spins") != "0"; e.Rest())
        {
            // What was won before the break may still stand there.
            if (e.Sees("Collect")) e.Player("click Collect");
            if (!e.Sees("Spin")) e.Player("click Wheel");
            e.Server("wheel 3");
            e.Player("click Spin", "click Collect");
        }
        if (e.Moment > 1) former = win;
        e.Expect(e.Rest() - before - 250, Math.Min(win, former), Math.Max(win, former));
    }

    /// <summary>As the last piece but one is daubed, and the last one, and when the whole thing is found.</summary>
    static void Find(Evening e)
    {
        const string room = "Sandcastle";
        e.Server("hide 1");
        e.Player("room " + room, "click Buy1", "cards 1");
        e.Server("balls " + e.Ask("pieces"));
        e.Player("daub 2");
        e.Rest();
        e.Server("hold");
        e.Player(e.Moment == 1 ? "daub 1" : "daub 0");
        if (e.Moment == 3) e.Player("finds 1");
        e.Break(e.Moment, room);
        e.Player("finds 1");
    }

    /// <summary>Right after the look at a whole collection, which asks for its reward, and a little later each time.</summary>
    static void Collection(Evening e)
    {
        const int reward = 5000;
        e.Server("finds 3");
        long before = e.Player("click collection");
        e.Player("click 25");
        Thread.Sleep(e.Moment * 40 - 40);
        e.Break(e.Moment);
        // A look claims it, unless she has been told already.
        if (e.Victim != Victim.Server) e.Player("click collection", "click 25");
        e.Player($"coins {before + reward}");
        e.Expect(e.Rest() - before, reward, reward);
    }
}
