using Orb.Common.Push;
using Orb.Framework.CloudMessaging.Firebase;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Url;
using Orb.Framework.Firebase.Core;
using Orb.Framework.FirebaseSignals;
using Orb.Framework.RateUs;
using Orb.Framework.RateUs.Adapters;
using Orb.Framework.RateUs.Configs;
using Orb.Framework.Support.Managers;
using Orb.Framework.Support.Signals;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using R3;
using SkiaSharp;

namespace Orb.Game.Tests.Services;

/// <summary>What only some platforms can do, and what stands for it on a desktop.</summary>
public sealed class PlatformTests
{
    sealed class Messaging(string token) : IMessagingService
    {
        public event Action<string>? TokenReceived;
        public event Action<IReadOnlyDictionary<string, string>>? MessageReceived;
        public int Asked { get; private set; }

        public Task<string> GetToken()
        {
            Asked++;
            return Task.FromResult(token);
        }

        public Task Subscribe(string topic) => Task.CompletedTask;
        public Task Unsubscribe(string topic) => Task.CompletedTask;
        public void Renew(string with) => TokenReceived?.Invoke(with);
        public void Say(string key, string value) => MessageReceived?.Invoke(new Dictionary<string, string> { [key] = value });
    }

    [Fact]
    public void The_device_keeps_its_address_for_messages()
    {
        using var server = new FakeServer();
        var signals = server.Container.Resolve<ISignalSender>();
        var told = new List<string?>();
        server.Container.Resolve<ISignalSubscriber>().Subscribe<FirebasePushTokenReceivedSignal>(s => told.Add(s.PushToken));
        Preferences.Delete(FirebaseCloudMessaging.FirebaseTokenKey);
        var firebase = new ReactiveProperty<bool?>();
        var manager = Fake.Of<IFirebaseManager>(("Initialized", _ => firebase));

        var service = new Messaging("a1");
        using (var first = new FirebaseCloudMessaging(manager, service, signals))
        {
            first.Initialize();
            Assert.Null(first.Initialized.CurrentValue);
            firebase.Value = true;
            Assert.True(first.Initialized.CurrentValue);
            string? heard = null;
            first.MessageReceived += (_, e) => heard = e.Message?.Data?["CONFIG_STATE"];
            service.Say("CONFIG_STATE", "STALE");
            Assert.Equal("STALE", heard);
            service.Renew("b2");
        }
        service.Renew("too late");

        // It is known by now.
        var later = new Messaging("c3");
        using var second = new FirebaseCloudMessaging(manager, later, signals);
        second.Initialize();
        Assert.Equal((0, "b2"), (later.Asked, Preferences.GetText(FirebaseCloudMessaging.FirebaseTokenKey)));
        Assert.Equal(["a1", "b2"], told);

        // Without the service there are no messages; a desktop has the service, but no address.
        Preferences.Delete(FirebaseCloudMessaging.FirebaseTokenKey);
        firebase.Value = false;
        using var without = new FirebaseCloudMessaging(manager, later, signals);
        without.Initialize();
        Assert.False(without.Initialized.CurrentValue);
        firebase.Value = true;
        using var desktop = new FirebaseCloudMessaging(manager, new DesktopMessagingService(), signals);
        desktop.Initialize();
        Assert.True(desktop.Initialized.CurrentValue);
        Assert.Equal("c3", Preferences.GetText(FirebaseCloudMessaging.FirebaseTokenKey));
        Preferences.Delete(FirebaseCloudMessaging.FirebaseTokenKey);
    }

    [Fact]
    public void Each_store_has_a_page_and_its_own_way_to_ask()
    {
        var opened = new List<string>();
        var url = Fake.Of<IUrlHelper>(("OpenUrl", a =>
        {
            opened.Add((string)a[0]!);
            return null;
        }
        ));
        var error = ReviewError.NoError;
        var reviews = new List<string>();
        Task<ReviewError> Note(string what)
        {
            reviews.Add(what);
            return Task.FromResult(error);
        }
        var review = Fake.Of<IInAppReview>(("RequestReviewFlow", _ => Note("request")), ("LaunchReviewFlow", _ => Note("launch")));
        var (config, settings) = (new RateUsConfig(), new RateUsSettings { AppIdentifier = "orb.bingo" });
        RateUsAdapter[] stores =
        [
            new AndroidRateUsAdapter(url, config, settings), new AmazonRateUsAdapter(url, config, settings),
            new GooglePlayRateUsAdapter(url, config, settings, review), new UwpRateUsAdapter(url, config, settings),
        ];
        foreach (var store in stores) store.OpenStore();
        const string Market = "market://details?id=orb.bingo";
        Assert.Equal([Market, Market, Market, "ms-windows-store://pdp/?ProductId=orb.bingo"], opened);
        Assert.Equal([false, false, true, true], stores.Select(s => s.IsNativeRateUsPopupAvailable));

        stores[2].ShowNativeRateUsPopup();
        error = ReviewError.Failed;
        stores[2].ShowNativeRateUsPopup();
        Assert.Equal(["request", "launch", "request"], reviews);
    }

    [Fact]
    public void The_player_is_asked_for_permissions_until_he_refuses_notices()
    {
        var (granted, asked) = (new List<string>(), new List<string>());
        Action<bool>? answer = null;
        var device = Fake.Of<IDevicePermissions>(("IsGranted", a => granted.Contains((string)a[0]!)), ("Request", a =>
        {
            asked.Add((string)a[0]!);
            answer = (Action<bool>?)a[1];
            return null;
        }
        ));
        var requests = new PermissionRequests(device);
        Preferences.Delete("notification_permission");
        requests.AskNotificationsPermissions();
        answer!(false);
        requests.AskNotificationsPermissions();
        requests.AskImagesPermissions();
        granted.Add("android.permission.READ_MEDIA_IMAGES");
        requests.AskImagesPermissions();
        requests.AskCameraPermissions();
        Assert.Equal(["android.permission.POST_NOTIFICATIONS", "android.permission.READ_MEDIA_IMAGES", "android.permission.CAMERA"], asked);
        Preferences.Delete("notification_permission");
    }

    [Fact]
    public async Task A_picture_of_the_screen_comes_in_several_formats()
    {
        using var world = new World();
        using var server = new FakeServer();
        var told = new List<bool>();
        server.Container.Resolve<ISignalSubscriber>().Subscribe<TakingScreenshotSignal>(s => told.Add(s.Started));
        var manager = new ScreenshotManager(server.Container.Resolve<ISignalSender>());

        async Task<byte[]> Take(ScreenshotManager.ImageEncodingFormat format)
        {
            var taking = manager.GetScreenshotBytes(format);
            for (var i = 0; i < 5; i++) world.Step(.02);
            return await taking;
        }

        foreach (var format in new[] { ScreenshotManager.ImageEncodingFormat.PNG, ScreenshotManager.ImageEncodingFormat.JPG })
        {
            using var picture = SKBitmap.Decode(await Take(format));
            Assert.Equal((world.Screen.X, world.Screen.Y), (picture.Width, picture.Height));
        }
        var plain = await Take(ScreenshotManager.ImageEncodingFormat.TGA);
        Assert.Equal(18 + (int)(world.Screen.X * world.Screen.Y) * 4, plain.Length);
        Assert.Equal([true, false, true, false, true, false], told);
        await Assert.ThrowsAsync<NotSupportedException>(() => Take(ScreenshotManager.ImageEncodingFormat.EXR));
        await Assert.ThrowsAsync<ArgumentOutOfRangeException>(() => Take((ScreenshotManager.ImageEncodingFormat)4));
    }
}
