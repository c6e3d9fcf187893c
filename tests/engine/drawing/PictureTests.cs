using System.Numerics;
using SkiaSharp;

namespace Orb.Engine.Tests.Drawing;

public class PictureTests : IDisposable
{
    readonly World world = new(60, 40);
    public void Dispose() => world.Dispose();

    /// <summary>Four fields of 10 × 10, named by their colours: red, green over blue, white.</summary>
    static readonly Sprite fields = new("fields", 20, 20, c =>
    {
        SKColor[] colours = [SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.White];
        for (var i = 0; i < 4; i++) c.DrawRect(i % 2 * 10, i / 2 * 10, 10, 10, new SKPaint { Color = colours[i] });
    }, new Padding(10, 10, 10, 10));

    /// <summary>A letter for the colour in the middle of every 10 × 10 pixels.</summary>
    string Look()
    {
        using var picture = world.Renderer.Snapshot();
        using var pixels = SKBitmap.FromImage(picture);
        var lines = Enumerable.Range(0, 4).Select(y
            => string.Concat(Enumerable.Range(0, 6).Select(x => Letter(pixels.GetPixel(x * 10 + 5, y * 10 + 5)))));
        return string.Join(' ', lines.Select(l => l.TrimEnd('.'))).TrimEnd();

        static char Letter(SKColor c) => (c.Red > 200, c.Green > 200, c.Blue > 200) switch
        {
            (true, false, false) => 'r',
            (false, true, false) => 'g',
            (false, false, true) => 'b',
            (true, true, true) => 'w',
            _ => c.Red < 9 && c.Green < 9 && c.Blue < 9 ? '.' : '?',
        };
    }

    public static TheoryData<string, Action<Picture>, string> Cases => new()
    {
        { "stretched", p => { }, "rrgg rrgg bbww bbww" },
        {
            "shape kept", p =>
            {
                p.Node.Width = 60;
                p.KeepAspect = true;
            },
            ".rrgg .rrgg .bbww .bbww"
        },
        { "natural size", p => p.SetNativeSize(), "rg bw" },
        {
            "sliced", p =>
            {
                p.Node.Width = 60;
                p.Mode = PictureMode.Sliced;
            },
            "r....g   b....w"
        },
        { "tiled", p => p.Mode = PictureMode.Tiled, "rgrg bwbw rgrg bwbw" },
        {
            "tiled and moved", p =>
            {
                p.Mode = PictureMode.Tiled;
                p.Offset = new(.5f, 0);
            },
            "grgr wbwb grgr wbwb"
        },
        { "moved", p => p.Offset = new(.25f, .5f), "bwwb bwwb rggr rggr" },
        {
            "from the left", p =>
            {
                p.Fill = .5f;
                p.Node.AnchoredPosition += new Vector2(10, 0);
            },
            ".rr .rr .bb .bb"
        },
        {
            "from below", p =>
            {
                p.Fill = .25f;
                p.From = FillFrom.Bottom;
            },
            "   bbww"
        },
        {
            "around", p =>
            {
                p.Fill = .25f;
                p.From = FillFrom.Around;
            },
            "..gg ..gg"
        },
        { "white", p => p.White = 1, "wwww wwww wwww wwww" },
        { "grey", p => p.Grey = 1, "???? ???? ??ww ??ww" },
        { "a piece", p => p.Sprite = fields.Cut("piece", new SKRect(10, 0, 20, 20)), "gggg gggg wwww wwww" },
    };

    [Theory, MemberData(nameof(Cases))]
    public void A_sprite_is_shown_in_every_way(string _, Action<Picture> setting, string look)
    {
        var picture = new Node("picture", world.Root) { Pivot = new(0, 1) }.Place(0, 0, 40, 40).Add<Picture>();
        picture.Sprite = fields;
        setting(picture);
        world.Step(.01);
        Assert.Equal(look, Look());
    }

    [Fact]
    public void An_image_file_becomes_a_sprite_and_rubbish_none()
    {
        using var surface = SKSurface.Create(new SKImageInfo(20, 20));
        fields.Draw(surface.Canvas, new SKRect(0, 0, 20, 20));
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        var atlas = new SpriteAtlas("atlas", ["fields", "broken"], n => Sprite.Decode(n, n == "broken" ? [1, 2, 3] : png.ToArray()));
        Assert.Null(atlas.Find("broken") ?? atlas.Find("absent"));
        var picture = new Node("picture", world.Root) { Pivot = new(0, 1) }.Place(0, 0, 0, 0).Add<Picture>();
        picture.Sprite = atlas.Find("fields");
        picture.SetNativeSize();
        world.Step(.01);
        Assert.Equal("rg bw", Look());
    }

    [Fact]
    public void A_blurred_screen_hides_what_changes_behind_it()
    {
        var picture = new Node("picture", world.Root).Stretch().Add<Picture>();
        picture.Sprite = new Sprite("halves", 2, 1, c =>
        {
            c.DrawRect(0, 0, 1, 1, new SKPaint { Color = SKColors.Red });
            c.DrawRect(1, 0, 1, 1, new SKPaint { Color = SKColors.Lime });
        });
        world.Step(.01);
        var blur = new Node("blur", world.Root).Stretch().Add<Blur>();
        blur.Spread = 4;
        blur.Capture();
        picture.Node.Active = false;
        world.Step(.01);
        using var pixels = SKBitmap.FromImage(world.Renderer.Snapshot());
        Assert.Equal("r??g",
            string.Concat(new[] { 2, 27, 33, 57 }.Select(x
                => pixels.GetPixel(x, 20) is var c && c.Red > 200 && c.Green < 50 ? 'r' : c.Green > 200 && c.Red < 50 ? 'g' : '?')));
    }
}
