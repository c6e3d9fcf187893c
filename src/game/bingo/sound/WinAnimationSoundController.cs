using Orb.Bingo.Sounds;
using Orb.Common.SoundEngine;

namespace Orb.Bingo.Client.content;

/// <summary>The sounds of a win. The animation on the same view calls them at their moments.</summary>
public class WinAnimationSoundController : Component
{
    /// <param name="Limit">How many of them may be heard at once.</param>
    public readonly record struct Sound(string Name, float Volume = 1, int Limit = 1);

    [NotCopied] SoundClip? coinsloopClip;
    [NotCopied] bool raining;

    public Sound Explosion { get; set; } = new("winanimation_BigExplosion");
    public Sound LineJingle { get; set; } = new("winanimation_LineJingle");
    public Sound BingoJingle { get; set; } = new("winanimation_BingoJingle");
    public Sound PatternJingle { get; set; } = new("winanimation_PatternJingle");
    public Sound SequenceEnd { get; set; } = new("winanimation_SequenceEnd", .3f);
    public Sound CoinsLoop { get; set; } = new("winanimation_CoinsLoop");
    public Sound CoinsLoopEnd { get; set; } = new("winanimation_CoinsLoopEnd");
    public Sound FireworkExplosion { get; set; } = new("winanimation_FireworkExplosion", .3f, 4);
    public Sound FireworkWhistle { get; set; } = new("winanimation_FireworkWhistle", .4f, 4);

    /// <summary>How often the sounds repeat; the rain of coins ends sooner, if it is stopped.</summary>
    public int loopAmount { get; set; } = 1;
    public int coinsLoopAmount { get; set; } = 30;

    public void PlayExplosionSound() => Play(Explosion);
    public void PlayLineJingle() => Play(LineJingle);
    public void PlayBingoJingle() => Play(BingoJingle);
    public void PlayPatternJingle() => Play(PatternJingle);
    public void PlaySequenceEnd() => Play(SequenceEnd);
    public void PlayCoinsLoopEnd() => Play(CoinsLoopEnd);
    public void PlayFireworkExplosion() => Play(FireworkExplosion);
    public void PlayFireworkWhistle() => Play(FireworkWhistle);

    public void PlayCoinsLoop()
    {
        StopCoinsLoop();
        raining = true;
        Sounds?.PlayWinAnimationSound(CoinsLoop.Name, CoinsLoop.Volume, coinsLoopAmount, CoinsLoop.Limit, clip =>
        {
            // The sound may have come late.
            if (raining) coinsloopClip = clip;
            else clip?.Stop();
        });
    }

    public void StopCoinsLoop()
    {
        raining = false;
        coinsloopClip?.Stop();
        coinsloopClip = null;
    }

    /// <summary>The last coins fall.</summary>
    public void EndCoinsLoop()
    {
        StopCoinsLoop();
        PlayCoinsLoopEnd();
    }

    protected override void OnDisable() => StopCoinsLoop();

    // Views can also be looked at alone, without the game.
    static AssetBundleBingoSounds? Sounds => Container.Root?.TryResolve<AssetBundleBingoSounds>();

    void Play(Sound sound) => Sounds?.PlayWinAnimationSound(sound.Name, sound.Volume, loopAmount, sound.Limit);
}
