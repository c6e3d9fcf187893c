namespace Orb.Trials;

/// <summary>What happens in an evening, and where it can be broken off.</summary>
static class Courses
{
    const string Room = "Hammock Bay";

    public static readonly (string Name, Action<Evening> Course, int Moments)[] All =
        [("Super bingo", SuperBingo, 3), ("Live show", LiveShow, 3), ("Gift", Gift, 4)];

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
        e.Server("gift-in Anna 0");
        long before = e.Player("click Collect");
        Thread.Sleep(e.Moment * 40 - 40);
        e.Break(e.Moment);
        if (e.Sees("Collect")) e.Player("click Collect");
        long after = e.Player($"coins {before + ServerSide.HourlyGift}");
        e.Expect(after - before, ServerSide.HourlyGift, ServerSide.HourlyGift);
    }
}
