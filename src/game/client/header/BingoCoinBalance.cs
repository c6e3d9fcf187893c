using System.Collections;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.SoundEngine;

namespace Orb.Bingo.Client.content.header;

/// <summary>Shows a balance. After a win it celebrates, counts up and settles on what the player really has.</summary>
public class BingoCoinBalance : Component
{
    public const string ANIM_PERSONAL_PANEL_WIN_LINES = "WinLine", ANIM_PERSONAL_PANEL_WIN_PATTERN = "WinPattern",
        ANIM_PERSONAL_PANEL_WIN_BINGO = "WinBingo";
    const string Clips = "personalpanel_coin_win_";

    public Label txtCoins = null!;

    /// <summary>Has the three triggers, and the clips whose lengths count.</summary>
    public Animator? coinsAnimator;
    public float valueIncreaseTime = 2, valueIncreaseDelay = 1, valueIncreaseBingoTime = 4.5f;

    /// <summary>Seconds in which the label follows when coins come in without a celebration; 0 at once.</summary>
    public float followTime;

    /// <summary>Seconds before it follows, in which the coins fly there.</summary>
    public float followDelay;

    /// <summary>Jumps for joy when it follows.</summary>
    public Node? coin;

    long lastBalance = -1, countingAdjustment;
    double shown;
    bool animationRunning;

    [Inject] readonly ICurrentUserCoinsManager coinsManager = null!;
    [Inject] readonly Lazy<ScreenGameBase> screenGame = null!;
    [Inject] readonly ISoundManager soundManager = null!;

    public bool ForceRemoveCents { get; set; }
    public bool IsPlayingAnimation => animationRunning;

    public void SetCoins(long value)
    {
        var follows = followTime > 0 && ActiveAndEnabled && lastBalance >= 0 && value > lastBalance;
        lastBalance = value;
        // Several amounts that come together are one.
        var heard = Tween.Kill(this) > 0;
        if (!follows)
        {
            // It may have been in the middle of a jump.
            coin?.Scale = new(1);
            Write(value);
            return;
        }
        Tween.To(() => shown, v => Write(v), value, followTime).Ease(Ease.OutCubic).Delay(followDelay).RealTime().On(this).OnStart(() =>
        {
            if (!heard) Orb.Game.Kit.Cue.Give("xpwon");
        });
        if (coin != null)
            Tween.To(() => 0f, t => coin.Scale = new(1 + .3f * MathF.Abs(MathF.Sin(t * MathF.PI * 3)) * (1 - t)), 1f, followTime)
                .Delay(followDelay).RealTime().On(this);
    }

    void Write(double value, bool? withoutCents = null)
    {
        shown = value;
        // Below zero nobody has told yet.
        txtCoins.Text = value < 0 ? "" : CoinsExtensions.MoneyToString((long)value, withoutCents ?? ForceRemoveCents ? 0 : 2);
    }

    /// <param name="fromBalance">A balance that the caller knows; below zero none. If it is lower than the shown one, nothing is
    /// counted.</param>
    /// <param name="countTowardsCurrentBalance">The shown balance holds the win already.</param>
    public IEnumerator PlayCoinsAnimation(BingoPrizeType type, long winst, long fromBalance, bool countTowardsCurrentBalance,
        bool? forceRemoveCents = null)
    {
        // It counts up as soon as the balance comes.
        if (followTime > 0) yield break;
        var counts = fromBalance < 0 || fromBalance >= lastBalance;
        yield return Env.StartCoroutine(StartCoinsAnimation(type, winst, countTowardsCurrentBalance, forceRemoveCents, counts));
    }

    IEnumerator StartCoinsAnimation(BingoPrizeType type, long winst, bool countTowardsCurrentBalance, bool? withoutCents, bool counts)
    {
        animationRunning = true;
        Tween.Kill(this);
        countingAdjustment = countTowardsCurrentBalance ? -winst : 0;
        var (trigger, clip, seconds) = type switch
        {
            BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo => (ANIM_PERSONAL_PANEL_WIN_BINGO, "bingo", valueIncreaseBingoTime),
            BingoPrizeType.Pattern => (ANIM_PERSONAL_PANEL_WIN_PATTERN, "pattern", valueIncreaseTime),
            _ => (ANIM_PERSONAL_PANEL_WIN_LINES, "line", valueIncreaseTime),
        };
        coinsAnimator?.Trigger(trigger);
        var (from, to) = (lastBalance, lastBalance + winst);
        if (counts) Env.StartCoroutine(IncreaseValue(from, to, seconds, withoutCents));
        else OrbLog.LogWarning(OrbLogType.Ui, "Coin Balance animation is skipping count up");
        lastBalance = to;
        yield return Wait.Seconds(coinsAnimator?.ClipLength(Clips + clip) ?? 0);
        soundManager.StopGroup(AudioGroup.SfxBingo);
        CheckUpdateCoins(withoutCents);
        animationRunning = false;
    }

    /// <summary>May go on after the celebration has ended.</summary>
    IEnumerator IncreaseValue(long from, long to, float seconds, bool? withoutCents)
    {
        yield return Wait.EndOfFrame;
        Write(from + countingAdjustment, withoutCents);
        yield return Wait.Seconds(valueIncreaseDelay);
        for (var t = 0f; t < 1; t += Clock.Delta / seconds)
        {
            if (Destroyed) yield break;
            Write(from + countingAdjustment + t * (double)(to - from), withoutCents);
            yield return null;
        }
        Write(to + countingAdjustment, withoutCents);
    }

    void CheckUpdateCoins(bool? withoutCents)
    {
        if (Destroyed || screenGame.Value.IsWinAnimationCurrentlyPlaying) return;
        lastBalance = coinsManager.GetCoins();
        Write(lastBalance, withoutCents);
    }
}
