using Orb.Game.Kit;

namespace Orb.Bingo.Window;

/// <summary>
/// Puts a picture, a text and buttons into a window, which becomes as tall as they need. Long texts get the room of the
/// picture, very long ones a wider window. Whatever somebody wrote, the buttons stay on the screen.
/// </summary>
public static class MessageLayout
{
    const float Normal = 432, Wide = 640, Widest = 1080, Gap = 12, ButtonHeight = 50, Frame = 88 - Gap, Highest = 704, Scene = 124;

    /// <param name="picture">The host, who says the text, or a sign of what it is about.</param>
    /// <param name="extra">Stands between the text and the buttons with its own height.</param>
    public static void Arrange(WindowLook look, Node picture, Label text, IReadOnlyList<Button> buttons, Node? extra = null)
    {
        float Height(float width) => text.PreferredSize(width).Y;
        var speaks = picture.Get<PictureLook>()?.Source.StartsWith("art/") == true;
        var beside = speaks ? HostLook.Width : Scene + 20;
        if ((speaks ? HostLook.HeightOf(text, Normal - beside) : Height(Normal - beside)) > 210) picture.Active = false;
        // The sign with the title needs its bolts and a bit of awning on both sides.
        var width = picture.Active || Height(Normal) <= 320 ? Math.Clamp(Kit.Measure(look.Title, Fonts.Title) + 124, Normal, Wide) : Wide;
        var room = Highest - Frame - Rows(buttons, width, 18) - (extra is { Active: true } ? Gap + extra.Height : 0);
        if (!picture.Active && Height(width) > room) width = Widest;

        var (bubble, stage) = Grounds(look.Content);
        (bubble.Node.Active, stage.Active) = (picture.Active && speaks, picture.Active && !speaks);
        var y = picture.Active
            ? speaks ? Math.Max(HostLook.Height, HostLook.HeightOf(text, width - beside)) : Math.Max(Scene, Height(width - beside))
            : Math.Clamp(Height(width), 30, room);
        if (!picture.Active) text.At(0, 0, width, y);
        else if (speaks)
        {
            picture.At(-4, (y - HostLook.Height) / 2, HostLook.Width, HostLook.Height);
            HostLook.Place(bubble, text, beside, 0, width - beside, y);
        }
        else
        {
            stage.At(0, (y - Scene) / 2, Scene, Scene);
            picture.At(18, (y - Scene) / 2 + 18, Scene - 36, Scene - 36);
            text.At(beside, 0, width - beside, y);
        }
        if (extra is { Active: true })
        {
            extra.At(0, y + Gap, width, extra.Height);
            y += Gap + extra.Height;
        }
        y = Rows(buttons, width, y + 18);
        look.Node.SizeDelta = new(width + 48, y + Frame);
    }

    /// <summary>What lies behind the words of the host, and behind a sign.</summary>
    static (Still Bubble, Node Stage) Grounds(Node body)
    {
        if (body.Find("Speech") is { } made) return (made.Get<Still>()!, body.Find("Stage")!);
        var (bubble, stage) = (Kit.Piece(body, "Speech", static (_, _) => { }), Kit.Stage(body));
        bubble.Node.Index = stage.Index = 0;
        return (bubble, stage);
    }

    /// <summary>
    /// Two in a row, unless their words need more. Of an odd number the first one stands alone: it is what most players want.
    /// </summary>
    static float Rows(IReadOnlyList<Button> buttons, float width, float y)
    {
        var alone = buttons.Count > 1 && buttons.Any(b => Kit.Measure(b.Caption().Text, Fonts.Button) > (width - Gap) / 2 - 24);
        for (var i = 0; i < buttons.Count; y += ButtonHeight + Gap)
        {
            var row = alone || (buttons.Count - i) % 2 == 1 ? 1 : 2;
            var (part, inset) = ((width - Gap * (row - 1)) / row, buttons.Count == 1 ? width * .2f : 0);
            for (var x = 0; x < row; x++) buttons[i++].At(inset + x * (part + Gap), y, part - inset * 2, ButtonHeight);
        }
        return y;
    }
}
