using Orb.Framework.CloudMessaging.Core;
using Orb.Framework.Firebase.Core;
using Orb.Framework.RemoteConfig.Core;
using Orb.RemoteConfig;
using R3;

namespace Orb.Game.Tests.Framework;

public class RemoteConfigTests
{
    sealed class Services : ICloudMessaging, IFirebaseManager
    {
        public ReadOnlyReactiveProperty<bool?> Initialized { get; } = new ReactiveProperty<bool?>(true);
        public event EventHandler<MessageReceivedEventArgs>? MessageReceived;
        public List<string> Topics { get; } = [];
        public Task SubscribeAsync(string topic)
        {
            Topics.Add(topic);
            return Task.CompletedTask;
        }
        public Task UnsubscribeAsync(string topic)
        {
            Topics.Remove(topic);
            return Task.CompletedTask;
        }
        public void Say(string key, string value)
            => MessageReceived?.Invoke(this, new(new() { Data = new Dictionary<string, string> { [key] = value } }));
    }

    [Fact]
    public async Task Values_are_kept_until_the_operator_says_that_they_are_stale()
    {
        static void Publish(string json) => DataFolder.Write(RemoteConfigFile.Location, json);
        Preferences.Delete("CONFIG_STATE");
        Publish("""{"accesstoken_force_renewcache":true,"interstitial_config":"{\"Pause\":3}","text":"x"}""");
        var cloud = new Services();
        var manager = new FirebaseRemoteConfigManager(cloud, cloud);
        manager.Initialize();
        Assert.Equal((false, ValueSource.StaticValue),
            (manager.GetValue("accesstoken_force_renewcache").BooleanValue, manager.GetValue("text").Source));

        Assert.True(await manager.FetchAndActivateAsync());
        Assert.True(manager.GetValue("accesstoken_force_renewcache").BooleanValue);
        Assert.True(manager.Deserialize("interstitial_config", out Dictionary<string, int>? pauses) && pauses?["Pause"] == 3);
        Assert.False(manager.Deserialize("text", out pauses) || manager.Deserialize("none", out pauses));

        Publish("""{"text":"y"}""");
        cloud.Say("OTHER", "STALE");
        Assert.Equal((LastFetchStatus.Success, false), (await manager.FetchAsync(), await manager.ActivateAsync()));
        cloud.Say("CONFIG_STATE", "STALE");
        Assert.Equal((LastFetchStatus.Success, "x"), (await manager.FetchAsync(), manager.GetValue("text").StringValue));
        Assert.True(await manager.ActivateAsync());
        Assert.Equal(("y", "", 1), (manager.GetValue("text").StringValue, Preferences.GetText("CONFIG_STATE"), manager.AllValues.Count));

        manager.Dispose();
        Assert.Empty(cloud.Topics);
        File.Delete(RemoteConfigFile.Location);
    }
}
