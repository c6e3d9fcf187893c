using NVorbis;

namespace Orb.Engine;

/// <summary>One sound file. Its length is known at once; the samples are read in the background when it is first heard.</summary>
public sealed class AudioClip
{
    /// <summary>A quarter of an hour in stereo. What claims to be longer is damaged, or worse.</summary>
    const long MostSamples = 80_000_000;

    readonly Func<Stream> open;
    Task<short[]>? samples;

    AudioClip(string name, Func<Stream> open, OggLength head)
    {
        Name = name;
        this.open = open;
        Channels = head.Channels;
        Rate = head.Rate;
        Length = head.Seconds;
    }

    /// <summary>The path below its folder, without the ending.</summary>
    public string Name { get; }

    /// <summary>Seconds.</summary>
    public double Length { get; }
    public int Channels { get; }
    public int Rate { get; }

    internal long Bytes => samples is { IsCompleted: true } ? (long)(Length * Rate) * Channels * 2 : 0;
    internal int Heard;
    internal long Used;

    /// <summary>Null when there is no such file, or it isn't a sound.</summary>
    internal static AudioClip? Open(string name, string file)
    {
        return File.Exists(file) ? Open(name, () => File.OpenRead(file)) : null;
    }

    /// <summary>Of a sound file's content, for instance a download; null when it isn't one.</summary>
    public static AudioClip? Open(string name, byte[] data) => Open(name, () => new MemoryStream(data, writable: false));

    static AudioClip? Open(string name, Func<Stream> open)
    {
        try
        {
            using var stream = open();
            return new AudioClip(name, open, OggLength.Read(stream));
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            World.Report(e, name);
            return null;
        }
    }

    /// <summary>Begins to read the samples, so that the first play doesn't wait for them.</summary>
    public void Load() => samples ??= Task.Run(Decode);

    /// <summary>Null while they are being read.</summary>
    internal short[]? Samples
    {
        get
        {
            Load();
            return samples!.IsCompletedSuccessfully ? samples.Result : null;
        }
    }

    internal void Forget() => samples = null;

    short[] Decode()
    {
        try
        {
            using var reader = new VorbisReader(open());
            if (reader.TotalSamples * reader.Channels is < 0 or > MostSamples) throw new InvalidDataException("The sound is too long.");
            // In place for good, since the sound device reads it without copying.
            var all = GC.AllocateUninitializedArray<short>((int)reader.TotalSamples * reader.Channels, pinned: true);
            var part = new float[8192 * reader.Channels];
            var at = 0;
            for (int n; at < all.Length && (n = reader.ReadSamples(part, 0, Math.Min(part.Length, all.Length - at))) > 0;)
                for (var i = 0; i < n; i++)
                    all[at++] = (short)Math.Clamp(part[i] * 32767, -32768, 32767);
            all.AsSpan(at).Clear();
            return all;
        }
        catch (Exception e)
        {
            World.Report(e, Name);
            return [];
        }
    }

    public override string ToString() => Name;
}
