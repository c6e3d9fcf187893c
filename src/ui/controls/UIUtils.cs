using System.Collections;
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Orb.Common.Client.gui;

/// <summary>Small helpers for what the interface shows.</summary>
public static partial class UIUtils
{
    /// <summary>
    /// Fills the template's first "%" with the first snippet, the next with the second. A snippet without a place goes to the end.
    /// </summary>
    public static string insert(string template, params ReadOnlySpan<string?> snippets)
    {
        var from = 0;
        foreach (var snippet in snippets)
        {
            var place = template.IndexOf('%', from);
            template = place < 0 ? $"{template} {snippet}" : $"{template.AsSpan(0, place)}{snippet}{template.AsSpan(place + 1)}";
            from = place < 0 ? template.Length : place + (snippet?.Length ?? 0);
        }
        return template;
    }

    /// <summary>Replaces each key by the value that follows it.</summary>
    public static string format(string template, params ReadOnlySpan<string> keyValue)
    {
        for (var i = 0; i + 1 < keyValue.Length; i += 2)
            template = template.Replace(keyValue[i], keyValue[i + 1], StringComparison.Ordinal);
        return template;
    }

    /// <summary>Turns the markup of server texts into that of labels.</summary>
    public static string StripOrReplaceSomeTags(string source)
    {
        var text = source.Replace("<br>", "\n").Replace("<br/>", "\n").Replace("<br />", "\n");
        if (!source.StartsWith("<html>", StringComparison.Ordinal)) return text;
        text = text.Replace("<font color", "<color").Replace("</font>", "</color>");
        foreach (var tag in new[] { "<html>", "</html>", "<p>", "<p align=center>", "</p>", "<center>", "</center>", "<u>", "</u>" })
            text = text.Replace(tag, "");
        return text;
    }

    /// <summary>Closing tags, and those for fonts, paragraphs and pages.</summary>
    [GeneratedRegex(@"<(?=\s*(font|p\s|/|(html|center|p)\s*>))[^<>]*>", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Unwanted();

    /// <summary>Drops the tags that labels don't know; other opening tags stay.</summary>
    public static string StripTagsFromBlackList(string source)
        => Unwanted().Replace(source, "").Replace("<br>", "\n").Replace("<br/>", "\n");

    // ---- places on the screen

    static CanvasRoot Canvas => World.Current.Root.GetInChildren<CanvasRoot>()!;
    public static Vector2 GetCanvasSize() => Canvas.Node.Size;

    /// <summary>A node's rectangle in pixels, its place counted from the upper left corner of the screen.</summary>
    public static Box GetScreenPositionFromRect(Node rect)
    {
        var box = rect.WorldBounds;
        return new(box.Left, World.Current.Screen.Y - box.Top, box.Width, box.Height);
    }

    /// <summary>From units of the canvas to a node's own space.</summary>
    public static bool ScreenPointToLocal(Vector2 screenPoint, Node parent, out Vector2 localPoint)
    {
        localPoint = parent.ToLocal(screenPoint * Canvas.ScaleFactor);
        return true;
    }

    /// <summary>Whether the last press was on a node's rectangle, whatever lies above it.</summary>
    public static bool IsInputInsideRect(Node rect) => rect.Rect.Contains(rect.ToLocal(scripts.InputPositionManager.LastInputPos));

    /// <summary>A mouse stands for a finger.</summary>
    public static bool IsTouchDevice => true;

    public static SKImage ScaleTexture(SKImage source, int targetWidth, int targetHeight)
    {
        using var surface = SKSurface.Create(new SKImageInfo(targetWidth, targetHeight, source.ColorType, source.AlphaType));
        surface.Canvas.DrawImage(source, new SKRect(0, 0, targetWidth, targetHeight),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return surface.Snapshot();
    }

    public static IEnumerator SkipFrameDeliberatelyCoroutine(Action action)
    {
        yield return null;
        action();
    }
}
