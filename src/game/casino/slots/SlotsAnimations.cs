using Orb.Common.SoundEngine;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino.Slots;

/// <summary>How the machine on the screen moves and sounds. There is one at a time, and all its parts come here.</summary>
public static partial class SlotsAnimations
{
    public const double SpinAnimationDurationWindUp = .2, SpinAnimationDurationWindDown = .2, SpinAnimationDurationFinalWindUp = .2,
        SpinAnimationDurationFinalWindDown = .4, SpinAnimationDurationWindTotal = 1;

    /// <summary>By how many symbols a reel turns farther than the one before it.</summary>
    static readonly int[] relativeSpinLength = [13, 4, 5, 4, 3];
    static readonly WinLinesController winLinesController = new();
    static readonly List<MotionBlur> blur = [];
    static Tween?[] blurTweens = [];
    static AbstractSlotMachine? slotMachine;
    static int curSlotID;
    static bool freespin;
    static float _speed, _maxBlur = 7, _spinAnimationDuration = 2, _spinAnimationDurationBaseMultiplier = .5f,
        _spinAnimationDurationAnticipationAddition = 2;

    /// <summary>Where a reel's strip stands, and whether it runs so fast that its symbols can't be made out.</summary>
    public sealed class ReelHelper
    {
        public bool blur;
        public float position;
    }

    /// <summary>How far the symbols of one reel are smeared, in units.</summary>
    public sealed class MotionBlur
    {
        public float Size;
    }

    public static ISoundManager SoundManager { get; private set; } = null!;
    public static int CurSlotID => curSlotID;
    public static bool InFreeMode => slotMachine is { FreeMode: true };
    public static int getRelativeSpinLength(int reel) => relativeSpinLength[reel];
    public static int getAnticipationLength() => 24;

    // ---- blur

    public static void SetBlurFrames(IEnumerable<MotionBlur> materials)
    {
        blur.Clear();
        blur.AddRange(materials);
        blurTweens = new Tween?[blur.Count];
    }

    public static void SetData(float spinDuration, int basePercentage, float anticipationAddition, float speed, float maxBlur)
    {
        _spinAnimationDuration = spinDuration;
        _spinAnimationDurationBaseMultiplier = basePercentage / 100f;
        _spinAnimationDurationAnticipationAddition = anticipationAddition;
        _speed = speed;
        _maxBlur = maxBlur;
    }

    public static void StartBlur(int reel, double duration)
    {
        if (blur.Count > 0) blurTweens[reel] = BlurTo(reel, _maxBlur, duration, Ease.InOutSine);
    }

    public static void StopBlur(int reel, double duration)
    {
        if (blur.Count == 0) return;
        blurTweens[reel]?.Kill();
        BlurTo(reel, 0, duration, Ease.OutSine);
    }

    static Tween BlurTo(int reel, float size, double duration, Ease ease)
    {
        var material = blur[reel];
        return Tween.To(() => material.Size, v => material.Size = v, size, duration).Ease(ease);
    }

    // ---- reels

    public static Sequence spinReel(ReelHelper reel, int index, int count, float start, float stop, int symbolSize, Action completed)
    {
        if (index == 0) StartSound();
        StartBlur(index, .4);
        var spin = WindUp(reel, start, symbolSize).Append(Move(reel, stop - symbolSize, Linear(index, count), Ease.Linear).OnComplete(() =>
        {
            reel.blur = false;
            StopBlur(index, .4);
        }));
        return Land(spin, reel, stop, symbolSize, () => reelsoundStop(index, false), completed);
    }

    /// <summary>It turns longer, since the reels before it may win something with its help.</summary>
    public static Sequence anticipationSpinReel(ReelHelper reel, int index, int count, int anticipationIndex, float start, float stop,
        int symbolSize, Action completed)
    {
        StartBlur(index, .4);
        var seconds = Linear(index, count) + _spinAnimationDurationAnticipationAddition * (anticipationIndex + 1);
        var spin = WindUp(reel, start, symbolSize)
            .Append(Move(reel, stop - symbolSize, seconds, Ease.Linear).OnStart(() => anticipationSpinReelActivate(reel))
                .OnComplete(() => reel.blur = false));
        return Land(spin, reel, stop, symbolSize, () =>
        {
            reelsoundStop(index, false);
            StopBlur(index, .4);
        }, completed);
    }

    /// <summary>Seconds at full speed: the reels stop one after the other.</summary>
    static double Linear(int index, int count)
    {
        var common = _spinAnimationDuration * _spinAnimationDurationBaseMultiplier;
        return common + (_spinAnimationDuration - common) / count * (index + 1) - SpinAnimationDurationWindTotal;
    }

    static Tween Move(ReelHelper reel, float to, double seconds, Ease ease)
        => Tween.To(() => reel.position, v => reel.position = v, to, seconds).Ease(ease);

    static Sequence WindUp(ReelHelper reel, float start, int symbolSize) => new Sequence()
        .Append(Move(reel, start - .2f * symbolSize, SpinAnimationDurationWindUp, Ease.OutSine))
        .Append(Move(reel, start + symbolSize, SpinAnimationDurationWindDown, Ease.InSine).OnComplete(() => reel.blur = true));

    static Sequence Land(Sequence spin, ReelHelper reel, float stop, int symbolSize, Action stopped, Action completed) => spin
        .Append(Move(reel, stop + .2f * symbolSize, SpinAnimationDurationFinalWindUp, Ease.Default).Ease(t => easeOut(t, 1))
            .OnComplete(stopped))
        .Append(Move(reel, stop, SpinAnimationDurationFinalWindDown, Ease.OutSine)).OnComplete(completed);

    public static double easeOut(double time, double duration, double overshoot = 0, double period = 0)
        => 1 - (1 - time / duration) * (1 - time / duration);

    static void anticipationSpinReelActivate(ReelHelper reel)
    {
        reel.blur = false;
        var delay = 2650 / _speed;
        if (Clip($"sfx_slot{curSlotID}_anticipation") is { } clip)
            TweenMax.delayedCallSound(delay, () =>
            {
                // The last one was faded out.
                SoundManager.SetGroupVolume(AudioGroup.SfxSlotAnticipation, 1);
                SoundManager.PlayGroupSound(AudioGroup.SfxSlotAnticipation, clip, .5f, 1, 1);
            });
        TweenMax.delayedCallSound(delay, () => SoundManager.SetGroupVolumeTo(AudioGroup.MusicSlotMain, .2f, 1));
    }

    /// <summary>The player doesn't want to wait: the reel stops soon, where it would have stopped.</summary>
    public static Sequence forceStop(ReelHelper reel, int index, float stop, int symbolSize, Action completed, Sequence running)
    {
        var left = running.Remaining;
        if (left <= .4)
        {
            StopBlur(index, .2);
            return running;
        }
        running.Kill();
        var late = left > .6;
        if (late) reel.position = MathF.Truncate(stop - 4 * symbolSize);
        var end = new Sequence().Append(Move(reel, stop + .2f * symbolSize, .2, Ease.Linear).OnStart(() => reel.blur = false).OnComplete(()
            =>
        {
            reelsoundStop(index, true);
            if (!late) StopBlur(index, .4);
        })).Append(Move(reel, stop, .2, Ease.OutSine)).OnComplete(completed);
        if (late) Tween.Kill(TweenMax.DelayCallTargetId);
        StopBlur(index, .1);
        return end;
    }

    /// <summary>A reel goes on to the symbol that was picked.</summary>
    public static Sequence spinToBonus(ReelHelper reel, float start, float stop, int symbolSize, Action completed)
    {
        SoundManager.SetGroupVolumeTo(AudioGroup.MusicSlotMain, curSlotID == 1 ? 0 : .2f, 4);
        if (curSlotID == 1) Play(AudioGroup.SfxSlotBonus, "sfx_jungle_coin_picker_enter", .6f, 1, 1);
        return new Sequence()
            .Append(Move(reel, start < stop ? stop - symbolSize : stop + symbolSize, (MathF.Abs(stop - start) - symbolSize) / _speed,
                Ease.InSine).Delay(CommonSettings.Of(CommonSettings.bonusPickSpinreels, curSlotID).delay))
            .Append(Move(reel, stop, symbolSize / _speed, Ease.OutSine)).OnComplete(completed);
    }

    // ---- phases

    static void Then(double delay, Action? completed)
    {
        if (completed != null) TweenMax.delayedCall(delay, completed);
    }

    public static void freespinsEnter(Action? completed)
    {
        freespin = true;
        slotMachine!.FreeSpin!.ModeFreespinsEnter();
        Then(CommonSettings.Of(CommonSettings.freeSpinsDelay, curSlotID).enter, completed);
    }

    public static void freespinsExit(Action? completed)
    {
        freespin = false;
        slotMachine!.FreeSpin!.ModeFreespinsExit();
        Then(CommonSettings.Of(CommonSettings.freeSpinsDelay, curSlotID).exit, completed);
    }

    static BonusPickDelay BonusDelay => CommonSettings.Of(CommonSettings.bonusPickDelay, curSlotID);

    public static void bonuspickerEnter(Action? completed, int pickerType = 1)
    {
        slotMachine!.BonusGame!.ModeBonuspickerEnter();
        Then(BonusDelay.enter, completed);
    }

    public static void bonuspickerResult(int index, Action? completed, int pickerType = 1)
    {
        slotMachine!.BonusGame!.ModeBonuspickerResult(index);
        Then(BonusDelay.result, completed);
    }

    public static void bonuspickerExit(Action? completed, int pickerType = 1)
    {
        slotMachine!.BonusGame!.ModeBonuspickerExit();
        Then(BonusDelay.exit, completed);
    }

    // ---- lines

    public static Tween winlineShow(int line, string amount, Action? completed)
    {
        SoundManager.PlayGroupSound(AudioGroup.SfxSlotSymbol, CasinoConfig.SF_SPIN_SYMBOL, .4f, 1, 5);
        return winLinesController.ShowWinLine(line, amount, completed, 0);
    }

    public static Tween winlineShow(int line, Action? completed, int colorIndex)
        => winLinesController.ShowWinLine(line, "", completed, colorIndex);
    public static Tween showAllWinLines(IReadOnlyList<int> lines, string winnings, int winType, Action? completed)
        => winLinesController.ShowWinLines(lines, winnings, winType, completed);
    public static void ForceRemoveAllWinLines() => winLinesController.ForceRemoveAllWinLines();

    public static void reelDarkIn(Graphic overlay) => overlay.FadeTo(1, .2).Ease(Ease.Linear);
    public static void reelDarkOut(Graphic overlay) => overlay.FadeTo(0, .2).Ease(Ease.Linear);
}
