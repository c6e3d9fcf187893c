using Orb.Bingo.AssetBundles;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.SoundEngine;

namespace Orb.Bingo.Sounds;

/// <summary>The announcer and the sounds of the bingo rooms. They are fetched when they are first heard, and kept.</summary>
public class AssetBundleBingoSounds : AssetBundleBase
{
    const string SF_FOLDER = "sounds/", SF_FOLDER_NINETY_BALL = "ninetyball/", SF_FOLDER_BALLS = "balls",
        SF_FOLDER_BALLS_SHORT = "balls_short", SF_FOLDER_TIMER = SF_FOLDER_BALLS_SHORT,
        SF_FOLDER_WON_SOMEBODY = "won_somebody", SF_FOLDER_WON_YOU = "won_you", SF_FOLDER_WIN_ANIMATION = "win_animation",
        SF_FOLDER_MISSED_PRIZE = "missed_prize", SF_FOLDER_WOF = "wof",
        SF_FOLDER_GAME_SOUND = "game";

    const float BALL_ROLLING_VOL = .85f;
    const float BREAK_OFF = .15f;
    const int BALL_ROLLING_LOOPS = 100;

    // A sound that isn't there is remembered, too.
    readonly Dictionary<string, AudioClip?> _sounds = [];
    string _folder = "";
    SoundClip? _said;

    [Inject] readonly ISoundManager _soundManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly IBingoRoomManager _roomsManager = null!;

    public AssetBundleBingoSounds() => basePath = SF_FOLDER;

    public override string BundleName { get => basePath + _folder; set => _folder = value; }

    bool IsIn(GameMode mode) => _roomsManager.GetCurrentRoom() is { } room && _ruleSetManager.GetGameMode(room.RuleSetId) == mode;
    bool IsNinetyBall => IsIn(GameMode.NinetyBall);

    // ---- the announcer

    /// <summary>Calls a drawn ball, unless others are still being called.</summary>
    public void PlayAnnouncementBallSound(int number)
    {
        // Quick balls leave no time for long calls.
        var brief = IsIn(GameMode.Turbo) || Env.GetBoolean("ENABLE_SHORT_ANNOUNCER");
        var from = IsNinetyBall ? SF_FOLDER_NINETY_BALL + SF_FOLDER_BALLS : brief ? SF_FOLDER_BALLS_SHORT : SF_FOLDER_BALLS;
        Play(from, (brief ? "s" : "") + number,
            clip => Say(_soundManager.PlayGroupSound(AudioGroup.Announcement, clip, maxSimultaneousInstances: 1, maxInstances: 2)));
    }

    /// <summary>Counts down to a round.</summary>
    public void PlayAnnouncementTimer(int number)
    {
        if (IsNinetyBall) Announce(SF_FOLDER_NINETY_BALL + SF_FOLDER_BALLS, number.ToString());
        else Announce(SF_FOLDER_TIMER, "s" + number);
    }

    public void PlayAnnouncementWin(bool youWon, BingoPrizeType winType, bool isSuperBingo, GameMode gameMode = GameMode.Classic)
    {
        if (NameOf(winType, isSuperBingo) is not { } name) return;
        Announce((gameMode == GameMode.NinetyBall ? SF_FOLDER_NINETY_BALL : "") + (youWon ? SF_FOLDER_WON_YOU : SF_FOLDER_WON_SOMEBODY),
            name);
    }

    static string? NameOf(BingoPrizeType prize, bool isSuperBingo) => prize switch
    {
        BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo => isSuperBingo ? "sbingo" : "bingo",
        BingoPrizeType.Pattern => "pattern",
        BingoPrizeType.Vertical => "vertical",
        BingoPrizeType.Horizontal => "horizontal",
        BingoPrizeType.DiagonalLR or BingoPrizeType.DiagonalRL or BingoPrizeType.DiagonalX => "diagonal",
        BingoPrizeType.NinetyBall1Line => "oneline",
        BingoPrizeType.NinetyBall2Line => "twoline",
        BingoPrizeType.NinetyBall3Line => "fullhouse",
        _ => null,
    };

    void Announce(string from, string name)
        => Play(from, name, clip => Say(_soundManager.PlayGroupSound(AudioGroup.Announcement, clip)));

    /// <summary>The announcer has one voice: he breaks off for what is new.</summary>
    SoundClip? Say(SoundClip? words)
    {
        if (words == null) return null;
        if (_said is { Playing: true } former) former.SetVolumeTo(0, BREAK_OFF, killOnComplete: true);
        return _said = words;
    }

    // ---- effects

    public void PlayGameSound(string soundName, float volume = 1, int loops = 1, int maxSimultaneousInstances = int.MaxValue,
        float pitch = 1) =>
        PlayEffect(SF_FOLDER_GAME_SOUND, soundName, volume, loops, maxSimultaneousInstances, pitch: pitch);

    public void PlayWinAnimationSound(string soundName, float volume, int loops, int maxSimultaneousInstances,
        Action<SoundClip?>? callback = null)
    {
        if (Env.GetBoolean("ENABLE_WINLINE_SOUNDS"))
            PlayEffect(SF_FOLDER_WIN_ANIMATION, soundName, volume, loops, maxSimultaneousInstances, callback);
    }

    public void PlayMissedPrizeSound(string soundName, float volume = 1) => PlayEffect(SF_FOLDER_MISSED_PRIZE, soundName, volume);

    public void PlayBallRollingSound(Action<SoundClip?>? callback = null) => PlayEffect(SF_FOLDER_GAME_SOUND, "rolling_ball",
        BALL_ROLLING_VOL, BALL_ROLLING_LOOPS, callback: callback);

    /// <summary>For the wheel of fortune.</summary>
    public void PlayWofSound(string soundName, float volume = 1, int loops = 1, int maxSimultaneousInstances = int.MaxValue,
        Action<SoundClip?>? callback = null, float pitch = 1)
    {
        if (soundName == "") return;
        Play(SF_FOLDER_WOF, soundName,
            clip => _soundManager.PlayGroupSound(AudioGroup.SfxWof, clip, volume, loops, maxSimultaneousInstances, null, pitch,
                maxSimultaneousInstances), callback);
    }

    void PlayEffect(string from, string name, float volume = 1, int loops = 1, int maxSimultaneousInstances = int.MaxValue,
        Action<SoundClip?>? callback = null, float pitch = 1) =>
        Play(from, name,
            clip => _soundManager.PlayGroupSound(AudioGroup.SfxBingo, clip, volume, loops, maxSimultaneousInstances, pitch: pitch),
            callback);

    /// <param name="callback">Gets what plays, or null when there is too much to hear already; it isn't called for a sound that is
    /// missing.</param>
    void Play(string from, string name, Func<AudioClip, SoundClip?> play, Action<SoundClip?>? callback = null)
    {
        BundleName = from;
        var key = from + "/" + name;
        if (_sounds.TryGetValue(key, out var kept)) Start(kept);
        else
            LoadAsset<AudioClip>((clip, _) =>
            {
                Start(clip);
                _sounds[key] = clip;
            }, name);

        void Start(AudioClip? clip)
        {
            if (clip == null) return;
            var playing = play(clip);
            callback?.Invoke(playing);
        }
    }

    // ---- loading

    /// <summary>What every round needs at once.</summary>
    public override async Task Preload()
    {
        await base.Preload();
        string[] folders = [SF_FOLDER_BALLS, SF_FOLDER_BALLS_SHORT, SF_FOLDER_GAME_SOUND, SF_FOLDER_WON_SOMEBODY];
        foreach (var name in folders) await PreloadDependencies(name);
        foreach (var name in folders) await PreloadBundle<AudioClip>(name);
    }
}
