using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.Game;
using Orb.Bingo.Shop;
using Orb.Common.Client;
using Orb.Common.Push;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Account;

/// <summary>A member whose time runs out, at noon.</summary>
public sealed class ReminderTests : IDisposable
{
    const int Hour = 60 * 60;

    sealed class Noon : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero);
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }

    sealed class Push : OneSignalManager
    {
        public readonly List<string> Told = [];
        public override void ScheduleNotification(PushNotification notification) => Told.Add(notification.Key);
        public override void CancelNotifications(ScheduledNotificationType type) => Told.Add($"not {(int)type}");
    }

    readonly MembershipExpirationConfig config = new() { EnableMembershipReminder = true };
    readonly MembershipUserConfig saved = new();
    readonly MembershipExpirationUserConfig reminded = new();
    readonly Push push = new();
    readonly WindowStage stage;
    Flags membership = Flags.Normal | Flags.Vip;
    Action<DateTime>? ends;

    public ReminderTests()
    {
        Epoch.Device = new Noon();
        stage = new(c =>
        {
            c.BindInstance(config);
            c.BindInstance(saved);
            c.BindInstance(reminded);
            c.BindInstance(new MembershipConfig());
            c.BindInstance(new OneSignalConfig { RemoteScheduleNotification_ = new() { [25] = 3 } });
            c.BindInstance<OneSignalManager>(push);
            c.BindInstance(Inert.Of<IShopManagerBase>());
            c.BindInstance(Fake.Of<IRoundPauses>(("Run", a =>
            {
                ((Action)a[0]!)();
                return null;
            }
            )));
            c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => membership),
                ("add_ExpirationDateUpdated", a => ends += (Action<DateTime>)a[0]!)));
            c.Install<MembershipExpirationInstaller>();
        });
    }

    public void Dispose()
    {
        stage.Dispose();
        Epoch.Device = TimeProvider.System;
    }

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    [Theory]
    // Hours since the membership was bought, since the last reminder (0: never), and to its end.
    [InlineData(10, 0, 20, "120000, 80000, 0", "")] // bought lately
    [InlineData(900, 0, 30, "120000, 80000, 0", "Expiring")]
    [InlineData(900, 1, 30, "120000, 80000, 0", "")] // reminded of that point already
    [InlineData(900, 5, 20, "120000, x, 80000, 0", "Expiring")]
    [InlineData(900, 0, 40, "120000, 80000, 0", "")]
    [InlineData(900, 5, -1, "120000, 80000, 0", "Expired")]
    [InlineData(900, 5, -9, "120000, 80000, 0", "")]
    [InlineData(900, 47, -48, "120000, 0, -86400", "Expired")]
    [InlineData(900, 23, -48, "120000, 0, -86400", "")]
    public void Reminders_come_once_for_each_point_of_the_schedule(int bought, int last, int end, string schedule, string window)
    {
        config.VipReminderSchedule = schedule;
        saved.LastMembershipUpgradeTimestamp.Value = Now - bought * Hour;
        var before = reminded.LastMembershipReminderTimestamp.Value = last == 0 ? 0 : Now - last * Hour;
        ends!(Epoch.Device.GetLocalNow().DateTime.AddHours(end));
        stage.Run(1);
        var name = stage.Windows.GetActiveWindow()?.Controller.GetType().Name ?? "";
        Assert.Equal((window == "" ? "" : $"WindowMembership{window}Controller", window == "" ? before : Now),
            (name, reminded.LastMembershipReminderTimestamp.Value));
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void The_device_tells_of_the_end_three_days_before()
    {
        ends!(new DateTime(2026, 7, 6, 12, 0, 0));
        ends!(new DateTime(2026, 7, 3, 12, 0, 0));
        membership |= Flags.SVip;
        ends!(new DateTime(2026, 7, 2, 12, 0, 0));
        Assert.Equal(["vip_202607031200", "not 25", "svip_202607021200"], push.Told);
    }
}
