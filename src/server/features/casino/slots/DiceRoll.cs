namespace Orb.Server;

/// <summary>The dice machine's bonus: five dice, and the best that they show.</summary>
public static class DiceRoll
{
    /// <summary>The row of the prizes: five of a kind, four, large and small straight, full house, three, two, chance.</summary>
    public static int Prize(IReadOnlyCollection<int> dice)
    {
        int[] counts = [.. dice.GroupBy(d => d).Select(g => g.Count()).OrderDescending()];
        int run = 0, longest = 0;
        for (int face = 1; face <= 6; face++) longest = Math.Max(longest, run = dice.Contains(face) ? run + 1 : 0);
        return counts switch
        {
            [5] => 0,
            [4, ..] => 1,
            _ when longest == 5 => 2,
            _ when longest == 4 => 3,
            [3, 2] => 4,
            [3, ..] => 5,
            [2, ..] => 6,
            _ => 7,
        };
    }

    /// <summary>As the client reads them: the first die is the last digit.</summary>
    public static long Pack(IReadOnlyList<int> dice) => dice.Reverse().Aggregate(0L, (packed, die) => packed * 10 + die);

    public static int[] Throw(Luck luck) => [.. Enumerable.Range(0, 5).Select(_ => luck.Next(6) + 1)];
}
