namespace Orb.Server;

/// <summary>What a player has open at one slot machine, as it is written down.</summary>
public sealed record SlotPlay
{
    const int FreeSpins = 10, MostFreeSpins = 100;

    public long Bet { get; init; }

    /// <summary>Free spins that are left, and how many times they pay.</summary>
    public int Free { get; init; }
    public int Times { get; init; } = 1;

    /// <summary>Dice wait to be thrown.</summary>
    public bool Dice { get; init; }

    /// <summary>For each drawer the kind of its egg, and whether it is open. Null: no eggs are being sought.</summary>
    public int[]? Eggs { get; init; }
    public bool[] Opened { get; init; } = [];

    /// <summary>Where the reels will stop next; for trials.</summary>
    public int[]? Stops { get; init; }

    public bool HasBonus => Dice || Eggs != null;

    /// <summary>One turn of the reels, which is free as long as there are free spins.</summary>
    /// <param name="bet">For the whole turn, or for each line where the player chooses their number.</param>
    public (SlotPlay Next, SlotSpin Spin, int Times) Turn(SlotMachine machine, Luck luck, long bet, int lines)
    {
        bool free = Free > 0;
        if (free) bet = Bet;
        long lineStake = machine.Lines > 0 ? bet / machine.Lines : bet;
        var spin = Stops is { } stops && stops.Length >= machine.Reels
            ? new SlotSpin(machine, [.. stops.Take(machine.Reels).Select((s, reel) => Math.Abs(s % machine.Strips[reel].Length))], lines,
                lineStake)
            : SlotSpin.Turn(machine, luck, lines, lineStake);
        int found = spin.Count(SlotMachine.Free);
        bool more = found >= SlotMachine.Enough, bonus = spin.Count(SlotMachine.Bonus) >= SlotMachine.Enough;
        var next = new SlotPlay
        {
            Bet = bet, Free = Math.Min(MostFreeSpins, Free - (free ? 1 : 0) + (more ? FreeSpins : 0)),
            Times = free ? Times : more && machine.Multiplies ? found : 1,
            Dice = bonus && machine.Picks == 0, Eggs = bonus && machine.Picks > 0 ? Hide(machine.Picks, luck) : null,
            Opened = new bool[machine.Picks],
        };
        return (next, spin, free ? Times : 1);
    }

    /// <summary>Three eggs of each kind, anywhere.</summary>
    static int[] Hide(int drawers, Luck luck)
    {
        int[] eggs = [.. Enumerable.Range(0, drawers).Select(i => i % 3)];
        for (int i = eggs.Length - 1; i > 0; i--)
        {
            int j = luck.Next(i + 1);
            (eggs[i], eggs[j]) = (eggs[j], eggs[i]);
        }
        return eggs;
    }

    /// <summary>Eggs of a kind that have been found.</summary>
    public int Found(int kind) => Eggs!.Where((egg, drawer) => egg == kind && Opened[drawer]).Count();
}
