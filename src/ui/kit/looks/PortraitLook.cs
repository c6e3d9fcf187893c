using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A player's picture at its largest, in a frame of rope, with the badge of membership and perhaps the level.</summary>
public sealed class PortraitLook : Graphic, IPlayerFace
{
    string name = "";
    Rank rank;
    int level;
    SKImage? image;
    FrameSkin? frame;

    public PortraitLook() => Kept = true;

    public string Player { get => name; set => Set(ref name, value); }
    public Rank Rank { get => rank; set => Set(ref rank, value); }

    /// <summary>In a star at the corner; 0 means none.</summary>
    public int Level { get => level; set => Set(ref level, value); }

    /// <summary>Without one, a picture is made up from the name.</summary>
    public SKImage? Image { get => image; set => Set(ref image, value); }

    /// <summary>Rope, unless the player has chosen something else.</summary>
    public FrameSkin? Frame { get => frame; set => Set(ref frame, value); }

    // The frame, and what sits on its corners.
    protected override float Bleed => MathF.Ceiling(Node.Size.X * .32f) + 2;
    protected override object? PictureKey => (typeof(PortraitLook), name, rank, level, image, frame);
    protected override void Paint(SKCanvas canvas, SKSize size) => Portrait.Draw(canvas, size.Width / 2, size.Height / 2,
        Math.Min(size.Width, size.Height), name, rank, level, frame, image);
}
