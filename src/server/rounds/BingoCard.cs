using System.Numerics;

namespace Orb.Server;

/// <summary>A card of 5 × 5 cells with a free centre, or of 3 × 9 cells with five numbers in each row.</summary>
/// <param name="numbers">Row by row; 0 is an empty cell.</param>
/// <param name="daubed">A bit for each cell.</param>
public sealed class BingoCard(sbyte[] numbers, int daubed = 0)
{
    const int Row = 0b11111, Column = 0b00001_00001_00001_00001_00001, Centre = 1 << 12;
    static readonly int[] rows =
        [.. Enumerable.Range(0, 5).Select(r => Row << 5 * r)], columns = [.. Enumerable.Range(0, 5).Select(c => Column << c)];
    static readonly int[] diagonalDown = [1 | 1 << 6 | 1 << 18 | 1 << 24], diagonalUp = [1 << 4 | 1 << 8 | 1 << 16 | 1 << 20];

    public sbyte[] Numbers { get; } = numbers;
    public Payment Payment { get; init; }

    /// <summary>Something to find behind some of the numbers.</summary>
    public Treasure? Treasure { get; set; }

    /// <summary>How many pieces of it the player has.</summary>
    public int Pieces => BitOperations.PopCount((uint)((Treasure?.Cells ?? 0) & Daubed));
    public int Daubed { get; private set; } = daubed;
    public bool NinetyBall => Numbers.Length == 27;
    public int Columns => NinetyBall ? 9 : 5;

    /// <summary>All cells with a number.</summary>
    int Full => Numbers.Select((n, i) => n > 0 ? 1 << i : 0).Sum();

    /// <summary>The cell with this number, or -1.</summary>
    public int Find(int number) => number > 0 ? Array.IndexOf(Numbers, (sbyte)number) : -1;

    public bool IsDaubed(int cell) => (Daubed >> cell & 1) != 0;
    public void Daub(int cell) => Daubed |= 1 << cell;

    /// <summary>How many cells of the nearest way to the prize are still bare.</summary>
    /// <param name="pattern">The round's pattern, a bit for each cell.</param>
    public int Missing(Prize prize, int pattern) => Ways(prize, pattern).Min(way => BitOperations.PopCount((uint)(way & ~Daubed)));

    /// <summary>The ball with which the card has the prize, if every number is daubed.</summary>
    /// <param name="drawnAs">For each number, which ball it is.</param>
    public int CompleteAt(Prize prize, int pattern, int[] drawnAs) => Ways(prize, pattern).Min(way =>
    {
        int last = 0;
        for (int cell = 0; cell < Numbers.Length; cell++)
            if ((way >> cell & 1) != 0)
                last = Math.Max(last, drawnAs[Numbers[cell]]);
        return last;
    });

    /// <summary>The fewest numbers with which the card has the prize, beside those that are drawn.</summary>
    public int[] Needs(Prize prize, int pattern, Func<int, bool> isDrawn) => Ways(prize, pattern)
        .Select(way => Numbers.Where((n, cell) => (way >> cell & 1) != 0 && !isDrawn(n)).Select(n => (int)n).ToArray())
        .MinBy(numbers => numbers.Length)!;

    /// <summary>Sets of cells. Any one of them wins.</summary>
    int[] Ways(Prize prize, int pattern)
    {
        switch (prize)
        {
            case Prize.Row: return Bare(rows);
            case Prize.Column: return Bare(columns);
            case Prize.DiagonalDown: return diagonalDown;
            case Prize.DiagonalUp: return diagonalUp;
            case Prize.Pattern: return [pattern & ~Centre];
            case Prize.Bingo or Prize.Consolation or Prize.Line3: return [Full];
        }
        int first = Full & 0x1FF, second = Full & 0x1FF << 9, third = Full & 0x1FF << 18;
        return prize == Prize.Line1 ? [first, second, third] : [first | second, first | third, second | third];
    }

    static int[] Bare(int[] ways) => [.. ways.Select(way => way & ~Centre)];

    /// <summary>A new card. The same random numbers always give the same one.</summary>
    public static BingoCard Deal(bool ninetyBall, Random random, Payment payment = Payment.Coins) =>
        new(ninetyBall ? DealNinety(random) : DealSeventyFive(random)) { Payment = payment };

    static sbyte[] DealSeventyFive(Random random)
    {
        var numbers = new sbyte[25];
        for (int column = 0; column < 5; column++)
        {
            int[] picked = Pick(15 * column + 1, 15, 5, random);
            for (int row = 0; row < 5; row++) numbers[5 * row + column] = (sbyte)picked[row];
        }
        numbers[12] = 0;
        return numbers;
    }

    static sbyte[] DealNinety(Random random)
    {
        bool[][] layout;
        do layout = [.. Enumerable.Range(0, 3).Select(_ => RowOfNinety(random))];
        while (Enumerable.Range(0, 9).Any(column => !layout.Any(row => row[column])));

        var numbers = new sbyte[27];
        for (int column = 0; column < 9; column++)
        {
            int first = column == 0 ? 1 : 10 * column, count = column is 0 ? 9 : column is 8 ? 11 : 10;
            var picked = new Queue<int>(Pick(first, count, layout.Count(row => row[column]), random).Order());
            for (int row = 0; row < 3; row++)
                if (layout[row][column])
                    numbers[9 * row + column] = (sbyte)picked.Dequeue();
        }
        return numbers;
    }

    static bool[] RowOfNinety(Random random)
    {
        bool[] row = [true, true, true, true, true, false, false, false, false];
        random.Shuffle(row);
        return row;
    }

    static int[] Pick(int first, int count, int wanted, Random random)
    {
        int[] all = [.. Enumerable.Range(first, count)];
        random.Shuffle(all);
        return all[..wanted];
    }
}

/// <param name="Cells">A bit for each cell that hides a piece of the item.</param>
public sealed record Treasure(int Item, int Cells)
{
    public bool IsIn(int cell) => (Cells >> cell & 1) != 0;
}

/// <summary>What a player gave for a card; a voucher has the number of its type.</summary>
public enum Payment
{
    Free = -2, Coins = -1, Voucher = VoucherType.stake_all, AutomaticVoucher = VoucherType.stake_auto,
    ManualVoucher = VoucherType.stake_manual
}
