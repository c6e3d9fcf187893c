namespace Orb.Bingo.Savings;

/// <summary>Coins that the player has put aside.</summary>
public interface ISavingsManager
{
    long SavingBalance { get; }
}
