using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Orb.Engine.Tests.Sound;

public sealed class SoundTests : IDisposable
{
    const string Loop = "rolling_ball", Short = "rolling_ball_stop";
    readonly World world = new(100, 100);
    readonly string folder = Path.Combine(AppContext.BaseDirectory, "sounds");
    SoundPlayer Sounds => world.Sounds;

    public SoundTests() => SoundPlayer.Clips = new AudioLibrary(folder);

    public void Dispose()
    {
        world.Dispose();
        SoundPlayer.Output?.Dispose();
        SoundPlayer.Output = null;
    }

    [Fact]
    public void Without_a_device_lengths_are_known_and_ends_come_on_time()
    {
        var ended = 0;
        var clip = SoundPlayer.Clips.Find(Loop)!;
        Assert.Equal((1.5, 2, 44100), (Math.Round(clip.Length, 3), clip.Channels, clip.Rate));
        Assert.Null(Sounds.Play("nothing"));
        var voice = Sounds.Play(Loop, loops: 2, delay: .5)!;
        voice.Ended += () => ended++;
        var stopped = Sounds.Play(Loop, delay: 1)!;
        stopped.Ended += () => ended++;
        Sounds.Tick(.6);
        stopped.Stop();
        Sounds.Tick(2.8);
        Assert.Equal((true, false, 0), (voice.Playing, stopped.Playing, ended));
        Sounds.Tick(.2);
        Assert.Equal((false, 1, 0), (voice.Playing, ended, Sounds.Voices.Count));
    }

    [Fact]
    public void Groups_multiply_mute_fade_and_limit()
    {
        var sfx = new SoundGroup { Volume = .5f };
        var room = new SoundGroup(sfx);
        var voice = Sounds.Play(Loop, .5f, room, Voice.Forever)!;
        Assert.Equal(.25f, voice.Gain);
        sfx.Muted = true;
        Assert.Equal(0, voice.Gain);
        sfx.Muted = false;
        Assert.Null(Sounds.Play(Loop, group: room, limit: 1));
        Assert.NotNull(Sounds.Play(Short, group: room, limit: 1));
        voice.FadeTo(1, 1);
        room.FadeTo(0, 1, delay: 1, stop: true);
        world.Step(.5);
        Assert.Equal(.375f, voice.Gain);
        world.Step(.5);
        world.Step(.5);
        Assert.Equal(.25f, voice.Gain);
        world.Step(.5);
        Assert.Empty(room.Voices);
    }

    [Fact]
    public void The_device_plays_repetitions_without_a_gap()
    {
        // SDL lets nobody read there what it is writing.
        if (OperatingSystem.IsWindows()) return;
        var file = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, "0.1"u8);
        try
        {
            SoundPlayer.Output = SdlSound.Open();
            Sounds.Play(Loop, loops: 2);
            // The device opens and the file is read in the background; the clock stands still until both are there.
            for (var i = 0; i < 1000 && !Written(file).Any(s => s != 0); i++)
            {
                Thread.Sleep(5);
                Sounds.Tick(0);
            }
            for (var i = 0; i < 500 && Sounds.Voices.Count > 0; i++)
            {
                Thread.Sleep(5);
                Sounds.Tick(.02);
            }
            SoundPlayer.Output!.Dispose();
            SoundPlayer.Output = null;
            var heard = Written(file);
            var start = Array.FindIndex(heard, s => s != 0) & ~1;
            var once = (int)(1.5 * 44100) * 2;
            Assert.True(start >= 0 && heard.Length >= start + 2 * once, $"{heard.Length} samples from {start}");
            Assert.True(heard.AsSpan(start, once).SequenceEqual(heard.AsSpan(start + once, once)));
        }
        finally { File.Delete(file); }

        static short[] Written(string file)
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            return MemoryMarshal.Cast<byte, short>(bytes).ToArray();
        }
    }
}
