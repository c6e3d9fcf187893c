using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orb.Engine;

/// <summary>The system's sound device, which mixes one stream for each sound.</summary>
public sealed unsafe class SdlSound : ISoundOutput
{
    /// <summary>How far ahead repeated sounds are handed over, so that a long frame leaves no gap.</summary>
    const double Ahead = 3;

    /// <summary>Leaves room for several loud sounds at once.</summary>
    const float Headroom = .6f;
    volatile uint device;
    volatile bool closed;

    SdlSound() { }

    /// <summary>Null when the system has no sound. The device itself is opened in the background, which can take a while.</summary>
    public static SdlSound? Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || IsDeaf()) return null;
        var sound = new SdlSound();
        Task.Run(() =>
        {
            var opened = (uint)SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
            SDL_SetAudioDeviceGain((SDL_AudioDeviceID)opened, Headroom);
            if (sound.closed) SDL_CloseAudioDevice((SDL_AudioDeviceID)opened);
            else sound.device = opened;
        });
        return sound;
    }

    /// <summary>Without any sound card ALSA would only fill the console with errors.</summary>
    static bool IsDeaf()
    {
        const string cards = "/proc/asound/cards";
        return SDL_GetCurrentAudioDriver() == "alsa"
            && (!File.Exists(cards) || File.ReadAllText(cards).Contains("no soundcards", StringComparison.Ordinal));
    }

    public ISoundLine? Start(AudioClip clip, short[] samples, int loops, float gain, float pitch)
    {
        if (device == 0) return null;
        var line = new Line(device, clip, samples, loops);
        line.Set(gain, pitch);
        line.Run();
        return line;
    }

    public void Dispose()
    {
        closed = true;
        if (device != 0) SDL_CloseAudioDevice((SDL_AudioDeviceID)device);
        device = 0;
    }

    sealed class Line : ISoundLine
    {
        readonly short[] samples;
        readonly int ahead;
        SDL_AudioStream* stream;
        int left;
        float gain = 1, pitch = 1;

        public Line(uint device, AudioClip clip, short[] samples, int loops)
        {
            (this.samples, left) = (samples, loops);
            ahead = (int)(Ahead * clip.Rate) * clip.Channels * 2;
            var format = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = clip.Channels, freq = clip.Rate };
            stream = SDL_CreateAudioStream(&format, null);
            if (stream != null && !SDL_BindAudioStream((SDL_AudioDeviceID)device, stream)) Stop();
        }

        public void Set(float gain, float pitch)
        {
            if (stream == null) return;
            if (this.gain != gain) SDL_SetAudioStreamGain(stream, this.gain = gain);
            if (this.pitch != pitch) SDL_SetAudioStreamFrequencyRatio(stream, Math.Clamp(this.pitch = pitch, .01f, 100));
        }

        public bool Run()
        {
            if (stream == null) return false;
            Feed();
            if (left > 0 || SDL_GetAudioStreamAvailable(stream) > 0) return true;
            Stop();
            return false;
        }

        void Feed()
        {
            // The samples lie still in memory, so the stream reads them where they are.
            var data = Marshal.UnsafeAddrOfPinnedArrayElement(samples, 0);
            while (left > 0 && SDL_GetAudioStreamQueued(stream) < ahead)
            {
                SDL_PutAudioStreamDataNoCopy(stream, data, samples.Length * 2, null, 0);
                if (left != Voice.Forever && --left == 0) SDL_FlushAudioStream(stream);
            }
        }

        public void Stop()
        {
            if (stream != null) SDL_DestroyAudioStream(stream);
            stream = null;
        }
    }
}
