using Orb.Framework.Configs;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.ConfigParser.TypeHandlers.BaseTypeParsers;
using Orb.Framework.Core.Signals;
using R3;

namespace Orb.Game.Tests.Framework;

public class ConfigTests
{
    public class TestConfig : Config
    {
        [Config(Name = "TEST_INT")] public int Number { get; set; } = 5;
        [Config(Name = "TEST_LIST")] public List<int> List { get; set; } = [9];
        [Config(Name = "TEST_TEXTS")] public string[] Texts { get; set; } = [];
        [Config(Name = "TEST_LIVE")] public ReactiveProperty<float> Live { get; set; } = new(1);
        [Config(Name = "TEST_PLACE_", AggregateByPrefix = true)] public List<int>? Places { get; set; }
        [Config(Name = "TEST_MAP_", AggregateByPrefix = true)] public Dictionary<int, string> Map { get; set; } = [];
        [Config(Name = "TEST_MAP_7")] public bool Seventh { get; set; }
        [Config(Name = "TEST_SHARED")] public string? Shared { get; set; }
    }

    /// <summary>Names a setting that another feature uses as well, as something else.</summary>
    public class TestNeighbourConfig : Config
    {
        [Config(Name = "TEST_SHARED")] public List<string>? Shared { get; set; }
    }

    /// <summary>Is never bound, being generic.</summary>
    class Unserved<T> : Config
    {
        [Config(Name = "TEST_UNSERVED")] public T? Value { get; set; }
    }

    [Theory]
    [InlineData("TEST_INT=7", "7|9||1||")]
    [InlineData("TEST_INT= 7 ", "7|9||1||")]
    [InlineData("TEST_INT=7.0", "5|9||1||")]
    [InlineData("TEST_INT= ", "5|9||1||")]
    [InlineData("TEST_LIST=1,x,3", "5|1,3||1||")]
    [InlineData("TEST_LIST=x", "5|||1||")]
    [InlineData("TEST_TEXTS=a,,b c", "5|9|a,,b c|1||")]
    [InlineData("TEST_LIVE=0,5", "5|9||0.5||")]
    [InlineData("TEST_LIVE=yes", "5|9||1||")]
    [InlineData("TEST_PLACE_3=7;TEST_PLACE_1=5;TEST_PLACE_=4;TEST_PLACE_-1=4;TEST_PLACE_x=4", "5|9||1|0,5,0,7|")]
    [InlineData("TEST_MAP_4=a;TEST_MAP_4=b;TEST_MAP_7=TRUE", "5|9||1||4b,7TRUE,True")]
    public void Values(string sent, string expected)
    {
        using var stage = new SettingsStage();
        stage.Send(sent);
        var c = stage.Resolve<TestConfig>();
        var map = string.Join(',', c.Map.Select(m => m.Key + m.Value)) + (c.Seventh ? ",True" : "");
        Assert.Equal(expected,
            string.Join('|', c.Number, string.Join(',', c.List), string.Join(',', c.Texts), FormattableString.Invariant($"{c.Live.Value}"),
                string.Join(',', c.Places ?? []), map));
    }

    [Fact]
    public void Whoever_signs_out_leaves_the_defaults()
    {
        using var stage = new SettingsStage();
        var c = stage.Resolve<TestConfig>();
        var live = c.Live;
        stage.Send("TEST_INT=7;TEST_LIST=1;TEST_LIVE=2;TEST_PLACE_1=5;TEST_MAP_7=true;TEST_SHARED=a,b");
        Assert.Equal(["a", "b"], stage.Resolve<TestNeighbourConfig>().Shared!);
        stage.SignOut();
        Assert.Equal((5, 9, false, null), (c.Number, c.List.Single(), c.Seventh, c.Places));
        Assert.Equal((live, 1), (c.Live, live.Value));
        Assert.Null(stage.Resolve<TestNeighbourConfig>().Shared);
    }

    [Fact]
    public void All_ways_of_the_server_lead_to_the_features()
    {
        using var stage = new SettingsStage();
        var (c, ended) = (stage.Resolve<TestConfig>(), 0);
        stage.Resolve<ISignalSubscriber>().Subscribe<EndParamsSignal>(_ => ended++);

        stage.Server.Say(new SParam { key = "TEST_INT", value = "1" });
        Assert.Equal(1, c.Number);
        stage.Server.Say(new SBatchMsg { parameters = { ["TEST_INT"] = "2", ["TEST_SHARED"] = "x" } });
        Assert.Equal((2, "x"), (c.Number, c.Shared));

        // One value for two settings; then texts 5, 8, 10 and 11.
        var pieces = SettingsStage.Pack("1|3|TEST_INT~TEST_LIST|2|coins|cards|5|3~2~1", 2);
        stage.Server.Say(new SParams { data = pieces[0], format = 1, timestamp = 1 });
        stage.Server.Say(new SParams { data = pieces[1], format = 1, timestamp = 2 });
        Assert.Equal(2, c.Number);
        stage.Server.Say(new SParams { data = pieces[1], format = 1, timestamp = 1, last = true });
        Assert.Equal((3, 3), (c.Number, c.List.Single()));
        Assert.Equal("coins cards cards LB_9 cards", string.Join(' ', new[] { 5, 8, 10, 9, 11 }.Select(n => stage.Text("LB_" + n))));

        using var log = new LogCapture();
        stage.Server.Say(new SParams { data = [1, 2, 3], format = 1, last = true });
        Assert.Contains("Couldn't decode params", Assert.Single(log.Of(CommonLogType.Error)));
        stage.Server.Say(new Msg(Protocol.S_END_PARAMS));
        Assert.Equal(1, ended);
    }

    [Fact]
    public void The_log_shows_no_secrets()
    {
        using var stage = new SettingsStage();
        using var log = new LogCapture();
        OrbLog.SetExcludeTypes([]);
        OrbLog.ResetMinLogLevel();
        stage.Server.Say(new SParam { key = "ADMIN_CHAT_PASSWORD", value = "hush" });
        stage.Server.Say(new SBatchMsg { parameters = { ["VHOST_PASS"] = "hush", ["TEST_INT"] = "2" } });
        var lines = log.Lines.Where(l => l.Contains("ConfigParam")).ToList();
        Assert.Contains(lines, l => l.Contains("TEST_INT/2"));
        Assert.DoesNotContain(lines, l => l.Contains("hush"));
    }

    [Fact]
    public void A_property_that_nothing_can_fill_is_named()
    {
        using var log = new LogCapture();
        Assert.Empty(new ParamFactory([new Unserved<DateTime>()], []).GetParamContainer("TEST_UNSERVED"));
        Assert.Contains("TEST_UNSERVED", Assert.Single(log.Of(CommonLogType.Error)));
        Assert.Null(new ParserFactory().GetParser<DateTime>());
    }
}
