using System.Numerics;

namespace Orb.Engine.Tests.Lettering;

public class TextLayoutTests
{
    static readonly TextStyle plain = new(Fonts.Plain, 20);
    static readonly TextFrame rich = new(plain) { Rich = true };

    static TextLayoutTests()
    {
        TextSprites.Default.Add(new TextSprite(new Sprite("coin", 64, 64, _ => { })));
        TextSprites.Default.Add(new TextSprite(new Sprite("gift", 64, 32, _ => { })) { CodePoint = 0xE005 });
    }

    /// <summary>What a reader sees: lines parted by "/", pictures as their names.</summary>
    static string Shown(string text, TextLayout layout) => string.Join('/', layout.Lines.Select(l =>
        string.Concat(layout.Characters.Skip(l.First).Take(l.Count)
            .Select(c => c.Sprite == null ? text.Substring(c.Index, c.Length) : $"[{c.Sprite.Name}]"))));

    [Theory]
    [InlineData("<b>a</b> <u>b</u>", "a b")]
    [InlineData("one<br>two\nthree", "one/two/three")]
    [InlineData("<color=\"red\">a</color><color=#0F0>b<color=#11223344>c", "abc")]
    [InlineData("<size=150%>a</size=150%><align=\"center>b</align=\"center>", "ab")]
    [InlineData("<mspace=12>1,0<space=4px>", "1,0")]
    [InlineData("<sprite=0> 5 <sprite index=1><sprite name=\"coin\">\uE005", "[coin] 5 [gift][coin][gift]")]
    [InlineData("I <3 you <5> <b", "I <3 you <5> <b")]
    [InlineData("<color=nope>a <sprite name=\"none\"> <blink>b</blink>", "<color=nope>a <sprite name=\"none\"> <blink>b</blink>")]
    [InlineData("a</b></color>", "a")]
    [InlineData("", "")]
    [InlineData("end\n", "end/")]
    public void Tags_work_and_everything_else_stays_visible(string text, string shown) => Assert.Equal(shown, Shown(text, new(text, rich)));

    [Fact]
    public void Tags_change_sizes_places_and_looks()
    {
        float Width(string text) => new TextLayout(text, rich).Size.Width;
        Assert.Equal(Width("ab") + 30, Width("a<space=20>b<space=.5em>"), 2);
        Assert.Equal(Width("<mspace=14>11"), Width("<mspace=14>WW"), 2);
        Assert.Equal(Width("ab") * 1.5f, Width("<size=150%>ab"), 2);
        Assert.Equal(new TextLayout("ab", new(new TextStyle(Fonts.Black, 20))).Size.Width, Width("<b>ab</b>"), 2);

        const string list = "• <indent=2em>a long line that has to be broken</indent><line-height=200%><br></line-height>end";
        var layout = new TextLayout(list, rich with { Width = 200, Wrap = true });
        Assert.Equal("• a long line that /has to be broken/end", Shown(list, layout));
        Assert.Equal(40, layout.Characters[layout.Lines[1].First].Box.Left, 2);
        Assert.Equal([0, 26.4f, 79.2f], layout.Lines.Select(l => l.Box.Top), (a, b) => MathF.Abs(a - b) < .01f);
    }

    [Theory]
    [InlineData("Buy your cards now, and keep some coins", 120)]
    [InlineData("Superlongwordwithoutanyblank and more", 90)]
    [InlineData("日本語の文章は空白なしで折り返されます。", 90)]
    [InlineData("a\n\nb 👨‍👩‍👧 שלום עולם", 60)]
    public void Every_caret_position_can_be_pressed_and_no_line_is_too_wide(string text, float width)
    {
        var layout = new TextLayout(text, new(plain) { Width = width, Wrap = true });
        Assert.Equal(text.Replace("\n", ""), Shown(text, layout).Replace("/", ""));
        Assert.All(layout.Lines, l => Assert.InRange(l.Box.Width, 0, width + .1f));
        foreach (var c in layout.Characters)
        {
            var caret = layout.Caret(c.Index);
            Assert.Equal(c.Index, layout.IndexAt(new(caret.Left, caret.MidY)));
        }
        Assert.Equal(text.Length, layout.IndexAt(new(layout.Caret(text.Length).Left, 9999)));
    }

    [Fact]
    public void Whatever_is_written_has_a_finite_place_within_its_text()
    {
        string[] bits =
        [
            "a", "b c", " ", "\n", "\r\n", "\t", "\0", "\u2028", "\u200D", "\uFE0F", "\uD83D", "\uDE00", "👨‍👩‍👧", "🇩", "\u0301", "שלום",
            "مرحبا", " 12 ", "ไทย", "漢字", "ー", "–", "<b>",
            "</b>", "<size=200%>", "<size=0>", "<sprite=9>", "<br>", "<link=a>", "<indent=50%>", "<space=5em>", "<line-height=-50%>",
            "\uFFFC", "ﬁ", "\u202E", "<"
        ];
        float[] rooms = [float.PositiveInfinity, -5, 0, 30, 120];
        var any = new Random(7);
        for (var i = 0; i < 4000; i++)
        {
            var text = string.Concat(Enumerable.Range(0, any.Next(9)).Select(_ => bits[any.Next(bits.Length)]));
            var frame = new TextFrame(plain with { Spacing = any.Next(2) * -.5f, Bold = any.Next(2) == 0 })
            {
                Width = rooms[any.Next(5)], Height = rooms[any.Next(5)], Wrap = any.Next(2) == 0, Rich = any.Next(2) == 0,
                Overflow = (Overflow)any.Next(3), Align = (Align)any.Next(3), Even = any.Next(2) == 0
            };
            var layout = new TextLayout(text, frame);
            var fine = layout.Characters.All(c
                    => c.Index >= 0 && c.Index + c.Length <= text.Length && float.IsFinite(c.Box.Left + c.Box.Right + c.Box.Bottom))
                && Enumerable.Range(0, text.Length + 1).All(n => float.IsFinite(layout.Caret(n).Left))
                && layout.IndexAt(new(any.Next(200), 9)) <= text.Length && layout.Nearest(new(9, 9)) < text.Length;
            Assert.True(fine, $"{string.Join(' ', text.Select(c => $"{(int)c:X}"))} in {frame}");
        }
    }

    [Theory]
    [InlineData(Overflow.Shrink, true)]
    [InlineData(Overflow.Cut, true)]
    [InlineData(Overflow.Spill, false)]
    public void Text_without_room_shrinks_or_ends_early(Overflow overflow, bool stays)
    {
        var text = string.Join(' ', Enumerable.Repeat("winners of the round", 6));
        var layout = new TextLayout(text, new(plain) { Width = 200, Height = 60, Wrap = true, Overflow = overflow });
        Assert.Equal(stays, layout.Size.Height <= 60 && layout.Size.Width <= 200.5f && layout.Shortened);
        Assert.Equal(overflow == Overflow.Shrink ? .8f : 1, layout.Scale, 2);
        Assert.False(new TextLayout("short", new(plain) { Width = 200, Height = 60, Overflow = overflow }).Shortened);
    }

    [Theory, InlineData("888,888,888", false), InlineData("Maximiliane", true)]
    public void An_amount_is_not_cut_where_a_name_may_be(string text, bool cut)
    {
        var room = new TextLayout(text, new(plain)).Size.Width * .6f;
        Assert.Equal(cut, new TextLayout(text, new(plain) { Width = room, Overflow = Overflow.Shrink }).Shortened);
    }

    [Theory, InlineData(.9f, 2, .9f), InlineData(.6f, 3, 1)]
    public void A_long_word_rather_shrinks_a_little_than_breaks(float room, int lines, float scale)
    {
        const string text = "Larger Stundengeschenke";
        var width = new TextLayout("Stundengeschenke", new(plain)).Size.Width * room;
        var layout = new TextLayout(text, new(plain) { Width = width + .1f, Wrap = true, Overflow = Overflow.Shrink });
        Assert.Equal((lines, scale), (layout.LineCount, MathF.Round(layout.Scale, 2)));
    }

    [Fact]
    public void Even_lines_leave_no_word_alone_and_break_none()
    {
        const string text = "The side games on the pier are open. Have a look!";
        var frame = new TextFrame(plain) { Width = 400, Wrap = true, Align = Align.Center };
        while (new TextLayout(text, frame).Lines is var l && l[^1].Box.Width > 60) frame = frame with { Width = frame.Width - 1 };
        var even = new TextLayout(text, frame with { Even = true });
        Assert.Equal(new TextLayout(text, frame).LineCount, even.LineCount);
        Assert.True(even.Lines[^1].Box.Width > even.Lines[0].Box.Width * .6f);
        Assert.All(even.Lines, l => Assert.Equal(frame.Width / 2, l.Box.MidX, 1));
        var (word, room) = ("Bootsanlegestelle", plain.Measure("Bootsanlegestelle") + 20);
        Assert.Equal(room - 20, new TextLayout("An der " + word, new(plain) { Width = room, Wrap = true, Even = true }).Lines[1].Box.Width,
            1);
    }

    [Fact]
    public void A_label_finds_its_links_and_letters_under_the_pointer_and_tells_its_size()
    {
        using var world = new World(400, 300);
        var label = new Node("label", world.Root).Place(50, 100, 200, 60).Add<Label>();
        (label.Style, label.Rich, label.Wrap, label.Text) = (plain, true, true,
            "See <link=\"https://example.org/?a=1\">all winners</link> of the last round");
        world.Step(.016);
        var place = label.CharacterBox(label.TextLayout.CharacterAt(label.Text.IndexOf("winners", StringComparison.Ordinal)));
        var point = label.Node.ToWorld(place.Center);
        Assert.Equal("https://example.org/?a=1", label.LinkAt(point));
        Assert.Equal('w', label.Text[label.TextLayout.Characters[label.NearestCharacter(point + new Vector2(0, 500))].Index]);
        Assert.Null(label.LinkAt(label.Node.ToWorld(label.Node.Rect.Min)));

        Assert.True(label.PreferredWidth > 200);
        Assert.Equal(2 * 26.4f, label.PreferredHeight, 2);
        var before = label.TextLayout;
        Assert.Same(before, label.TextLayout);
        label.Node.Width = 400;
        Assert.Equal(1, label.TextLayout.LineCount);
    }
}
