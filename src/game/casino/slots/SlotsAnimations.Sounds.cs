using Orb.Common.SoundEngine;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino.Slots;

// Music and effects.
public static partial class SlotsAnimations
{
    static AudioClip? Clip(string name) => slotMachine?.View?.GetAudioClip(name);

    /// <summary>A sound of the machine, if it has one of this name.</summary>
    public static void Play(AudioGroup group, string clip, float volume, int loops = 1, int maxInstances = int.MaxValue)
    {
        if (Clip(clip) is { } found) SoundManager.PlayGroupSound(group, found, volume, loops, maxInstances);
    }
    public static void PlayLater(double delay, AudioGroup group, string clip, float volume, int loops = 1, int maxInstances = int.MaxValue)
        => TweenMax.delayedCallSound(delay, () => Play(group, clip, volume, loops, maxInstances));
    public static void Fade(AudioGroup group, float volume, float duration, float delay = 0, bool stop = false)
        => SoundManager.SetGroupVolumeTo(group, volume, duration, delay, stop);

    public static void init(ISoundManager soundManager, AbstractSlotMachine? machine, int slotId)
    {
        SoundManager = soundManager;
        if (slotId != 12)
        {
            (curSlotID, slotMachine) = (slotId, machine);
            if (machine != null) winLinesController.Init(machine);
            soundManager.SubContentFolder = $"slot{slotId:00}/";
            freespin = false;
            slotEnter();
        }
        soundManager.CreateGroup(AudioGroup.SfxSlotReelSpin, 1, true);
        soundManager.CreateGroup(AudioGroup.SfxSlotReel, 1, true);
        soundManager.CreateGroup(AudioGroup.SfxSlotBonus, .6f, true);
        soundManager.CreateGroup(AudioGroup.SfxSlotSymbol, .1f, true);
    }

    public static void Clear()
    {
        winLinesController.Clear();
        slotMachine = null;
    }

    public static bool playingFreeSpin() => freespin && CommonSettings.Of(CommonSettings.spinReelVars, curSlotID).maxf != null;

    public static void slotEnter()
    {
        if (playingFreeSpin())
        {
            Fade(AudioGroup.MusicSlotMainNormal, 0, .01f);
            SoundManager.SetGroupVolume(AudioGroup.MusicSlotMainFreeSpins, .6f);
            Fade(AudioGroup.MusicSlotEnterSlot, 0, .01f);
            return;
        }
        foreach (var group in (AudioGroup[])
            [
                AudioGroup.MusicWorldMap, AudioGroup.MusicSlotMain, AudioGroup.MusicSlotMainFreeSpins, AudioGroup.MusicSlotBonus,
                AudioGroup.MusicSlotBigWin, AudioGroup.SfxSlotMain
            ])
            SoundManager.StopGroup(group);
        var music = CommonSettings.Of(CommonSettings.musicVars, curSlotID);
        var song = CommonSettings.Of(CommonSettings.themeSongs, curSlotID).song;
        if (song == "") song = $"mus_slot{curSlotID}_bg_main_lp";
        PlayLater(music.delay, AudioGroup.MusicSlotMainNormal, song, music.startvol, music.loop, music.lg);
        TweenMax.delayedCallSound(music.delay,
            () => SoundManager.SetSoundVolumeTo(AudioGroup.MusicSlotMainNormal, song, music.vol, music.duration));
        Fade(AudioGroup.MusicSlotMain, 1, 1);
        var intro = CommonSettings.Of(CommonSettings.introVars, curSlotID);
        PlayLater(.5, AudioGroup.MusicSlotEnterSlot, $"mus_slot{curSlotID}_bg_main_enter", intro.vol, intro.loop, intro.lg);
    }

    /// <summary>The machine's music takes the place of the lobby's.</summary>
    public static void worldmapExit()
    {
        Fade(AudioGroup.MusicSlotMain, 1, 1, 2);
        Fade(AudioGroup.SfxSlotMain, 1, 1, 2);
        Fade(AudioGroup.MusicWorldMap, 0, 2, stop: true);
        Fade(AudioGroup.SfxLobby, 0, 2);
    }

    /// <summary>Whatever the machine was about to play or to celebrate, the lobby hears nothing of it.</summary>
    public static void worldmapReturn()
    {
        Tween.Kill(TweenMax.DelayCallTargetId);
        Fade(AudioGroup.MusicSlotMain, 0, 1, stop: true);
        Fade(AudioGroup.SfxSlotMain, 0, 1, .1f, stop: true);
        Fade(AudioGroup.MusicSlotMainFreeSpins, 0, 1, .1f, stop: true);
        Fade(AudioGroup.MusicSlotBonus, 0, 1, stop: true);
        Fade(AudioGroup.MusicSlotBigWin, 0, 1, stop: true);
        SoundManager.PlayGroupSound(AudioGroup.MusicWorldMap, "mus_world_map_lp", 0, 999, 1);
        SoundManager.SetSoundVolumeTo(AudioGroup.MusicWorldMap, "mus_world_map_lp", .3f, 2);
        Fade(AudioGroup.SfxLobby, 1, 2);
    }

    static void StartSound()
    {
        SoundManager.StopGroup(AudioGroup.SfxSlotReelSpin);
        var spin = CommonSettings.Of(CommonSettings.spinReelVars, curSlotID);
        SoundManager.PlayGroupSound(AudioGroup.SfxSlotReelSpin, CasinoConfig.SF_SPIN_LOOP, spin.spinloopvol, spin.loop, spin.lg);
        SoundManager.PlayGroupSound(AudioGroup.SfxSlotReel, CasinoConfig.SF_SPIN_START, spin.spinstartvol, spin.spinloop, spin.lg);
        SoundManager.SetGroupVolume(AudioGroup.SfxSlotReelSpin, 0);
        Fade(AudioGroup.SfxSlotReelSpin, 1, .2f);
    }

    public static void reelsoundStop(int reel, bool forced)
    {
        var spin = CommonSettings.Of(CommonSettings.spinReelVars, curSlotID);
        SoundManager.PlayGroupSound(AudioGroup.SfxSlotReel, CasinoConfig.SF_SPIN_STOP, spin.spinstopvol, 1, forced ? 1 : 5);
        if (spin.loop != reel + 1) return;
        SoundManager.StopGroup(AudioGroup.SfxSlotReelSpin);
        Fade(AudioGroup.SfxSlotAnticipation, 0, .4f, stop: true);
        Fade(InFreeMode ? AudioGroup.MusicSlotMainFreeSpins : AudioGroup.MusicSlotMain, 1, .4f);
    }
}
