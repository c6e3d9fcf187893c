namespace Orb.Server;

/// <summary>Where the reels have come to rest, and what that means.</summary>
public sealed class SlotSpin
{
    public readonly record struct Line(int Number, long Winnings, sbyte[] Rows);

    readonly SlotMachine machine;
    readonly int[] stops;

    /// <param name="lineStake">For each of the lines.</param>
    public SlotSpin(SlotMachine machine, int[] stops, int lines, long lineStake)
    {
        (this.machine, this.stops) = (machine, stops);
        Span<int> seen = stackalloc int[stops.Length];
        for (int number = 1; number <= lines; number++)
        {
            int[] pattern = machine.Pattern(number);
            for (int reel = 0; reel < seen.Length; reel++) seen[reel] = machine.Symbol(reel, stops[reel], pattern[reel]);
            var (count, pay) = machine.Value(seen);
            if (pay > 0) Lines.Add(new(number, pay * lineStake, [.. pattern.Select((row, reel) => (sbyte)(reel < count ? row : -1))]));
        }
    }

    public List<Line> Lines { get; } = [];
    public long Winnings => Lines.Sum(l => l.Winnings);

    public sbyte[] Stops => [.. stops.Select(s => (sbyte)s)];

    /// <summary>For each reel the row of its bonus or free-spin symbol, or -1.</summary>
    public sbyte[] Special =>
    [
        .. stops.Select((_, reel)
            => (sbyte)Enumerable.Range(0, SlotMachine.Rows).FirstOrDefault(row => At(reel, row) >= SlotMachine.Bonus, -1))
    ];

    int At(int reel, int row) => machine.Symbol(reel, stops[reel], row);

    /// <summary>On how many of the first reels a symbol is seen.</summary>
    public int Count(int symbol, int reels = int.MaxValue)
    {
        int count = 0;
        for (int reel = 0; reel < stops.Length && reel < reels; reel++)
            if (At(reel, 0) == symbol || At(reel, 1) == symbol || At(reel, 2) == symbol)
                count++;
        return count;
    }

    /// <summary>The reels on which the symbol can land that is still missing: they keep the player waiting.</summary>
    public bool[] Anticipation =>
    [
        .. stops.Select((_, reel)
            => Count(SlotMachine.Bonus, reel) == SlotMachine.Enough - 1 || Count(SlotMachine.Free, reel) == SlotMachine.Enough - 1)
    ];

    public static SlotSpin Turn(SlotMachine machine, Luck luck, int lines, long lineStake)
        => new(machine, [.. machine.Strips.Select(s => luck.Next(s.Length))], lines, lineStake);
}
