using Orb.Game.Kit;

namespace Orb.Bingo.Window;

/// <summary>
/// Puts a picture, a text and buttons into a window, which becomes as high as they need. Long texts get the room of the
/// picture, very long ones a wider window. Whatever somebody wrote, the buttons stay on the screen.
/// </summary>
static class MessageLayout
{
    const float Normal = 412, Wide = 640, Widest = 1080, PictureWidth = 106, PictureHeight = 141, Gap = 12, ButtonHeight = 50, Frame = 88 - Gap, Highest = 704;

    /// <param name="extra">Stands between the text and the buttons with its own height.</param>
    public static void Arrange(WindowLook look, Node picture, Label text, IReadOnlyList<Button> buttons, Node? extra = null)
    {
        float Height(float width) => text.PreferredSize(width).Y;
        const float beside = PictureWidth + Gap;
        if (Height(Normal - beside) > 200) picture.Active = false;
        // The sign with the title needs its bolts and a bit of awning on both sides.
        var width = picture.Active || Height(Normal) <= 320 ? Math.Clamp(Kit.Measure(look.Title, Fonts.Title) + 124, Normal, Wide) : Wide;
        var room = Highest - Frame - Rows(buttons, width, 18) - (extra is { Active: true } ? Gap + extra.Height : 0);
        if (!picture.Active && Height(width) > room) width = Widest;
        var left = picture.Active ? beside : 0;
        picture.At(-4, 0, PictureWidth, PictureHeight);
        text.At(left, 0, width - left, Math.Clamp(Height(width - left), picture.Active ? PictureHeight : 30, room));
        var y = text.Node.Height;
        if (extra is { Active: true })
        {
            extra.At(0, y + Gap, width, extra.Height);
            y += Gap + extra.Height;
        }
        y = Rows(buttons, width, y + 18);
        look.Node.SizeDelta = new(width + 48, y + Frame);
    }

    /// <summary>Two in a row, unless their words need more. Of an odd number the first one stands alone: it is what most players want.</summary>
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
