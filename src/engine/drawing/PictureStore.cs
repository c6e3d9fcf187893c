using SkiaSharp;

namespace Orb.Engine;

/// <summary>Kept pictures that several graphics share; the longest unused go first when they grow too many.</summary>
sealed class PictureStore
{
    readonly Dictionary<object, LinkedListNode<(object Key, KeptPicture Picture)>> places = [];
    readonly LinkedList<(object Key, KeptPicture Picture)> used = new();
    long bytes;

    /// <summary>How many bytes are kept at most.</summary>
    public long Limit { get; set; } = 96L << 20;

    public KeptPicture? Find(object key)
    {
        if (!places.TryGetValue(key, out var place)) return null;
        used.Remove(place);
        used.AddFirst(place);
        return place.Value.Picture;
    }

    public void Store(object key, KeptPicture picture)
    {
        if (places.ContainsKey(key)) return;
        picture.Take();
        places[key] = used.AddFirst((key, picture));
        bytes += Size(picture.Image);
        while (bytes > Limit && used.Count > 1)
        {
            var last = used.Last!.Value;
            used.RemoveLast();
            places.Remove(last.Key);
            bytes -= Size(last.Picture.Image);
            last.Picture.Leave();
        }
    }

    public void Clear()
    {
        foreach (var (_, picture) in used) picture.Leave();
        places.Clear();
        used.Clear();
        bytes = 0;
    }

    static long Size(SKImage image) => (long)image.Width * image.Height * 4;
}
