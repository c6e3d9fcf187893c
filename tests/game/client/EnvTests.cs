using Orb.Bingo.Client.data;
using Orb.Common.Client;
using Orb.Common.Util.support;

namespace Orb.Game.Tests.Client;

public class EnvTests
{
    [Fact]
    public void What_the_program_was_told_at_its_start_goes_before_the_defaults()
    {
        _ = new Env();
        Configuration.Set("ENABLE_HINTS", "1");
        Configuration.Set("BADGES_CATEGORY_ID", "many");
        BingoDefaultValues.setDefaultValues(Env.GetDefaults());
        BingoDefaultValuesMobile.setDefaultValues(Env.GetDefaults());
        Configuration.Set("BADGES_CATEGORY_ID", "1");

        Assert.Equal(("mobile", true, false),
            (Env.GetString("GAME_PLATFORM"), Env.GetBoolean("ENABLE_HINTS"), Env.GetBoolean("ENABLE_ROOM_LIST")));
        Assert.Equal((1, 150), (Env.GetInt("BADGES_CATEGORY_ID", 0), Env.GetInt("BALLS_DRAWN_TO_BLOCK_JOINING", 0)));
        Assert.True(Env.GetBoolean("ENABLE_OPEN_CARDSHOP_BUTTONS"));
    }

    [Fact]
    public void Addresses_without_a_server_are_on_the_game_server()
    {
        _ = new Env();
        Env.Put("GAME_SERVER", "http://host");
        Env.Put("URL_HELP", "/help");
        Assert.Equal(("http://host/help", "http://other/"), (Env.GetURL("URL_HELP"), Env.GetURL("http://other/")));
        Env.Put("RATIO", double.NaN);
        Assert.Equal(2, Env.GetDouble("RATIO", 2));
    }

    [Fact]
    public void Views_made_for_the_device_come_first()
    {
        using var stage = new ClientStage();
        foreach (var folder in new[] { "Prefabs/Common/common", "Prefabs/Bingo", "Prefabs/Common/mobile/phone" })
            Templates.Register(folder + "/EnvTest", () => new Node(folder).Add<Label>().Node);

        var view = Env.GetPrefab<Label>("EnvTest")!;
        Assert.Equal(("Prefabs/Common/mobile/phone", -32000f), (view.Name, view.Node.Parent!.AnchoredPosition.X));
        Assert.Null(Env.GetPrefab<Label>("EnvTest", onlyLoad: true)!.Node.Parent);
        Assert.Null(Env.GetPrefab<Label>("NoSuchView"));
    }
}
