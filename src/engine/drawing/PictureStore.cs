using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// All that graphics keep as pixels, and what several of them share. When it grows too much, the longest unseen go; whoever comes back is
/// repainted.
/// </summary>
sealed class PictureStore(World world)
{
    readonly Dictionary<object, KeptPicture> shared = [];
    readonly HashSet<KeptPicture> all = [];
    long bytes, limit = 48L << 20, most;

    /// <summary>How many bytes are kept, unless the screen alone needs more.</summary>
    public long Limit { get => limit; set => limit = most = value; }
    public bool IsFull => bytes > most;

    public KeptPicture? Find(object key) => shared.GetValueOrDefault(key);

    public KeptPicture Add(SKImage image, float scale, int pad)
    {
        var picture = new KeptPicture(image, scale, pad, this) { Seen = world.Frame };
        all.Add(picture);
        bytes += picture.Bytes;
        return picture;
    }

    /// <summary>Others find it under the key, also when its users have gone.</summary>
    public void Share(object key, KeptPicture picture)
    {
        if (!shared.TryAdd(key, picture)) return;
        picture.Key = key;
        picture.Take();
    }

    /// <summary>Makes room. What this frame shows stays.</summary>
    public void Clean()
    {
        foreach (var picture in all.Where(p => p.Seen < world.Frame).OrderBy(p => p.Seen).ToArray())
        {
            if (bytes <= limit * 7 / 8) break;
            Drop(picture);
        }
        most = Math.Max(limit, bytes + limit / 8);
    }

    public void Drop(KeptPicture picture)
    {
        if (!all.Remove(picture)) return;
        bytes -= picture.Bytes;
        if (picture.Key != null) shared.Remove(picture.Key);
        picture.Forget();
    }

    public void Clear()
    {
        foreach (var picture in all.ToArray()) Drop(picture);
    }
}
