using Orb.Bingo.Debugging;
using Orb.Framework.Configs.Configs;

namespace Orb.Game.Tests.Client;

public class DebugOptionsTests
{
    sealed class Sample : Config
    {
        [Config(Name = "SAMPLE_PARAM")] public int Value { get; set; } = 7;
    }

    [Fact]
    public void Overrides_are_stored_for_the_next_start()
    {
        var options = new DebugOptions { Server_Ip_Address = "10.0.0.1", Server_Port = "7777", abVersion = "12", Is_ab_test_folder = true };
        options.SetServerCommand();
        Assert.Equal("10.0.0.1:7777", Preferences.GetText("FORCED_SERVER"));
        options.Is_Server_Save_Forever = true;
        options.SetServerCommand();
        Assert.Equal("10.0.0.1:7777:f", Preferences.GetText("FORCED_SERVER"));
        options.SetAbVersion();
        Assert.Equal(("12", "True"), (Preferences.GetText("FORCED_ASSETBUNDLES_VERSION"), Preferences.GetText("FORCED_ASSETBUNDLES_TEST")));
        options.ResetSetServerCommand();
        options.ResetAbVersion();
        Assert.False(Preferences.Has("FORCED_SERVER") || Preferences.Has("FORCED_ASSETBUNDLES_VERSION")
            || Preferences.Has("FORCED_ASSETBUNDLES_TEST"));
    }

    [Fact]
    public void A_setting_is_looked_up_by_its_exact_name()
    {
        var before = Container.Root;
        Container.Root = new Container();
        Container.Root.Bind<Sample>();
        string Look(string name)
        {
            var o = new DebugOptions { Config_Param_Input = name };
            o.CheckConfigParam();
            return o.Config_Value;
        }
        Assert.Equal(("7", "Not exist"), (Look("SAMPLE_PARAM"), Look("sample_param")));
        Container.Root = before;
    }
}
