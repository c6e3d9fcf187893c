namespace Orb.Trials;

/// <summary>Whatever is broken off, the player has what the store says she has paid for, and can buy again.</summary>
static class Purchases
{
    public static void Coins(Evening e)
    {
        const int coins = 2200;
        long before = e.Player("click Coins", "click €1.99");
        Pay(e);
        if (!e.Sees("€1.99")) e.Player("click Coins");
        e.Player("click €1.99", "click Pay", "click OK", "gone OK");
        long paid = coins * long.Parse(e.Server("paid"));
        e.Expect(e.Rest() - before, paid, paid);
        Evening.Expect("open purchases", e.Server("unsettled"), "0");
    }

    /// <summary>
    /// The store asks; it was paid, and its answer doesn't come; the coins are there, and nobody tells; right after the press; and a
    /// little later.
    /// </summary>
    static void Pay(Evening e)
    {
        string? silent = e.Moment switch { 2 => "/store/purchases", 3 => "/payments", _ => null };
        e.Player("see Pay");
        if (silent != null) e.Server($"web-trouble {silent} silent");
        if (e.Moment > 1) e.Player("click Pay");
        Thread.Sleep(e.Moment < 4 ? 1000 : e.Moment * 60 - 240);
        e.Break(e.Moment);
        if (silent != null) e.Server($"web-trouble {silent} none");
        // A lost connection doesn't take the store away.
        if (e.Sees("Pay")) e.Player("click Pay");
        // She reads what has become of it: that it has failed, perhaps, and that it has arrived after all.
        e.Player("gone One moment, please");
        for (e.Rest(5000); e.Sees("OK"); e.Rest()) e.Player("click OK");
    }

    /// <summary>Its wheel opens by itself; where it doesn't after a return, she is told of it.</summary>
    public static void Spin(Evening e)
    {
        const int best = 50_000;
        long before = e.Rest(0);
        Choose();
        Pay(e);
        if (e.Server("paid") == "0")
        {
            Choose();
            e.Player("click Pay", "see Spin");
        }
        else if (!e.Sees("Spin")) e.Player("click Wheel");
        e.Server("wheel 0");
        e.Player("click Spin", "click Collect");
        e.Expect(e.Rest() - before, best, best);
        Evening.Expect("spins left", e.Ask("spins"), "1");

        void Choose()
        {
            if (!e.Sees("Win up to")) e.Player("click Coins", "click Wheels", "see Win up to");
            e.Player("click €4.99");
        }
    }
}
