using System.Text.Json;
using Orb.Common.Push;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.PersistenceData.Serializers;
using Orb.Framework.Notifications.Adapters;
using Orb.Framework.Notifications.Adapters.Local;
using Orb.Framework.Notifications.Domains;
using Orb.Framework.Notifications.Managers;
using Orb.Framework.Notifications.Providers;
using Orb.Framework.Notifications.Queue;
using Orb.Framework.Notifications.Settings;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Services;

public sealed class ReminderTests
{
    // ---- what the game schedules

    sealed class Desk : IPushService
    {
        int posted;
        public List<string> Done { get; } = [];
        public Task Line { get; set; } = Task.CompletedTask;
        public string? UserId => "device";

        public async Task<string?> Post(IReadOnlyDictionary<string, string> request)
        {
            if (request["template_id"] == "BROKEN") throw new InvalidOperationException("No answer");
            Done.Add("+" + request["template_id"]);
            await Line;
            return $"{++posted}";
        }

        public void Cancel(string id) => Done.Add("-" + id);
    }

    sealed class Reminder : PushNotification
    {
        public Reminder(int type, string key) : base((ScheduledNotificationType)type) => (Key, DateTime) = (key, DateTime.Now.AddHours(1));
    }

    [Fact]
    public void A_new_batch_replaces_the_old_one_and_trouble_with_one_stops_no_other()
    {
        Preferences.Delete("scheduled_notification_list");
        var desk = new Desk();
        var config = new OneSignalConfig
        {
            EnableScheduleNotification_ = new() { [1] = true, [2] = true, [22] = true, [24] = true },
            TemplateScheduleNotification_ = new() { [1] = "GIFT", [2] = "BROKEN", [24] = "RACE" },
        };
        NotificationScheduler Start() => new(new ScheduledNotificationRegister(), config, desk);
        string Done()
        {
            var done = string.Join(' ', desk.Done);
            desk.Done.Clear();
            return done;
        }

        var scheduler = Start();
        // One fails on its way, one has no words, one no switch.
        scheduler.Schedule([new Reminder(2, "a"), new Reminder(22, "a"), new Reminder(3, "a"), new Reminder(1, "a"), new Reminder(1, "b")]);
        Assert.Equal("+GIFT +GIFT", Done());
        scheduler.Schedule([new Reminder(1, "b"), new Reminder(1, "c")]);
        Assert.Equal("-1 +GIFT", Done());
        scheduler.CancelNotifications(ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID);
        Assert.Equal("-2 -3", Done());

        // What was cancelled stays so after the next start.
        scheduler = Start();
        scheduler.Schedule([new Reminder(1, "c")]);
        Assert.Equal("+GIFT", Done());

        const long Mission = 5_000_000_000;
        scheduler.Schedule([
            new Reminder(24, $"x_id_{Mission}"), new Reminder(24, $"x_missionId_{Mission}"), new Reminder(24, "x_id_7"),
            new Reminder(24, "x_id_?")
        ]);
        Done();
        scheduler.CancelClubMissionsNotifications(ScheduledNotificationType.CLUB_MISSION_ALMOST_OVER_NOTIFICATION_ID, Mission);
        Assert.Equal("-5 -6", Done());

        // Cancelled while the push service is still being asked for it.
        var answer = new TaskCompletionSource();
        desk.Line = answer.Task;
        scheduler.Schedule([new Reminder(1, "late")]);
        scheduler.CancelNotifications(ScheduledNotificationType.TIMED_GIFT_SCHEDULE_NOTIFICATION_ID);
        answer.SetResult();
        SpinWait.SpinUntil(() => desk.Done.Count == 3, 5000);
        Assert.Equal("-4 +GIFT -9", Done());
    }

    // ---- notices with a cap

    sealed class Delivery(List<string> done) : NotificationAdapter, INotificationsFactory
    {
        public override PushType PushType => PushType.Local;
        public INotificationAdapter GetAdapter() => this;
        public override void Send(Notification notification) => done.Add("+" + (notification.Id = notification.Title));
        public override void Cancel(string id) => done.Add("-" + id);
    }

    [Theory]
    // Minutes from now and priority of each; two may come within an hour.
    [InlineData("10/5 20/5 30/5", "+0 +1")]
    [InlineData("10/5 20/5 90/5", "+0 +1 +2")]
    [InlineData("10/5 20/9 30/3", "+0 +1 -1 +2")]
    [InlineData("50/5 40/5 30/3", "+0 +1 -0 +2")]
    // It keeps the order of time, whatever the order of scheduling.
    [InlineData("300/5 10/5 20/5 200/5 30/5", "+0 +1 +2 +3")]
    public void Never_too_many_notices_come_at_a_time(string notices, string expected)
    {
        var storage = new PersistenceDataService(new BinarySerializer());
        storage.Clear<NotificationQueueData>();
        var (done, number) = (new List<string>(), 0);
        var now = DateTime.UtcNow;
        foreach (var notice in notices.Split(' '))
        {
            // Each is scheduled in another run of the game.
            var settings = new NotificationsSettings { LocalNotificationsPeriodInSeconds = 3600, MaxNotificationsForPeriod = 2 };
            var queue = new NotificationQueue(storage, settings);
            var manager = new NotificationManager(new DefaultPermissionsRequestProvider(), settings, queue, [new Delivery(done)]);
            queue.Initialize();
            manager.Initialize();
            var (minutes, priority) = (int.Parse(notice.Split('/')[0]), int.Parse(notice.Split('/')[1]));
            manager.ScheduleNotification(new() { Title = $"{number++}", DateTime = now.AddMinutes(minutes), Priority = priority });
        }
        Assert.Equal(expected, string.Join(' ', done));
    }

    [Fact]
    public void A_notice_needs_neither_data_nor_buttons()
    {
        var notice = JsonSerializer.Deserialize<ReceivedPush>("""{ "id": "7", "title": "Ahoy", "body": "The tide is in" }""")!;
        Assert.Equal(("Ahoy", 0, 0), (notice.title, notice.data.Count, notice.buttons.Count));
    }

    [Fact]
    public async Task A_device_that_shows_notices_by_itself_is_asked_first()
    {
        var (calls, asked) = (new List<string>(), new List<string>());
        DeviceNotification? last = null;
        object? Note(string call)
        {
            calls.Add(call);
            return null;
        }
        var device = Fake.Of<IDeviceNotifications>(("Schedule", a =>
            {
                last = ((DeviceNotification)a[0]!) with { Id = 7 };
                return 7;
            }
        ), ("LastOpened", _ => last), ("Cancel", a => Note("cancel " + a[0])), ("HasChannel", _ => calls.Contains("channel_id")),
            ("RegisterChannel", a => Note((string)a[0]!)));
        var adapter = new AndroidNotificationsFactory(device).GetAdapter();
        adapter.Activate();
        adapter.Activate();
        var notice = new Notification { Title = "Ahoy", Content = "The tide is in", AdditionalData = { ["room"] = "3" } };
        adapter.Send(notice);
        adapter.Cancel(notice.Id);
        adapter.Cancel("");
        Assert.Equal(["channel_id", "cancel 7"], calls);
        Assert.Equal(("7", "Ahoy", "3"),
            (adapter.GetOpenedNotification()!.Id, adapter.GetOpenedNotification()!.Title,
                adapter.GetOpenedNotification()!.AdditionalData["room"]));
        last = last! with { Channel = "another" };
        Assert.Null(adapter.GetOpenedNotification());

        var (granted, explained, willing) = (false, true, false);
        var permissions = Fake.Of<IDevicePermissions>(("IsGranted", _ => granted), ("NeedsRationale", _ => explained), ("Request", a =>
        {
            asked.Add((string)a[0]!);
            ((Action<bool>)a[1]!)(true);
            return null;
        }
        ));
        var provider = new AndroidPermissionsRequestProvider(permissions,
            Fake.Of<IRationaleWindowProvider>(("ShowRationaleWindow", _ => Task.FromResult(willing))));
        Assert.False(await provider.RequestPermission());
        willing = true;
        Assert.True(await provider.RequestPermission());
        granted = true;
        Assert.True(await provider.RequestPermission());
        Assert.Single(asked);
    }
}
