namespace Orb.Bingo.Savings;

/// <summary>Coins that the player has put aside.</summary>
public interface ISavingsManager : IDisposable
{
    event Action<long>? SavingDepositUpdated;
    long SavingBalance { get; }

    /// <summary>This much has to stay to play with; the rest is saved.</summary>
    void SetPlayBalance(long balance);
}

public interface ISavingsManagerMobile : ISavingsManager
{
    void ShowSavingDialog();
}
