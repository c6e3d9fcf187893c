namespace Orb.Server;

/// <summary>A wheel of 52 slots; the player stakes on any of seven fields, each of which owns some slots.</summary>
public sealed class MoneyWheel : SideGame
{
    /// <summary>By field, the stake included.</summary>
    public static readonly short[] Payouts = [2, 3, 6, 11, 21, 41, 41];
    static readonly int[] counts = [23, 14, 7, 4, 2, 1, 1];

    /// <summary>The field of each slot.</summary>
    public static readonly sbyte[] Wheel = Mix();

    public override int Id => 3;

    /// <summary>Spreads the slots of each field evenly, the rarest first.</summary>
    static sbyte[] Mix()
    {
        var wheel = new sbyte[counts.Sum()];
        Array.Fill(wheel, (sbyte)-1);
        for (int field = counts.Length - 1; field >= 0; field--)
            for (int i = 0; i < counts[field]; i++)
            {
                int at = (int)((i + .5) * wheel.Length / counts[field] + field * 11) % wheel.Length;
                while (wheel[at] >= 0) at = (at + 1) % wheel.Length;
                wheel[at] = (sbyte)field;
            }
        return wheel;
    }

    public override void Open(Visit visit) => visit.Send(new SMoneyWheelMiniConfig
    { bets = Bets, maxPick = (sbyte)Payouts.Length, payoutTable = Payouts, wheel = Wheel });

    public override void Answer(Visit visit, Msg msg)
    {
        if (msg is not CMoneyWheelMiniMove move) return;
        var picks = (move.pick ?? []).Select((on, field) => (On: on != 0, Field: field)).Where(p => p.On).Select(p => p.Field).ToList();
        if (!IsBet(move.bet) || picks.Count == 0 || picks[^1] >= Payouts.Length)
        {
            visit.Refuse();
            return;
        }
        int slot = visit.Luck.Next(Wheel.Length);
        long won = Win(move.bet, picks, slot);
        // The client takes the stake off its display itself, once the answer is there.
        if (!visit.Book(move.bet * picks.Count, won, null, quiet: true)) return;
        visit.Send(new SMoneyWheelMiniMove { sector = (sbyte)slot, winnings = won });
        visit.Pay(always: true);
    }

    public static long Win(long bet, IReadOnlyCollection<int> picks, int slot)
        => picks.Contains(Wheel[slot]) ? bet * Payouts[Wheel[slot]] : 0;
}
