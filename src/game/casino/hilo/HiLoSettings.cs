namespace Orb.Bingo.Casino.HiLo;

/// <summary>What the player has guessed: a direction, a colour, or both.</summary>
public struct HiLoSettings
{
    public const int L = 0, H = 1, R = 2, B = 3, L_R = 4, L_B = 5, H_R = 6, H_B = 7, None = -1;

    public bool higher, lower, red, black;

    public readonly bool AnythingSelected => higher || lower || red || black;

    public readonly int BetType => (higher, lower, red, black) switch
    {
        (true, _, true, _) => H_R,
        (true, _, _, true) => H_B,
        (_, true, true, _) => L_R,
        (_, true, _, true) => L_B,
        (true, _, _, _) => H,
        (_, true, _, _) => L,
        (_, _, true, _) => R,
        (_, _, _, true) => B,
        _ => None,
    };

    public void Higher() => (lower, higher) = (false, !higher);
    public void Lower() => (higher, lower) = (false, !lower);
    public void Red() => (black, red) = (false, !red);
    public void Black() => (red, black) = (false, !black);
    public void Reset() => this = default;
}
