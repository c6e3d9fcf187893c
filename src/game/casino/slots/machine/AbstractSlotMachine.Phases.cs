using Orb.Bingo.Coins;
using Orb.Common.Util.support;

namespace Orb.Bingo.Casino.Slots;

// What follows once the reels have stopped: wins, the bonus game, free spins.
public abstract partial class AbstractSlotMachine
{
    const double PatienceForPick = 30, PatienceForPickInAutoMode = 10;

    protected string Money(long amount) => CoinsExtensions.MoneyToString(amount, _slotsConfig.WinningsMaxDecimalCount, true);

    // ---- wins

    int WinPercentage => unchecked((int)(currentMove!.winnings * 100 / Math.Max(1, currentMove.bet)));

    /// <summary>The larger, the longer it is shown.</summary>
    int WinType
    {
        get
        {
            var (s, percentage) = (SlotsSettings.Instance, WinPercentage);
            return percentage >= s.getBigWinCriterion(SlotID) ? 4 :
                percentage >= s.getHighWinCriterion(SlotID) ? 3 :
                percentage >= s.getMediumWinCriterion(SlotID) ? 2 :
                percentage >= s.getSmallWinCriterion(SlotID) ? 1 : 0;
        }
    }

    protected void showAllWinSymbols()
    {
        debug("showAllWinSymbols");
        tween = null;
        if (destroyed) return;
        var move = currentMove!;
        if (freeMode) freeModeWinnings += move.winnings;
        if (skipWinAnimation)
        {
            if (move.winnings > 0 && WinPercentage < SlotsSettings.Instance.getBigWinCriterion(SlotID)) SetLastWin();
            checkWin();
            return;
        }
        if (move.winLine!.Length == 0)
        {
            checkWin();
            return;
        }
        var phase = Phase(checkWin);
        view!.darkIn();
        foreach (var rows in move.winSymbol!)
            for (var reel = 0; reel < rows!.Length; reel++)
                // A symbol ends its dance when its reel is told to; here it is only waited for.
                if (rows[reel] >= 0 && reelNormal[reel].View!.showAnimation(rows[reel]) is { } dance)
                    phase.Insert(0, Tween.Call(dance.Remaining));
        var type = WinType;
        phase.Insert(0, SlotsAnimations.showAllWinLines([.. move.winLine.Select(l => (int)l)], Money(move.winnings), type, () =>
        {
            if (move.winnings > 0 && type <= 3) SetLastWin();
        }));
    }

    protected void checkWin()
    {
        debug("checkWin", $"{currentMove?.winnings}, {currentMove?.bet}");
        tween = null;
        if (destroyed) return;
        SlotsAnimations.ForceRemoveAllWinLines();
        showBigWin(currentMove!.winnings, () => showWinLine(0));
    }

    protected void showBigWin(long winnings, Action then)
    {
        if (destroyed) return;
        var type = BigWin == null || winnings == 0
            ? -1
            : _slotsConfig.GetSpecialWinType(casinoGame.getSubType(), winnings, controlPanel.HighestBet);
        if (type < 0)
        {
            // Large for its bet, but not large enough to be celebrated.
            if (winnings > 0) SetLastWin();
            then();
            return;
        }
        var skip = skipWinAnimation;
        skipWinAnimation = false;
        BigWin!.PlayAnimation(type, winnings, () =>
        {
            debug("finish big win");
            skipWinAnimation = skip;
            then();
            SetLastWin();
        });
    }

    /// <summary>Each line alone, when there are several and the player has time.</summary>
    protected void showWinLine(int n)
    {
        debug("showWinLine", $"{n}");
        if (destroyed) return;
        casinoGame.View!.AnimateBalance(CurrentUserCoinsManager.GetCoins());
        tween = null;
        var move = currentMove!;
        if (n >= move.winLine!.Length || skipWinAnimation || move.winLine.Length < 2 || automove)
        {
            view!.darkOut();
            setSpecialSymbolsActive(3, ReelCount, checkBonus, -1, true, false, ReelView.ReelAnimationState.FREEZE);
            return;
        }
        var rows = move.winSymbol![n]!;
        for (var reel = 0; reel < rows.Length; reel++)
            if (rows[reel] >= 0)
                reelNormal[reel].View!.showWinSymbol(rows[reel]);
        tween = SlotsAnimations.winlineShow(move.winLine[n], Money(move.winLineWinnings![n]), () =>
        {
            if (destroyed) return;
            for (var reel = 0; reel < rows.Length; reel++)
                if (rows[reel] >= 0)
                    reelNormal[reel].View!.hideWinSymbol(rows[reel]);
            tween = null;
            showWinLine(n + 1);
        });
    }

    // ---- bonus

    protected virtual void checkBonus()
    {
        debug("checkBonus", $"{currentMove?.bonus}");
        if (destroyed) return;
        if (!currentMove!.bonus)
        {
            checkFreeMode();
            return;
        }
        skipReelAnimation = false;
        Array.Clear(reelStopped);
        showBonus();
        if (EnableLockSpecialSymbols) LockAllSymbolsWithIndex(lockBonusSymbolIndex);
    }

    protected void showBonus()
    {
        debug("showBonus");
        if (destroyed) return;
        LockBets();
        setEnabledSpinButton(false);
        BonusGame!.View!.setBonusMode(true);
        if (AutoMoveBonusGame)
            bonusModeTimer = TweenMax.delayedCall(automove ? PatienceForPickInAutoMode : PatienceForPick,
                () => selectBonus(Random.Shared.Next(getPickerLength())));
    }

    public void selectBonus(int index)
    {
        bonusModeTimer?.Kill();
        casinoGame.AddMsg(new Msg.ByteM(Pick, unchecked((sbyte)index)));
    }

    public virtual void setBonus(SSlotsBonus bonus)
    {
        if (destroyed) return;
        freeModeWinnings += bonus.values![bonus.selected];
        UpdateWinnings(bonus.values[bonus.selected]);
        SetLastWin();
    }

    public virtual void exitBonusMode()
    {
        debug("exitBonusMode");
        if (destroyed) return;
        if (!freeMode) freeModeWinnings = 0;
        controlPanel.UnlockBet();
        setEnabledSpinButton(true);
        checkFreeMode();
    }

    // ---- free spins

    protected virtual void checkFreeMode()
    {
        debug("checkFreeMode");
        if (destroyed) return;
        if (freeMode == currentMove!.freeMode)
        {
            finishMove();
            return;
        }
        if (currentMove.freeMode) LockBets();
        setEnabledSpinButton(false);
        FreeSpin!.View!.setFreeMode(currentMove.freeMode, currentMove.freeSpins);
        if (EnableLockSpecialSymbols) LockAllSymbolsWithIndex(lockFreeSpinSymbolIndex);
    }

    public virtual void setFreeMode(bool on)
    {
        debug("setFreeMode: ", $"{on}");
        if (destroyed) return;
        freeMode = on;
        foreach (var reel in reelNormal) reel.SetFreeMode(on);
        setEnabledSpinButton(true);
        if (on)
        {
            freeModeWinnings = 0;
            finishMove();
            return;
        }
        controlPanel.UnlockBet();
        checkFreeModeWin();
        freeModeWinnings = 0;
    }

    protected virtual void checkFreeModeWin()
    {
        debug("checkFreeModeWin", $"{currentMove?.winnings}, {currentMove?.bet}, {freeMode}");
        tween = null;
        if (!destroyed) showBigWin(freeModeWinnings, finishMove);
    }

    protected virtual void showFreeSpinsRetrigger()
    {
        if (freeMode && currentMove!.freeSpins >= freeSpins) FreeSpin!.View!.setFreeSpins(currentMove.freeSpins);
    }
}
