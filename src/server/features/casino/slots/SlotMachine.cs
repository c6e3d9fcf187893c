using Orb.Bingo.Casino.Slots;

namespace Orb.Server;

/// <summary>
/// What a slot machine has on its reels and what it pays. Symbols 0 to 8 pay; 9 leads to the bonus game and 10 to free spins,
/// wherever three of them are seen. A window never shows two of these on one reel.
/// </summary>
public sealed record SlotMachine
{
    public const int Rows = 3, Bonus = 9, Free = 10, Enough = 3;

    public required int Id { get; init; }

    /// <summary>For each reel its symbols, A being the tenth.</summary>
    public required string[] Strips { get; init; }

    /// <summary>By symbol and by how many of them begin a line; in stakes of one line.</summary>
    public required int[][] Pays { get; init; }

    /// <summary>Stands for every other paying symbol; -1: there is none.</summary>
    public int Wild { get; init; } = -1;

    /// <summary>0: the player chooses them, and stakes on each.</summary>
    public int Lines { get; init; }

    /// <summary>What the bonus game can bring, in stakes.</summary>
    public int[] Prizes { get; init; } = [];

    /// <summary>Free spins pay as many times as symbols led to them.</summary>
    public bool Multiplies { get; init; }

    public int Picks { get; init; }

    public static readonly SlotMachine Dice = new()
    {
        Id = 3, Wild = 0, Lines = 20, Multiplies = true, Prizes = [200, 50, 30, 15, 12, 8, 4, 2],
        Strips =
        [
            "17408462987547284395686857381A253865756274136", "17972653648037694563158A4508758A3824676724182",
            "83572417638586857379254A702840496768164536A21",
            "47521265630539618349828567864A4374A0167872875", "8A7124765947348358675850987686362158142376254",
        ],
        Pays =
        [
            [100, 400, 2000], [50, 200, 1000], [40, 100, 500], [25, 75, 300], [20, 50, 200], [15, 40, 100], [10, 30, 80], [8, 20, 60],
            [5, 15, 50]
        ],
    };

    public static readonly SlotMachine Word = new()
    {
        Id = 13, Wild = 0, Lines = 20, Picks = 9, Prizes = [5, 10, 20],
        Strips =
        [
            "8764867A757489823847548312634976161525A50235687", "5875646825189486242363951807627587A343740A7618",
            "3692741A5267485784025640183564135928786387A786",
            "5128671684584852678364A7502323898471A606357947", "6717565A852826428967861570754871A47263834839354",
        ],
        Pays =
        [
            [100, 500, 2500], [50, 200, 1000], [40, 100, 500], [25, 75, 250], [20, 50, 150], [15, 40, 100], [10, 25, 80], [8, 20, 60],
            [5, 15, 50]
        ],
    };

    public static readonly SlotMachine Mini = new()
    {
        Id = 14,
        Strips = ["716345708785356842648753826718", "675758654361613503782784284878", "547865842862857031681736478753"],
        Pays = [[1000], [400], [200], [100], [75], [50], [40], [30], [20]],
    };

    /// <summary>Any other number means the mini machine.</summary>
    public static SlotMachine Of(int id) => id == Dice.Id ? Dice : id == Word.Id ? Word : Mini;
    public static readonly SlotMachine[] All = [Dice, Word, Mini];

    public int Reels => Strips.Length;

    int[][]? patterns;

    /// <summary>The row of a line on each reel.</summary>
    public int[] Pattern(int line) =>
        (patterns ??=
        [
            .. Enumerable.Range(1, Lines > 0 ? Lines : Slots.MostLines)
                .Select(number => PayLine.GetPatternForLine(PayLine.Key(Reels, Rows, number))!)
        ])[line - 1];

    public int Symbol(int reel, int stop, int row)
    {
        char c = Strips[reel][(stop + row) % Strips[reel].Length];
        return c == 'A' ? Free : c - '0';
    }

    /// <summary>Symbols on a line that pay, from the left, and for how many line stakes.</summary>
    public (int Count, int Pay) Value(ReadOnlySpan<int> line)
    {
        int wilds = 0;
        while (wilds < line.Length && line[wilds] == Wild) wilds++;
        int symbol = wilds < line.Length ? line[wilds] : Wild, count = wilds;
        while (count < line.Length && (line[count] == symbol || line[count] == Wild)) count++;
        var whole = symbol < Pays.Length ? (count, Pay(symbol, count)) : (0, 0);
        var alone = (wilds, Pay(Wild, wilds));
        return whole.Item2 >= alone.Item2 ? whole : alone;
    }

    int Pay(int symbol, int count) => symbol >= 0 && count >= Enough ? Pays[symbol][count - Enough] : 0;
}
