namespace Orb.Bingo.Coins.Comparer;

/// <summary>The larger balance first.</summary>
public static class CoinsComparer
{
    public static int Compare(long balance1, long balance2) => balance2.CompareTo(balance1);
}
