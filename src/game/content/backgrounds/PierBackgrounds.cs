using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Backgrounds;

/// <summary>The pier at different hours.</summary>
static class PierBackgrounds
{
    [ViewTemplate("Background"), ViewTemplate("background/1/Background")]
    static Node Evening() => Build(View.Lobby);

    [ViewTemplate("background/2/Background")]
    static Node Night() => Build(View.LobbyNight);

    /// <summary>Behind the wheels of fortune; a veil takes the colour of the wheel.</summary>
    [ViewTemplate("background/87/Background")]
    static Node Stage()
    {
        var node = new Node("Background").Stretch();
        var background = node.Add<BackgroundView>();
        background.animations = Kit.Scenery(node, new View(Mood.Night, 520, 640, 820, 1500, -170, 150)).Node;
        Kit.Lights(node, 92, 24, middle: -4);
        background.image = new Node("Veil", node).Stretch().Add<Veil>()
            .Show(static (c, r) => c.Round(r, 0, SKColors.White.A(.6f), SKColors.White.A(.2f)), 0, "wheel veil");
        return node;
    }

    /// <summary>Coloured glass before a scene; white changes nothing.</summary>
    sealed class Veil : Still
    {
        protected override SKBlendMode Blend => SKBlendMode.Multiply;
        protected override SKRect Extent(SKSize size) => Tint == SKColors.White ? SKRect.Empty : base.Extent(size);
    }

    static Node Build(View view)
    {
        var node = new Node("Background").Stretch();
        Fill(node.Add<BackgroundView>(), view);
        return node;
    }

    internal static void Fill(BackgroundView background, View view)
    {
        background.animations = Kit.Scenery(background.Node, view).Node;
        Kit.Lights(background.Node, 66, 20, view.Mood.Lit, middle: 22);
        Kit.Shade(background.Node, 600);
    }
}

/// <summary>The pier in the colours of a bundle, at night if it is lit.</summary>
public sealed class PierOfBundle : Component, IFilledByBundle
{
    [ViewTemplate("bundle/Pier")]
    static Node Build()
    {
        var node = new Node("Background").Stretch();
        node.Add<BackgroundView>();
        node.Add<PierOfBundle>();
        return node;
    }

    public void Fill(BundleLooks looks)
    {
        var view = looks.Has("lit") ? View.LobbyNight : View.Lobby;
        var mood = view.Mood;
        mood = mood with
        {
            Sky = looks.Colours("sky", mood.Sky),
            Sea = looks.Colours("sea", mood.Sea),
            Cloud = looks.Colours("clouds", mood.Cloud),
            Wood = looks.Colours("wood", mood.Wood),
            Sun = looks.Colour("sun") ?? mood.Sun,
            Far = looks.Colour("hills") ?? mood.Far,
            Near = looks.Colour("pier") ?? mood.Near,
        };
        PierBackgrounds.Fill(Get<BackgroundView>()!, view with
        {
            Mood = mood,
            SunX = looks.Number("sunX", view.SunX),
            WheelX = looks.Number("wheelX", view.WheelX)
        });
    }
}

/// <summary>A picture over the whole screen, or colours with a scattered emblem as they lie behind the cards.</summary>
public sealed class BackdropOfBundle : Component, IFilledByBundle
{
    const float Width = 1334, Height = 750;

    [ViewTemplate("bundle/Backdrop")]
    static Node Build()
    {
        var node = new Node("Background").Stretch();
        node.Add<BackgroundView>();
        node.Add<BackdropOfBundle>();
        return node;
    }

    public void Fill(BundleLooks looks)
    {
        var picture = looks.Picture("picture");
        var emblem = looks.Picture("emblem");
        var ground = looks.Colours("ground", [Hue.Hex(0x2A93AD), Hue.Hex(0x19708C), Hue.Hex(0x0F4A64)]);
        var shine = looks.Colour("shine") ?? Hue.Hex(0x7FE0DC);
        var piece = Kit.Piece(Node, "Backdrop", (c, r) =>
        {
            if (picture != null)
            {
                picture.Draw(c, Middle(picture), r);
                return;
            }
            c.Scale(MathF.Max(r.Width / Width, r.Height / Height));
            Orb.Game.Kit.Recipes.Scenery.Backdrop(c, ground, shine, emblem);
        }, 0, this);
        piece.Solid = true;
        Get<BackgroundView>()!.image = piece;
    }

    /// <summary>As much of the picture as has the screen's shape.</summary>
    static SKRect Middle(Sprite picture)
    {
        var scale = MathF.Min(picture.Size.X / Width, picture.Size.Y / Height);
        return Brush.Rect((picture.Size.X - Width * scale) / 2, (picture.Size.Y - Height * scale) / 2, Width * scale, Height * scale);
    }
}
