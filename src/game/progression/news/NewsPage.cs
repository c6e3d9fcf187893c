using System.Text.RegularExpressions;
using Orb.Framework.Core.AssetDownloading;
using Orb.Game.Kit;

namespace Orb.Common.News;

/// <summary>A piece of an article's text, with links that can be pressed.</summary>
public partial class DialogNewsTextContent : Component, IPointerClick
{
    /// <summary>What the parser left over and no text knows.</summary>
    [GeneratedRegex("</?(?!(?:b|u|br|color|link|size|align|indent|line-height)[\\s=/>])[a-zA-Z][^<>]*>", RegexOptions.IgnoreCase, 250)]
    private static partial Regex Unknown();
    [GeneratedRegex("(?<open><link=[^>]*>)(?<text>[^<]*)</link>", RegexOptions.None, 250)] private static partial Regex Link();

    Label label = null!;
    [NotCopied] Action<string>? open;
    [NotCopied] bool moved = true;

    public static DialogNewsTextContent? Create(Node parent, string text, Action<string> open)
    {
        text = Shown(text);
        if (text == "") return null;
        var label = Kit.Paragraph(parent, text, Fonts.Body, Hue.Ink, name: "Text");
        (label.Rich, label.Overflow, label.HitTarget) = (true, Overflow.Spill, text.Contains("<link"));
        label.Node.Add<FitContent>().Height = Fit.Preferred;
        var block = label.Node.Add<DialogNewsTextContent>();
        (block.label, block.open) = (label, open);
        return block;
    }

    static string Shown(string text)
    {
        try { return Link().Replace(Unknown().Replace(text, ""), "${open}<color=#0F6A86><u>${text}</u></color></link>").Trim('\n', ' '); }
        catch (RegexMatchTimeoutException) { return text; }
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (label.LinkAt(e.Position) is { } address) open?.Invoke(address);
    }

    protected override void OnRectChanged() => moved = true;

    /// <summary>A button over the first line of each link, for the keyboard.</summary>
    protected override void OnLateUpdate()
    {
        if (!moved || !label.HitTarget) return;
        moved = false;
        foreach (var old in Node.Children.ToArray()) old.Destroy();
        var characters = label.TextLayout.Characters;
        foreach (var link in Enumerable.Range(0, characters.Count).Where(i => characters[i] is { Link: not null, Visible: true })
            .GroupBy(i => characters[i].Link!))
        {
            var first = link.Where(i => characters[i].Line == characters[link.First()].Line).Select(label.CharacterBox).ToList();
            var (left, top) = (first.Min(b => b.Left), first.Max(b => b.Top));
            var button = new Node("Link", Node).Place(left - Node.Rect.Left, Node.Rect.Top - top, first.Max(b => b.Right) - left,
                top - first.Min(b => b.Bottom));
            button.Add<HitArea>();
            button.Add<Button>().Clicked = () => open?.Invoke(link.Key);
        }
    }
}

/// <summary>A picture between the texts of an article, as large as its tag wants and the page allows.</summary>
public class DialogNewsImageContent : Component
{
    public static async void Create(Node parent, IReadOnlyDictionary<string, string> properties, IAssetDownloader<Sprite> loader)
    {
        var block = new Node("Picture", parent) { SizeDelta = default };
        var picture = Kit.Photo(block, 12, golden: false);
        picture.Node.Active = false;
        var address = properties["src"];
        var result = await loader.Download(address);
        if (!block.Exists()) return;
        if (result.Data is not { } sprite)
        {
            OrbLog.LogWarning(LogType.News, "Failed to download news icon. Path = {0}, error: {1}", address, result.ErrorMessage);
            return;
        }
        var room = parent.Size.X;
        var (width, height) = SizeOf(properties, sprite.Size.X, sprite.Size.Y, room);
        block.Size = new(block.Size.X, height);
        var side = properties.GetValueOrDefault("align") switch { "left" => 0, "right" => 1, _ => .5f };
        picture.Node.Dock(side, .5f, 0, 0, width, height);
        (picture.Sprite, picture.Node.Active) = (sprite, true);
        Layout.Mark(parent);
    }

    /// <summary>Never wider than the page. What isn't a whole number counts as not said.</summary>
    public static (float Width, float Height) SizeOf(IReadOnlyDictionary<string, string> properties, float width, float height, float room)
    {
        int? Said(string name) => int.TryParse(properties.GetValueOrDefault(name), out var value) && value > 0 ? value : null;
        switch (Said("width"), Said("height"))
        {
            case ({ } w, { } h): return w > room ? (room, room / w * h) : (w, h);
            case ({ } w, null): return (Math.Min(w, room), Math.Min(w, room) / width * height);
            case (null, { } h) when h / height * width <= room: return (h / height * width, h);
            default: return (Math.Min(width, room), Math.Min(width, room) / width * height);
        }
    }
}
