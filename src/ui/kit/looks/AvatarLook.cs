using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// A player's picture in its square frame, with the signs of membership and presence. Without a picture, one is made up from the name.
/// </summary>
public sealed class AvatarLook : Graphic, IPlayerFace
{
    string name = "";
    Rank rank;
    SKImage? image;
    FrameSkin? frame;
    bool shadow = true, online;

    public AvatarLook() => Kept = true;

    public string Player { get => name; set => Set(ref name, value); }
    public Rank Rank { get => rank; set => Set(ref rank, value); }

    /// <summary>Shown through the frame, cut to a square.</summary>
    public SKImage? Image { get => image; set => Set(ref image, value); }

    /// <summary>A frame that the player has chosen, in place of the plain rim.</summary>
    public FrameSkin? Frame { get => frame; set => Set(ref frame, value); }
    public bool Shadow { get => shadow; set => Set(ref shadow, value); }

    /// <summary>A green dot at the lower right corner.</summary>
    public bool Online { get => online; set => Set(ref online, value); }

    // The crown stands out above, the shadow below.
    protected override float Bleed => MathF.Ceiling(Node.Size.X * .25f) + 2;
    protected override object? PictureKey => (name, rank, image, frame, shadow, online);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        float side = Math.Min(size.Width, size.Height), x = size.Width / 2, y = size.Height / 2;
        if (frame != null) frame.Draw(canvas, x, y, side, name, image, rank);
        else Avatar.Draw(canvas, x, y, side, name, rank, shadow, image);
        if (!online) return;
        var dot = side / 6;
        canvas.Disc(x + side * .45f, y + side * .43f, dot, Hue.Paper0);
        canvas.Disc(x + side * .45f, y + side * .43f, dot * .72f, Hue.Hex(0x2BB257));
    }
}
