using Orb.Framework.Core.Signals;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.UserConfig.Core.Delivery;
using Orb.Framework.UserConfig.Core.Delivery.ConnectionStrategy;
using Orb.Framework.UserConfig.Core.Models;
using Orb.Framework.UserConfig.Core.Serializers;
using Orb.Framework.UserConfig.ObjectBased.Config;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Game.Tests.Framework;

public class UserConfigTests
{
    public record Place(int X, int Y);

    public class TestUserConfig : PropertyUserConfig
    {
        [UserConfigProperty("USER_CFG_TEST_FLAG", false, false)] public ReactiveProperty<bool> Flag { get; } = new(true);
        [UserConfigProperty("USER_CFG_TEST_VOLUME", true, false)] public ReactiveProperty<float> Volume { get; } = new(1);
        [UserConfigProperty("USER_CFG_TEST_PLACE", false, false)] public ReactiveProperty<Place> Place { get; } = new(new(0, 0));
    }

    /// <summary>Another feature that goes by the same setting.</summary>
    public class TestNeighbourUserConfig : PropertyUserConfig
    {
        [UserConfigProperty("USER_CFG_TEST_FLAG", false, false)] public ReactiveProperty<bool> Flag { get; } = new(true);
    }

    public class Album
    {
        public int Pages { get; set; } = 1;
    }

    static string Told(SettingsStage stage)
    {
        var told = string.Join(';',
            stage.Server.Told.OfType<CSetUserValue>().Select(m => $"{m.key}={m.value}{(m.common ? " common" : "")}"));
        stage.Server.Told.Clear();
        return told;
    }

    [Fact]
    public void The_server_keeps_what_the_player_changes()
    {
        using var stage = new SettingsStage();
        var (mine, neighbour) = (stage.Resolve<TestUserConfig>(), stage.Resolve<TestNeighbourUserConfig>());

        mine.Volume.Value = .2f;
        stage.Server.Say(new SUserConfig
        {
            values = new()
            {
                ["USER_CFG_TEST_FLAG"] = "False", ["USER_CFG_TEST_VOLUME"] = "0.3", [""] = "x",
                ["USER_CFG_TEST_PLACE"] = "{\"X\":3,\"Y\":4}"
            }
        });
        Assert.Equal((false, false, .3f, new Place(3, 4)), (mine.Flag.Value, neighbour.Flag.Value, mine.Volume.Value, mine.Place.Value));
        stage.Server.Say(new SParam { key = "USER_CFG_TEST_VOLUME", value = "0.4" });
        Assert.Equal(.4f, mine.Volume.Value);
        Assert.Equal("", Told(stage));

        stage.Server.Say(new Msg.Bool { MessageId = Protocol.S_LOADED, Value = false });
        mine.Volume.Value = .4f;
        mine.Volume.Value = .5f;
        mine.Flag.Value = true;
        mine.Place.Value = new(5, 6);
        Assert.Equal("USER_CFG_TEST_VOLUME=0.5 common;USER_CFG_TEST_FLAG=True;USER_CFG_TEST_PLACE={\"X\":5,\"Y\":6}", Told(stage));

        // The next player finds the defaults, and the server hears nothing of it.
        stage.SignOut();
        Assert.Equal((true, 1), (mine.Flag.Value, mine.Volume.Value));
        mine.Volume.Value = .7f;
        Assert.Equal("", Told(stage));
    }

    [Fact]
    public void An_object_is_kept_under_the_name_of_its_class()
    {
        using var stage = new SettingsStage(c => c.Bind<ObjectUserConfig<Album>>());
        var (album, seen) = (stage.Resolve<IObjectUserConfig<Album>>(), new List<int>());
        album.DataUpdatedEvent += a => seen.Add(a.Pages);

        stage.Server.Say(new SUserConfig { values = new() { ["Album"] = "{\"Pages\":3}", ["Other"] = "{}" } });
        stage.Server.Say(new SParam { key = "Album", value = "torn" });
        album.Set(new() { Pages = 3 });
        Assert.Equal("", Told(stage));
        album.Set(new() { Pages = 4 });
        album.Data.Pages = 5;
        album.Save();
        Assert.Equal("Album={\"Pages\":4};Album={\"Pages\":5}", Told(stage));
        stage.SignOut();
        Assert.Equal("", Told(stage));
        Assert.Equal([3, 3, 4, 5, 1], seen);
    }

    [Theory]
    [InlineData("True|100|", true, "True", 100)]
    [InlineData("a|b|12|", true, "a|b", 12)]
    [InlineData("x|12|tail", true, "x", 12)]
    [InlineData("|5|", true, "", 5)]
    [InlineData("abc", false, "abc", 0)]
    [InlineData("x|y|", false, "x|y|", 0)]
    public void Values_with_the_time_of_their_change(string text, bool timed, string value, long time) =>
        Assert.Equal((timed, value, time), (new UserConfigValueSerializer().TryDeserialize(text, out var v, out var t), v, t));

    [Fact]
    public void Changes_wait_for_the_connection_even_between_runs()
    {
        var login = new SharedLoginModel();
        SettingsStage Stage() => new(c =>
        {
            c.BindInstance<ISharedLoginModel>(login);
            c.Bind<DefaultConnectionStrategy>();
            c.Bind<UserConfigValueSerializer>();
            c.Bind<UserConfigMessageTransmitter>().As<UserConfigMessageTransmitter>();
        });

        File.WriteAllText(DataFolder.Of("UserConfigQueue"),
            "damaged\n{\"Key\":\"USER_CFG_TEST_VOLUME\",\"Value\":\"0.6\",\"LastUpdatedTimestamp\":90}\r\n");
        using (var stage = Stage())
        {
            Assert.Equal(.6f, stage.Resolve<TestUserConfig>().Volume.Value);
            var queue = stage.Resolve<UserConfigMessageTransmitter>();
            foreach (var time in new[] { 100, 101 })
                queue.Enqueue(new() { Key = "A", Value = "v" + time, LastUpdatedTimestamp = time, IsCommon = true });
            queue.Tick();
            Assert.Equal("", Told(stage));
        }
        using (var stage = Stage())
        {
            stage.Resolve<IUserConfigModel>().UpdateLastModifiedTimestamp("A", 101);
            login.State.Value = LoginState.SignedInGameServerIdle;
            stage.Server.Container.Tick();
            Assert.Equal("USER_CFG_TEST_VOLUME=0.6|90|", Told(stage));
            for (var i = 0; i < 5; i++) stage.Server.Container.Tick();
            Assert.Equal("A=v101|101| common", Told(stage));
        }
        Assert.False(File.Exists(DataFolder.Of("UserConfigQueue")));
    }
}
