using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Gacha;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Casino;

/// <summary>Chests that unlock one after another; five seconds each, as long as the server says nothing else.</summary>
public sealed class ChestTests : IDisposable
{
    sealed class Clock : TimeProvider
    {
        public long Milliseconds = 1_800_000_000_000;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeMilliseconds(Milliseconds);
    }

    sealed class Reminders : OneSignalManager
    {
        public string Keys = "";
        public override void ScheduleNotifications(IReadOnlyList<PushNotification> notifications)
            => Keys = string.Join(' ', notifications.Select(n => n.Key));
        public override void CancelNotifications(ScheduledNotificationType type)
        {
            if (type == ScheduledNotificationType.CHEST_IS_READY_FOR_OPENING_NOTIFICATION_ID) Keys = "";
        }
    }

    readonly Clock clock = new();
    readonly Reminders reminders = new();
    readonly TimerPool timers = new();
    readonly GachaManager chests;

    public ChestTests()
    {
        Epoch.Device = clock;
        _ = new Orb.Common.Client.Env();
        var container = new Container();
        container.BindInstance(timers);
        container.BindInstance(new GachaConfig());
        container.BindInstance(new OneSignalConfig());
        container.BindInstance<OneSignalManager>(reminders);
        container.BindInstance(Fake.Of<ICurrentUserMembershipManager>());
        container.Bind<GachaManager>();
        chests = container.Resolve<GachaManager>();
    }

    public void Dispose() => Epoch.Device = TimeProvider.System;

    void Pass(int seconds)
    {
        for (var i = 0; i < seconds; i++)
        {
            clock.Milliseconds += 1000;
            timers.Tick();
        }
    }

    [Fact]
    public void The_next_chest_begins_when_one_is_ready()
    {
        var start = clock.Milliseconds;
        chests.UpdateChestSlots(new SGachaChests
        {
            chests =
            [
                new() { type = ChestType.wood, booster = 1, queuedAt = 500 }, new() { type = ChestType.silver, booster = 1, queuedAt = 300 },
                new() { type = ChestType.gold, booster = 1, unlockStartTime = start },
            ],
        });
        Assert.Equal($"gold-{start + 5000}", reminders.Keys);
        Assert.Equal((1, 0, -1), (chests.GetActiveChestQueueIndex(0), chests.GetActiveChestQueueIndex(1), chests.GetActiveChestQueueIndex(2)));

        chests.BoughtTimeBooster(new SGachaBuyTimeBooster { slotId = 2, response = Protocol.GACHA_CHEST_UNLOCK_BOOSTED, booster = 2 });
        Assert.Equal($"gold-{start + 2500}", reminders.Keys);
        Pass(2);
        Assert.False(chests.GetChestSlot(2)!.IsUnlocked());
        Pass(1);
        Assert.True(chests.GetChestSlot(2)!.IsUnlocked());
        Assert.True(chests.GetChestSlot(1)!.IsActive());
        Assert.Equal($"silver-{start + 8000}", reminders.Keys);
        Pass(5);
        Assert.True(chests.GetChestSlot(0)!.IsActive());
        Pass(5);
        Assert.Equal("", reminders.Keys);
        Assert.All(chests.GetChestSlots().Take(3), s => Assert.True(s.IsUnlocked()));

        chests.OpenChest(new SGachaOpenChest { slotId = 2 });
        chests.OpenChest(new SGachaOpenChest { slotId = 9 });
        Assert.Equal([false, false, true, true], chests.GetChestSlots().Select(s => s.IsEmpty()));
    }
}
