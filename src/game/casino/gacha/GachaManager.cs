using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client;
using Orb.Common.Client.data;
using Orb.Common.Gacha.Mobile.Notifications;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;

namespace Orb.Common.Gacha;

/// <summary>
/// The player's chests. The server decides what they hold and when they open; here the one that unlocks is followed, the next in the queue
/// begins after it, and a push message tells when one is ready.
/// </summary>
public class GachaManager
{
    const int GACHA_MAX_SLOTS = 4, None = -1;
    const sbyte BonusSlot = -1, NoSlot = -2;

    readonly ChestSlot[] chestSlots = [.. Enumerable.Range(0, GACHA_MAX_SLOTS).Select(id => new ChestSlot((sbyte)id))];

    /// <summary>A chest that the player may take or leave, and one that was given without a place.</summary>
    readonly ChestSlot bonusChestSlot = new(BonusSlot), noneChestSlot = new(NoSlot);

    readonly ICurrentUserMembershipManager _currentUserMembershipManager;
    readonly GachaConfig _config;
    readonly TimerPool _timerPool;
    readonly OneSignalConfig _oneSignalConfig;
    [Inject(Optional = true)] readonly OneSignalManager? _push = null;
    int currentUnlockingChestId = None, consolationChestCounter;
    ITimer? timer;

    public GachaManager(ICurrentUserMembershipManager currentUserMembershipManager, GachaConfig config, TimerPool timerPool,
        OneSignalConfig oneSignalConfig)
    {
        _currentUserMembershipManager = currentUserMembershipManager;
        _config = config;
        _timerPool = timerPool;
        _oneSignalConfig = oneSignalConfig;
        SlotsUpdatedEvent += UpdatePushNotifications;
        SlotUpdatedEvent += _ => UpdatePushNotifications();
    }

    public event Action? SlotsUpdatedEvent;
    public event Action<ChestSlot>? BonusSlotUpdatedEvent, SlotUpdatedEvent;

    /// <summary>Each second, with the chest that unlocks.</summary>
    public event Action<ChestSlot>? SlotUpdatedTimerEvent;
    public event Action<int>? ConsolationChestCounterUpdatedEvent, OnChestOpened;

    // ---- questions

    /// <summary>A chest is there whose time doesn't run.</summary>
    public bool HasChestToUnlock => chestSlots.Any(s => s.GetUnlockTime() == None);
    public bool HasActiveChest() => chestSlots.Any(s => s.IsActive());
    public ChestSlot[] GetChestSlots() => chestSlots;

    public ChestSlot? GetChestSlot(int slotId) => slotId switch
    {
        BonusSlot => bonusChestSlot,
        NoSlot => noneChestSlot,
        _ => Regular(slotId),
    };

    ChestSlot? Regular(int slotId) => slotId is >= 0 and < GACHA_MAX_SLOTS ? chestSlots[slotId] : null;

    /// <param name="timeLeft">Milliseconds.</param>
    public long GetPriceToUnlock(long timeLeft) => (long)Math.Ceiling(_config.GachaChestUnlockPriceOneMin * (timeLeft / 60_000f));

    public int GetMaxActiveChestsForMe()
    {
        var member = _currentUserMembershipManager.CurrentUserMembership;
        return (member & (Flags.Admin | Flags.SVip)) != 0 ? _config.GachaMaxActiveChestsSVip :
            member.HasFlag(Flags.Vip) ? _config.GachaMaxActiveChestsVip : _config.GachaMaxActiveChests;
    }

    public int GetMaxActiveChests()
        => Math.Max(_config.GachaMaxActiveChests, Math.Max(_config.GachaMaxActiveChestsVip, _config.GachaMaxActiveChestsSVip));
    public int GetCountActiveChests() => chestSlots.Count(IsUnderWay);
    public int GetConsolationChestCounter() => consolationChestCounter;

    /// <summary>The place in the queue, from 0; -1 for a chest that isn't in it.</summary>
    public int GetActiveChestQueueIndex(int slotId)
    {
        var queuedAt = GetChestSlot(slotId)?.GetQueuedAt() ?? 0;
        return chestSlots.Count(s => s.GetId() != slotId && IsUnderWay(s) && s.GetQueuedAt() < queuedAt) - 1;
    }

    static bool IsUnderWay(ChestSlot slot) => slot.IsActive() || slot.IsQueued();

    // ---- what differs by the kind of chest

    public static string GetChestName(ChestType type) => type switch
    {
        ChestType.free => "FREE",
        ChestType.wood => "WOOD",
        ChestType.silver => "SILVER",
        ChestType.gold => "GOLD",
        ChestType.royal => "ROYAL",
        ChestType.customOne => "CUSTOM_ONE",
        ChestType.customTwo => "CUSTOM_TWO",
        _ => "",
    };

    /// <summary>Milliseconds.</summary>
    public static long GetTimeToUnlock(ChestType type) => Env.GetInt(DefaultKeySet.GACHA_CHEST_UNLOCK_TIME_ + GetChestName(type) + "_SEC", 5) * 1000L;
    public long GetBoostPrice(ChestType type) => Env.GetLong(DefaultKeySet.GACHA_CHEST_UNLOCK_BOOST_PRICE_ + GetChestName(type), 5);
    public static int GetPrizeCount(ChestType type) => Env.GetInt(DefaultKeySet.GACHA_CHEST_PRIZE_COUNT_ + GetChestName(type), 3);
    public static int GetBonusChestPrice(ChestType type) => Env.GetInt(DefaultKeySet.GACHA_BONUS_CHEST_PRICE_ + GetChestName(type), 5);

    // ---- what the player wants

    public void UnlockChest(sbyte slotId) => Ask(Protocol.C_GACHA_UNLOCK_CHEST, slotId);
    public void ForceUnlockChest(sbyte slotId) => Ask(Protocol.C_GACHA_FORCE_UNLOCK_CHEST, slotId);
    public void BuyTimeBooster(sbyte slotId) => Ask(Protocol.C_GACHA_BUY_TIME_BOOSTER, slotId);
    public void OpenChest(sbyte slotId) => Ask(Protocol.C_GACHA_OPEN_CHEST, slotId);
    public void UnlockBonusChest() => Env.GetClient().AddMsg(new Msg(Protocol.C_GACHA_UNLOCK_BONUS_CHEST));
    public void DiscardBonusChest() => Env.GetClient().AddMsg(new Msg(Protocol.C_GACHA_DISCARD_BONUS_CHEST));

    static void Ask(short id, sbyte slotId) => Env.GetClient().AddMsg(new Msg.ByteM(id, slotId));

    // ---- what the server says. Places that don't exist are passed over.

    public void UpdateChestSlots(SGachaChests message)
    {
        StopFollowing();
        var chests = message.chests ?? [];
        foreach (var slot in chestSlots)
            if (slot.GetId() >= chests.Length) slot.ClearSlot();
            else
            {
                Copy(chests[slot.GetId()], slot);
                if (slot.IsActive() && slot.GetTimeLeft() > 0) StartUnlocking(slot.GetId());
            }
        FireChestSlotsUpdateEvent();
    }

    static void Copy(SGachaChests.Chest? from, ChestSlot to)
    {
        if (from == null) to.ClearSlot();
        else to.UpdateSlot(from.type, from.unlockStartTime, from.booster, from.timeAdjustment, from.queuedAt, fromBonusSlot: false);
    }

    public void UpdateChestSlot(SGachaNewChest message)
    {
        if (GetChestSlot(message.slotId) is not { } slot) return;
        if (message.slotId >= 0 && message.fromBonusSlot)
        {
            bonusChestSlot.ClearSlot();
            noneChestSlot.ClearSlot();
        }
        slot.AddNewChest(message.type, message.fromBonusSlot);
        if (message.slotId >= 0) FireChestSlotUpdateEvent(slot);
        else if (slot == bonusChestSlot && !slot.IsEmpty()) BonusSlotUpdatedEvent?.Invoke(slot);
    }

    public void UnlockChest(SGachaUnlockChest answer)
    {
        if (Regular(answer.slotId) is not { } slot) return;
        Copy(answer.chest, slot);
        switch (answer.response)
        {
            case Protocol.GACHA_CHEST_UNLOCK_STARTED:
                StartUnlocking(slot.GetId());
                FireChestSlotUpdateEvent(slot);
                break;
            case Protocol.GACHA_CHEST_UNLOCK_UNLOCKED:
                slot.Unlocked();
                FireChestSlotUpdateEvent(slot);
                UpdateTimer();
                break;
            case Protocol.GACHA_CHEST_UNLOCK_QUEUED: FireChestSlotUpdateEvent(slot); break;
            case Protocol.GACHA_CHEST_UNLOCK_UNQUEUED:
                FireChestSlotUpdateEvent(slot);
                UpdateQueuedIndexes();
                break;
        }
    }

    public void OpenChest(SGachaOpenChest answer)
    {
        if (answer.errorCode != Protocol.GACHA_CHEST_OPEN_OPENED) return;
        GetChestSlot(answer.slotId)?.ClearSlot();
        if (Regular(answer.slotId) is { } slot) FireChestSlotUpdateEvent(slot);
        OnChestOpened?.Invoke(answer.MessageId);
    }

    public void BoughtTimeBooster(SGachaBuyTimeBooster answer)
    {
        if (answer.response != Protocol.GACHA_CHEST_UNLOCK_BOOSTED || Regular(answer.slotId) is not { } slot) return;
        slot.BoostTime(answer.booster);
        FireChestSlotUpdateEvent(slot);
    }

    public void UpdateConsolationChestCounter(int count)
    {
        consolationChestCounter = count;
        ConsolationChestCounterUpdatedEvent?.Invoke(count);
    }

    public void FireChestSlotUpdateEvent(ChestSlot slot) => SlotUpdatedEvent?.Invoke(slot);
    public void FireChestSlotsUpdateEvent() => SlotsUpdatedEvent?.Invoke();

    // ---- the chest that unlocks

    void StartUnlocking(int slotId)
    {
        currentUnlockingChestId = slotId;
        if (timer != null) return;
        timer = _timerPool.Get();
        timer.TimeLeftUpdatedEvent += OnSecond;
        timer.StartTimer(Epoch.Current);
    }

    void StopFollowing()
    {
        currentUnlockingChestId = None;
        if (timer == null) return;
        timer.TimeLeftUpdatedEvent -= OnSecond;
        _timerPool.Put(timer);
        timer = null;
    }

    void OnSecond(long time) => UpdateTimer();

    void UpdateTimer()
    {
        if (Regular(currentUnlockingChestId) is not { } slot) return;
        if (slot.GetTimeLeft() >= 1)
        {
            SlotUpdatedTimerEvent?.Invoke(slot);
            return;
        }
        slot.Unlocked();
        FireChestSlotUpdateEvent(slot);
        if (chestSlots.Where(s => s.IsQueued()).MinBy(s => s.GetQueuedAt()) is { } next)
        {
            next.StartUnlocking(ChestSlot.Now);
            StartUnlocking(next.GetId());
            FireChestSlotUpdateEvent(next);
        }
        else StopFollowing();
        UpdateQueuedIndexes();
    }

    void UpdateQueuedIndexes()
    {
        foreach (var slot in chestSlots)
            if (slot.IsQueued())
                FireChestSlotUpdateEvent(slot);
    }

    // ---- push messages

    void UpdatePushNotifications()
    {
        if (_push == null) return;
        _push.CancelNotifications(ScheduledNotificationType.USER_FORGOT_TO_UNLOCK_CHEST_NOTIFICATION_ID);
        List<PushNotification> ready = [.. chestSlots.Where(s => s.IsActive()).Select(s => new ChestIsReadyForOpeningNotification(s))];
        if (ready.Count == 0) _push.CancelNotifications(ScheduledNotificationType.CHEST_IS_READY_FOR_OPENING_NOTIFICATION_ID);
        else _push.ScheduleNotifications(ready);
    }

    /// <summary>For a player who leaves the game.</summary>
    public void AddOnAppCloseNotifications()
    {
        if (HasChestToUnlock) _push?.ScheduleNotificationImmediately(new ForgotToUnlockChestNotification(_oneSignalConfig));
    }
}

public class GachaInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<GachaManager>();
}
