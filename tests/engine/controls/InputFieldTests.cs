using System.Numerics;

namespace Orb.Engine.Tests.Controls;

public sealed class InputFieldTests : IDisposable
{
    readonly Action<Exception, object?> former = World.Report;
    readonly World world = new(400, 200);
    readonly InputField field;
    readonly List<string> log = [];

    public InputFieldTests()
    {
        World.Report = (e, who) => throw new InvalidOperationException($"{who} failed.", e);
        field = Field(20);
        world.Step(.016);
    }

    public void Dispose()
    {
        world.Dispose();
        World.Report = former;
    }

    InputField Field(float y)
    {
        var node = new Node("field", world.Root).Place(20, y, 200, 40);
        node.Add<HitArea>();
        var f = node.Add<InputField>();
        f.Label.Style = new(Lettering.Fonts.Plain, 20);
        f.Changed = t => log.Add("changed " + t);
        f.Submitted = t => log.Add("sent " + t);
        f.Began = _ => log.Add("began");
        f.Ended = t => log.Add("ended " + t);
        return f;
    }

    /// <summary>Types a script: plain letters, and keys in braces with ^ for the shortcut and + for Shift.</summary>
    void Type(string script)
    {
        for (var i = 0; i < script.Length; i++)
        {
            if (script[i] != '{')
            {
                var letter = System.Globalization.StringInfo.GetNextTextElement(script, i);
                world.Input.Text(letter);
                i += letter.Length - 1;
                continue;
            }
            var key = script[(i + 1)..(i = script.IndexOf('}', i))];
            var modifiers = (key.Contains('^') ? OperatingSystem.IsMacOS() ? KeyModifiers.Command : KeyModifiers.Control : 0)
                | (key.Contains('+') ? KeyModifiers.Shift : 0);
            world.Input.KeyDown(Enum.Parse<Key>(key.Trim('^', '+')), modifiers);
        }
        world.Step(.016);
    }

    void Press(Vector2 point, int times = 1, KeyModifiers modifiers = KeyModifiers.None)
    {
        world.Input.Move(point);
        for (var i = 0; i < times; i++)
        {
            world.Input.Down(0, modifiers);
            world.Input.Up();
            world.Step(.016);
            world.Step(.016);
        }
    }

    Vector2 Before(int index) => field.Label.Node.ToWorld(field.Label.CaretBox(index).Center);

    [Theory]
    [InlineData("abc{Left}{Left}X", "aX|bc")]
    [InlineData("abc{Home}{Delete}{End}d", "bcd|")]
    [InlineData("one two three{^Left}{^Left}{^Backspace}", "|two three")]
    [InlineData("abcd{+Left}{+Left}X", "abX|")]
    [InlineData("abcd{+Home}{Right}e", "abcde|")]
    [InlineData("abcd{+Left}{^X}{Home}{^V}", "d|abc")]
    [InlineData("ab{^A}{^C}{End}{^V}{^V}", "ababab|")]
    [InlineData("a👍🏽{Left}{Left}b{Right}{Right}{Backspace}", "ba|")]
    [InlineData("a\r\nb", "a b|")]
    [InlineData("one two{^Z}", "one|")]
    [InlineData("one two{Backspace}{Backspace}{^Z}{^Z}{^Z}{^Z}", "|")]
    [InlineData("one two{^A}{Delete}{^Z}{Left}X", "one twX|o")]
    [InlineData("one two{^Z}{^Z}{^Y}{+^Z}{^Y}", "one two|")]
    public void Keys_edit_the_text(string script, string expected)
    {
        field.Focus();
        Type(script);
        Assert.Equal(expected, field.Text.Insert(field.Caret, "|"));
        Assert.Equal(field.Caret, field.Anchor);
    }

    [Theory]
    [InlineData(InputContent.Integer, "-1a-2.", "-12")]
    [InlineData(InputContent.Decimal, "3,1.4", "3.14")]
    [InlineData(InputContent.Alphanumeric, "ab 12é!", "ab12")]
    [InlineData(InputContent.Name, " mary--jane  o'neil3", "Mary-Jane O'neil")]
    [InlineData(InputContent.Email, "a..b @c@d.org", "a.b@cd.org")]
    [InlineData(InputContent.Password, "a b<1>", "a b<1>")]
    public void Only_what_belongs_into_the_content_is_taken(InputContent content, string typed, string taken)
    {
        field.Content = content;
        field.Focus();
        Clipboard.Text = typed;
        Type("{^V}");
        Assert.Equal(taken, field.Text);
        if (content != InputContent.Password) return;
        Assert.DoesNotContain("a", field.Label.Text);
        Type("{^A}{^C}");
        Assert.Equal(typed, Clipboard.Text);
    }

    [Fact]
    public void Limit_and_filter_hold_for_typing_pasting_and_code()
    {
        field.Limit = 4;
        field.Filter = c => c == 'x' ? '\0' : c == 'y' ? 'Y' : c;
        field.Focus();
        Type("xayb😀c");
        Assert.Equal("aYbc", field.Text);
        field.Text = "abc😀";
        Assert.Equal("abc", field.Text);
    }

    [Fact]
    public void Focus_changes_and_submission_are_told_in_their_order()
    {
        var other = Field(100);
        world.Step(.016);
        Press(Before(0));
        Type("a{Enter}{Tab}b");
        Assert.True(other.Editing);
        Press(new(390, 10));
        Assert.Equal(["began", "changed a", "sent a", "ended a", "began", "changed b", "ended b"], log);
        field.SetWithoutEvent("quiet");
        Assert.Equal(7, log.Count);
        field.Interactable = false;
        Press(Before(0));
        Assert.False(field.Editing);
    }

    [Fact]
    public void The_mouse_sets_the_caret_and_selects()
    {
        field.Text = "one two three";
        world.Step(.016);
        Press(Before(5));
        Assert.Equal((5, 5), field.Selected);
        Press(Before(5));
        Assert.Equal((4, 7), field.Selected);
        Press(Before(11), modifiers: KeyModifiers.Shift);
        Assert.Equal((4, 11), field.Selected);
        world.Step(1);
        world.Input.Move(Before(2));
        world.Input.Down();
        world.Step(.016);
        world.Input.Move(Before(9));
        world.Input.Up();
        world.Step(.016);
        Assert.Equal((2, 9), field.Selected);
    }

    [Fact]
    public void A_long_text_scrolls_with_the_caret()
    {
        field.Focus();
        Type("a text that is much longer than the field is wide");
        Box Place(int index)
        {
            var b = field.Label.CaretBox(index);
            return Box.FromEdges(field.Label.Node.ToWorld(b.Min).X, 0, field.Label.Node.ToWorld(b.Max).X, 1);
        }
        Assert.InRange(Place(field.Text.Length).Left, 200, 221);
        Type("{Home}");
        Assert.Equal(20, Place(0).Left, 1);

        // Nobody edits it any more: it is read from its beginning, and a press goes where it shows.
        Type("{End}");
        Selection.Clear();
        world.Step(.016);
        Assert.Equal(20, Place(0).Left, 1);
        Press(Before(5));
        Assert.Equal((5, 5), field.Selected);
    }

    [Fact]
    public void Composed_characters_show_at_the_caret_before_they_belong_to_the_text()
    {
        field.Focus();
        Type("ab{Left}");
        world.Input.Compose("にほ");
        world.Step(.016);
        Assert.Equal(("ab", "aにほb"), (field.Text, field.Label.Text));
        Type("日");
        Assert.Equal(("a日b", "a日b"), (field.Text, field.Label.Text));
    }

    [Fact]
    public void Several_lines_are_walked_up_and_down()
    {
        field.MultiLine = true;
        field.Node.Height = 100;
        field.Focus();
        Type("first{Enter}second{Up}");
        Assert.Equal(5, field.Caret);
        Type("{Up}{Down}{End}");
        Assert.Equal(12, field.Caret);
        Assert.DoesNotContain("sent", string.Concat(log));
    }
}
