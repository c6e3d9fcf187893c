using Orb.Framework.Core.Timers;

namespace Orb.Common.Gacha;

/// <summary>
/// A place for one chest. The chest is locked, waits to be unlocked, unlocks, and can then be opened. Times are milliseconds by the
/// device's clock.
/// </summary>
public class ChestSlot(sbyte id)
{
    ChestType _type = ChestType.empty;

    /// <summary>The server's stamps; 0 for none.</summary>
    long _queuedAt, _unlockStartTime;

    /// <summary>What the server has already credited.</summary>
    long _timeAdjustment;

    /// <summary>This many times as fast.</summary>
    double _booster = 1;
    bool _fromBonusSlot, _unlocked;

    internal static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    public sbyte GetId() => id;
    public ChestType GetChestType() => _type;
    public bool IsEmpty() => _type == ChestType.empty;
    public bool IsFromBonusSlot() => _fromBonusSlot;

    /// <summary>Its time runs.</summary>
    public bool IsActive() => !IsEmpty() && _unlockStartTime > 0 && !_unlocked;
    public bool IsUnlocked() => !IsEmpty() && _unlocked;
    public bool IsQueued() => !IsEmpty() && _queuedAt > 0 && _unlockStartTime < 1 && !_unlocked;
    public bool IsBoosted() => !IsEmpty() && _booster != 1;
    public long GetQueuedAt() => IsEmpty() ? 0 : _queuedAt;

    public void ClearSlot() => AddNewChest(ChestType.empty, false);

    public void AddNewChest(ChestType type, bool fromBonusSlot)
    {
        (_type, _fromBonusSlot, _unlocked) = (type, fromBonusSlot, false);
        _unlockStartTime = 0;
        _timeAdjustment = 0;
        _queuedAt = 0;
        _booster = 1;
    }

    public void UpdateSlot(ChestType type, long unlockStartTime, double booster, long timeAdjustment, long queuedAt, bool fromBonusSlot)
    {
        _type = type;
        _unlockStartTime = unlockStartTime;
        _timeAdjustment = timeAdjustment;
        _queuedAt = queuedAt;
        _fromBonusSlot = fromBonusSlot;
        BoostTime(booster);
        _unlocked = unlockStartTime >= 1 && (_unlocked || GetTimeLeft() < 1);
    }

    /// <summary>Its turn has come.</summary>
    public void StartUnlocking(long unlockStartTime)
        => UpdateSlot(_type, unlockStartTime, _booster, _timeAdjustment, queuedAt: 0, fromBonusSlot: false);

    /// <summary>A chest can't stand still or run backwards.</summary>
    public void BoostTime(double booster) => _booster = booster > 0 ? booster : 1;
    public void Unlocked() => _unlocked = true;

    long Duration => GachaManager.GetTimeToUnlock(_type);

    /// <summary>The whole time, at its current speed.</summary>
    public long GetTimeToUnlock() => IsEmpty() ? 0 : (long)Math.Ceiling((Duration - _timeAdjustment) / _booster);

    /// <summary>When it can be opened; -1 while its time doesn't run.</summary>
    public long GetUnlockTime() => IsEmpty() ? 0 : _unlockStartTime < 1 ? -1 : GetTimeToUnlock() + _unlockStartTime;

    public long GetTimeLeft()
    {
        if (IsEmpty() || _unlocked) return 0;
        var left = Duration;
        if (_unlockStartTime > 0) left -= _timeAdjustment + (long)Math.Ceiling(_booster * (Now - _unlockStartTime));
        return Math.Max((long)Math.Ceiling(left / _booster), 0);
    }
}
