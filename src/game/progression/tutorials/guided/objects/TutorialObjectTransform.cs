using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Where a piece of an explanation stands. The server's words change only what they name.</summary>
public class TutorialObjectTransform
{
    Vector2 position, size, anchorsMin, anchorsMax, pivot, scale;
    Vector3 rotation;

    /// <summary>In units, from the lower left corner of the screen, unless the anchors are changed.</summary>
    public Vector2 Position => position;
    public Vector2 Size => size;
    public Vector2 AnchorsMin => anchorsMin;
    public Vector2 AnchorsMax => anchorsMax;
    public Vector2 Pivot => pivot;
    public Vector3 Rotation => rotation;
    public Vector2 Scale => scale;

    /// <summary>Takes a node's own place.</summary>
    public void Setup(Node node)
    {
        position = node.AnchoredPosition;
        size = node.SizeDelta;
        anchorsMin = node.AnchorMin;
        anchorsMax = node.AnchorMax;
        pivot = node.Pivot;
        rotation = new(0, 0, node.Rotation);
        scale = node.Scale;
    }

    public static bool IsReadable(string? json) => json != null && Parse(json) != null;

    static JsonObject? Parse(string json)
    {
        try
        {
            var values = JsonNode.Parse(json) as JsonObject;
            new TutorialObjectTransform().Read(values ?? []);
            return values;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or ArgumentException) { return null; }
    }

    public void Overwrite(string json) => Read(Parse(json) ?? []);

    protected virtual void Read(JsonObject json)
    {
        Take(json, "position", ref position);
        Take(json, "size", ref size);
        Take(json, "anchorsMin", ref anchorsMin);
        Take(json, "anchorsMax", ref anchorsMax);
        Take(json, "pivot", ref pivot);
        Take(json, "scale", ref scale);
        rotation.Z = (float?)json["rotation"]?["z"] ?? rotation.Z;
    }

    static void Take(JsonObject json, string key, ref Vector2 value)
    {
        if (json[key] is { } pair) value = new((float?)pair["x"] ?? value.X, (float?)pair["y"] ?? value.Y);
    }
}

/// <summary>With words.</summary>
public class TutorialObjectTransformPombyBubble : TutorialObjectTransform
{
    /// <summary>The key of the text.</summary>
    public string Label { get; private set; } = "";

    protected override void Read(JsonObject json)
    {
        base.Read(json);
        Label = (string?)json["label"] ?? Label;
    }
}

public class TutorialObjectTransformPombyBottom : TutorialObjectTransformPombyBubble;
