using Orb.Bingo.IAP;

namespace Orb.Common.WheelOfFortune;

/// <summary>The wheels, the player's spins, and the way to the windows in which he spins.</summary>
public interface IWheelOfFortuneManager
{
    event Action? SettingsUpdated;
    event Action? SpinsUpdated;

    /// <summary>Wheel, spin and sector. A spin of -1 was refused.</summary>
    event Action<long, long, int>? SpinReceived;

    /// <summary>Seconds until the next free spin.</summary>
    event Action<long>? TimerUpdated;

    /// <summary>Whether the player's level is still too low.</summary>
    event Action<bool>? OnUnlockEvent;
    event Action? ClaimHourlySpinGift;

    /// <summary>Whatever <see cref="ShowWheelDialog(bool)"/> was to open is there, or nothing will come.</summary>
    event Action? WindowIsReady;

    bool IsLockedByLevel { get; }
    int RespinLeft { get; set; }

    /// <summary>A wheel has been asked for and isn't on the screen yet.</summary>
    bool IsWheelWindowDeferredOpened { get; }

    /// <summary>The shop follows the wheel that closes.</summary>
    bool IsSpinShopComing { get; }

    void Update(bool isReconnecting);
    void OnUpdateSettings(SWheelOfFortuneSettingsSync settings);
    void OnUpdateSpins(SWheelOfFortuneSpinsSync spins);
    void BuySpin(string wheelName);
    void SpinWheel(long wheelId, bool doubleOrNothing);
    void SpinFinished(string wheelName);
    Dictionary<long, WOFSector> GetSectorsByWheelId(long wheelId);
    bool IsSpinAvailable(long wheelId);
    bool IsAnyProductAvailableForBuying();

    /// <summary>Opens this wheel, or the spin shop if it has no spin left.</summary>
    /// <param name="tryToClaim">A waiting gift of spins is claimed instead.</param>
    void ShowWheelDialog(long wheelId, bool tryToClaim);

    /// <summary>Opens the best wheel that has spins.</summary>
    void ShowWheelDialog(bool tryToClaim);
    void ShowWheelByExternalAction(string wheelName);
    OrbaltProduct? GetProductByWheelType(string wheelName);
    int GetTotalNumberOfSpins();
    int GetNumberOfSpin(long wheelId);
    void CloseCurrentWheel();
    void GiftReceived(int quantity);
    void GiftIsReadyToClaim();
    bool TryToShowWheelDialog();
    long GetWheelIdByWheelAssetName(string wheelName);
    bool IsFreeWheel(long wheelId);
    long GetWheelIdByTypeId(long typeId);
    WOFWheel? GetWheelById(long wheelId);
    bool IsStatusBannerEnabled(long wheelId);
    bool IsBonusSpin(long wheelId);

    /// <summary>"classic" if there is no such wheel.</summary>
    string GetWheelAssetNameById(long wheelId);
}
