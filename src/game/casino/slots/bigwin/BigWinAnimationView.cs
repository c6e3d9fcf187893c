using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Counts a large win up, through all smaller kinds to its own one. A tap shows its end.</summary>
public sealed partial class BigWinAnimationView : RectTransformPanel
{
    public const string ANIM_BIGWIN = "BigWin";
    const double PauseBeforeEnd = .1;
    static readonly string[] animTriggers = ["bigwin", "superwin", "megawin"];

    public bool cycleThrough = true, startAnimAfterFade;
    public Caption? winText;
    public Button skipBtn = null!;
    public CanvasGroup fadeCanvasGroup = null!;
    public float bigWinAnimationDuration = 5, superWinAnimationDuration = 5, megaWinAnimationDuration = 5, durationFadeIn = 1,
        durationFadeOut = 1, fadeOutDelay = 1, startAudioDelay = .5f;
    public Ease fadeInEase = Ease.Linear, fadeOutEase = Ease.Linear, bigWinTextEase = Ease.Linear, superWinTextEase = Ease.Linear,
        megaWinTextEase = Ease.Linear;
    public AudioClip? startAudio, loopAudio, endAudio, ambientAudio;

    Animator anim = null!;
    Ease[] textTypeEases = [];
    int animationType;
    Action? completionCallback;
    bool isCompleted, _isFadingOut;
    Sequence? timeline;
    Tween? startTween, _fadeOutTween;
    long winAnim, winnings;

    public void Init()
    {
        Node.Active = false;
        anim = Get<Animator>()!;
        fadeCanvasGroup = Node.GetOrAdd<CanvasGroup>();
        textTypeEases = [bigWinTextEase, superWinTextEase, megaWinTextEase];
        skipBtn.Clicked += Skip;
    }

    public float GetAnimationDuration(int tier)
        => tier switch { 0 => bigWinAnimationDuration, 1 => superWinAnimationDuration, _ => megaWinAnimationDuration };

    public void PlayAnimation(int tier, long amount, Action completed)
    {
        animationType = tier;
        winnings = amount;
        completionCallback = completed;
        winAnim = 0;
        isCompleted = false;
        fadeCanvasGroup.Alpha = 0;
        Node.Active = true;
        Show(0);
        startTween = TweenMax.delayedCall(startAudioDelay, () => PlayAudio(false)).On(Node);
        var first = cycleThrough ? 0 : tier;
        var share = cycleThrough ? amount / (tier + 1) : amount;
        var fade = FadeIn().Tag(ANIM_BIGWIN);
        timeline = new Sequence().Tag(ANIM_BIGWIN).On(Node);
        if (startAnimAfterFade) timeline.Append(fade).Call(() => Begin(first));
        else timeline.Call(() => Begin(first));
        for (var i = first + 1; i <= tier; i++)
        {
            var next = i;
            timeline.Wait(GetAnimationDuration(i - 1)).Call(() => Begin(next));
        }
        timeline.Wait(GetAnimationDuration(tier)).OnComplete(() => End(false));

        void Begin(int i)
        {
            anim.Trigger(animTriggers[i]);
            Count(i, cycleThrough ? share * (i + 1) : amount);
        }
    }

    Tween FadeIn() => fadeCanvasGroup.FadeTo(1, durationFadeIn).Ease(fadeInEase);

    void Count(int tier, long to) =>
        Tween.To(() => winAnim, Show, to, GetAnimationDuration(tier)).Ease(textTypeEases[tier]).Tag(ANIM_BIGWIN).On(Node);

    void Show(long amount)
    {
        winAnim = amount;
        if (winText != null) winText.Text = CoinsExtensions.MoneyToString(amount);
    }

    public void Skip()
    {
        if (!isCompleted)
        {
            isCompleted = true;
            Tween.Kill(ANIM_BIGWIN);
            anim.Trigger(animTriggers[animationType]);
            TweenMax.delayedCall(PauseBeforeEnd, () =>
            {
                if (Destroyed) return;
                anim.Play(animTriggers[animationType], 1);
                fadeCanvasGroup.Alpha = 1;
                End(true);
            });
        }
        else if (_fadeOutTween is { Alive: true } && !_isFadingOut)
        {
            _fadeOutTween.Kill();
            FadeOut(0);
        }
    }

    void End(bool skipped)
    {
        isCompleted = true;
        PlayAudio(true);
        Tween.Kill(ANIM_BIGWIN);
        FadeOut(skipped ? 0 : fadeOutDelay);
        Show(winnings);
    }

    void FadeOut(double delay) => _fadeOutTween = fadeCanvasGroup.FadeTo(0, durationFadeOut).Ease(fadeOutEase).Tag(ANIM_BIGWIN).Delay(delay)
        .OnStart(() => _isFadingOut = true).OnComplete(() =>
        {
            (_isFadingOut, _fadeOutTween) = (false, null);
            var then = completionCallback;
            completionCallback = null;
            Node.Active = false;
            then?.Invoke();
        });

    // ---- music

    static void PlayAudioIn(AudioGroup group, AudioClip? clip, float volume, int loops)
    {
        if (clip != null) SlotsAnimations.SoundManager.PlayGroupSound(group, clip, volume, loops, 1);
    }

    void PlayAudio(bool ending)
    {
        var sounds = SlotsAnimations.SoundManager;
        var music = SlotsAnimations.InFreeMode ? AudioGroup.MusicSlotMainFreeSpins : AudioGroup.MusicSlotMain;
        if (ending)
        {
            startTween?.Kill();
            startTween = null;
            sounds.StopGroup(AudioGroup.SfxSlotBigWin);
            PlayAudioIn(AudioGroup.MusicSlotBigWinEnding, endAudio, .7f, 1);
            SlotsAnimations.Fade(AudioGroup.MusicSlotBigWinStarting, 0, .2f, stop: true);
            SlotsAnimations.Fade(AudioGroup.MusicSlotBigWin, 0, 2);
            SlotsAnimations.Fade(music, 1, .4f, 4);
            return;
        }
        sounds.StopGroup(AudioGroup.MusicSlotBigWinStarting);
        SlotsAnimations.Fade(music, 0, .4f);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBigWin, 1, .5f);
        SlotsAnimations.Fade(AudioGroup.MusicSlotBigWinStarting, 1, 1);
        if (startAudio == null) PlayAudioIn(AudioGroup.MusicSlotBigWinStarting, loopAudio, 1, 999);
        else
        {
            PlayAudioIn(AudioGroup.MusicSlotBigWinStarting, startAudio, 1, 1);
            startTween = TweenMax.delayedCall(startAudio.Length, () => PlayAudioIn(AudioGroup.MusicSlotBigWinStarting, loopAudio, 1, 999))
                .Tag(ANIM_BIGWIN).On(Node);
        }
        if (ambientAudio != null) sounds.PlayGroupSound(AudioGroup.SfxSlotBigWin, "sfx_win_coin_lp", .4f, 999, 1);
    }
}
