using System.Text.Json;
using System.Text.Json.Nodes;
using SkiaSharp;

namespace Orb.Bingo.AssetBundles;

/// <summary>A view of the program that takes its looks from a bundle.</summary>
public interface IFilledByBundle
{
    void Fill(BundleLooks looks);
}

/// <summary>What a bundle says about the looks of a view. Anything odd counts as absent.</summary>
public sealed class BundleLooks(JsonObject values, IReadOnlyDictionary<string, Sprite> pictures)
{
    public Sprite? Picture(string key) => Value<string>(key) is { } name ? pictures.GetValueOrDefault(name) : null;
    public SKColor? Colour(string key) => Value<string>(key) is { } text && SKColor.TryParse(text, out var colour) ? colour : null;

    /// <summary>As many as the program has itself; otherwise its own.</summary>
    public SKColor[] Colours(string key, SKColor[] own)
    {
        if (values[key] is not JsonArray list || list.Count != own.Length) return own;
        var colours = list.Select(v
            => v is JsonValue one && one.TryGetValue<string>(out var text) && SKColor.TryParse(text, out var colour)
                ? colour
                : (SKColor?)null).ToArray();
        return colours.Contains(null) ? own : [.. colours.Select(c => c!.Value)];
    }

    public bool Has(string key) => Value<bool?>(key) == true;
    public float Number(string key, float fallback = 0) => Value<float?>(key) is { } number && float.IsFinite(number) ? number : fallback;

    T? Value<T>(string key) => values[key] is JsonValue v && v.TryGetValue<T>(out var found) ? found : default;
}

/// <summary>Bundles bring no views, only a JSON object that names one of the program's own and says how it looks.</summary>
static class BundleView
{
    /// <summary>Null when the program has no such view, or it isn't made to be filled.</summary>
    public static async Task<Node?> Build(byte[] description, Func<string, Task<Sprite?>> picture)
    {
        JsonObject? values;
        try
        {
            values = JsonNode.Parse(description,
                documentOptions: new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }) as JsonObject;
        }
        catch (JsonException e) { throw new InvalidDataException("The view's description can't be read.", e); }
        if (values?["view"] is not JsonValue name || !name.TryGetValue<string>(out var template)) return null;

        var pictures = new Dictionary<string, Sprite>();
        foreach (var value in values.Select(v => v.Value).OfType<JsonValue>())
            if (value.TryGetValue<string>(out var text) && await picture(text) is { } found)
                pictures[text] = found;
        if (Templates.Build(template) is not { } view) return null;
        if (view.Get<IFilledByBundle>() is { } filled)
        {
            filled.Fill(new BundleLooks(values, pictures));
            return view;
        }
        view.Destroy();
        return null;
    }
}
