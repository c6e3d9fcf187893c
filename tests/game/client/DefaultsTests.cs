using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Common.Util.support;

namespace Orb.Game.Tests.Client;

public class DefaultsTests
{
    readonly Defaults store = new();

    [Fact]
    public void Texts_turn_into_what_the_key_had_before()
    {
        store.putDefault("n", 5);
        store.putDefault("b", false);
        store.putDefault("c", Color.black);

        Assert.Equal(5, store.put("n", "12"));
        Assert.Throws<FormatException>(() => store.put("n", "much"));
        store.put("b", "yes");
        store.put("c", "#FF8000");

        Assert.Equal(12, store.getValue("n"));
        Assert.Equal(false, store.getValue("b"));
        Assert.Equal("ff8000", store.getValue("c")!.ToString());
        Assert.Equal(12, store.put("n", null));
        Assert.Null(store.put("n", null));
    }

    [Theory]
    [InlineData("Yes", true), InlineData("1", true), InlineData("tRue", true), InlineData("0", false), InlineData("on", false)]
    public void The_debug_switch_is_always_a_switch(string text, bool on)
    {
        store.put("debug", text);
        Assert.Equal(on, store.getValue("debug"));
    }

    [Fact]
    public void Reads_fall_back_and_leave_what_they_gave()
    {
        store.putDefault("d", "7");
        store.put("half", "1,5");
        store.put("word", "much");

        Assert.Equal(("missing", "missing"), (store.getString("missing"), store.getValue("missing")));
        Assert.Equal((3, 3), (store.getInt("i", 3), store.getValue("i")));
        Assert.Equal((7, 7), (store.getInt("d"), store.getValue("d")));
        Assert.Equal(15, store.getDouble("half"));
        Assert.Equal(9, store.getLong("word", 9));
        store.put("word", "much");
        Assert.Throws<FormatException>(() => store.getInt("word"));
        store.put("number", 1);
        Assert.True(store.getBoolean("number", fallback: true));
        Assert.Equal((null, "much"), (store.getColor("word"), store.getValue("word")));
        Assert.Equal(Color.white, store.get("w", Color.white));
        Assert.True(store.exists("d"));
    }

    [Fact]
    public void Pages_become_plain_texts_and_names_are_filled_in_everywhere()
    {
        store.put("page", "<html>You have <font color=red>5</font><br><p>and more</p></html>");
        Assert.Equal("You have <color=red>5</color>\nand more", store.getString("page"));

        store.put("a", "5 <coins>");
        store.putDefault("b", "<coins>!");
        store.put("c", 5);
        store.Replace("<coins>", "pearls");
        Assert.Equal(["5 pearls", "pearls!", "5"], new[] { "a", "b", "c" }.Select(store.getString));
    }

    [Fact]
    public void Signing_out_forgets_the_players_settings_alone()
    {
        store.put("USER_CFG_A", 1);
        store.putDefault("USER_CFG_B", 1);
        store.put("MY_USER_CFG_C", 1);
        store.RemoveAllUserCfg();
        Assert.Equal([false, false, true], new[] { "USER_CFG_A", "USER_CFG_B", "MY_USER_CFG_C" }.Select(store.exists));
    }

    [Fact]
    public void Sets_of_parameters_reach_the_environment_but_for_what_cannot_be_read()
    {
        _ = new Env();
        Env.GetDefaults().putDefault("GESTURES", false);
        Env.GetDefaults().putDefault("LIMIT", 5);

        // Two values with their keys, two texts with the steps between their numbers.
        Params.decode(Pieces(
            "3\u00011\u0001much\u0001coins\u0001GESTURES\u0002B\u0001LIMIT\u0001C\u00012\u0001x\u0001y\u00015\u00013\u00022\u00021",
            format: 1));
        Params.decode(Pieces(" K \u0001v\u0001odd", format: 0));

        Assert.Equal([true, "1", 5, "coins", "x", "y", "y", "y", "v", null],
            new[] { "GESTURES", "B", "LIMIT", "C", "LB_5", "LB_8", "LB_10", "LB_11", "K", "odd" }.Select(k => Env.GetDefaults().get(k)));
    }

    static List<SParams> Pieces(string text, sbyte format)
    {
        using var packed = new MemoryStream();
        using (var gzip = new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionLevel.Fastest))
            gzip.Write(System.Text.Encoding.UTF8.GetBytes(text));
        return [.. packed.ToArray().Chunk(10).Select(c => new SParams { data = (sbyte[])(Array)c, format = format })];
    }
}
