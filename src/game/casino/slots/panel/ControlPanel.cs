using Orb.Common.Util;
using Orb.Bingo.Coins;
using Orb.Common.Client.data.list;
using Orb.Common.SoundEngine;
using ICurrentUserManager = Orb.Common.CurrentUser.ICurrentUserManager;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The bar below the reels: bet, lines, spin. It remembers what the player chose, for every machine.</summary>
public class ControlPanel : SimplePresenter<ControlPanelView>, ItemListener
{
    const long DefaultBet = 500_000;
    const int betMinIndex = 0;

    readonly Slots game;
    readonly ISoundManager soundManager;
    readonly CasinoUserConfig userConfig;
    readonly CasinoConfig config;
    long[] bets = [];
    int betIndex, betMaxIndex, lines, linesMin, linesMax;
    bool betLocked, betDoubled, useLines;

    public ControlPanel(Slots game, ISlotsFactory factory, ICurrentUserManager user, ISoundManager soundManager,
        CasinoUserConfig userConfig, CasinoConfig config) : base(factory)
    {
        this.game = game;
        this.soundManager = soundManager;
        this.userConfig = userConfig;
        this.config = config;
        view!.Wire(this);
        user.AddListener(this);
    }

    protected override ControlPanelView CreateView(params object?[] parameters) => ((ISlotsFactory)parameters[0]!).CreateHud(null);

    bool MayDouble => config.IsSlotsDoubleMaxBetEnabled(game.getSubType());

    // ---- bets

    public void SetBets(long[] table)
    {
        bets = table;
        Array.Sort(bets);
    }

    public int GetMaxAllowedBetIndex() => Math.Max(0, bets.Length - 1);
    public long HighestBet => bets.Length == 0 ? DefaultBet : bets[^1];

    /// <summary>For one line where lines are chosen, else for a spin.</summary>
    public long GetBet()
    {
        if (bets.Length == 0) return DefaultBet;
        if (betDoubled && !MayDouble) betDoubled = false;
        return bets[betIndex] * (betDoubled ? 2 : 1);
    }

    /// <summary>The place of a stake in the table; 0 when it isn't there.</summary>
    public int GetBetIndex(long bet)
    {
        if (betDoubled) bet /= 2;
        if (useLines) bet = lines == 0 ? -1 : bet / lines;
        return Math.Max(0, Array.IndexOf(bets, bet));
    }

    /// <summary>Takes up what the player chose last.</summary>
    public void UpdateBets()
    {
        betMaxIndex = GetMaxAllowedBetIndex();
        var stored = userConfig.CurrentBet.Value;
        if (userConfig.HasCurrentBet && Math.Abs(stored) <= betMaxIndex)
            (betIndex, betDoubled) = (Math.Abs(stored), stored < 0 && MayDouble);
        else if (config.HasNewUserDefaultBet) betIndex = GetBetIndex(config.NewUserDefaultBet * 10_000L);
        betIndex = Math.Clamp(betIndex, betMinIndex, betMaxIndex);
        ApplyBet();
        (linesMin, linesMax) = (SlotsSettings.Instance.getLinesMin(), SlotsSettings.Instance.getLinesMax());
        lines = userConfig.HasCurrentLines ? userConfig.CurrentLines.Value : linesMin;
        ApplyLines();
    }

    public void Forget() => (betIndex, betDoubled) = (betMinIndex, false);

    void ApplyBet()
    {
        if (bets.Length > 0) userConfig.CurrentBet.Value = betDoubled ? -betIndex : betIndex;
        view!.SetBet(CoinsExtensions.MoneyToString(GetBet()));
        view.SetEnabledDecBet(!betLocked);
        view.SetEnabledIncBet(!betLocked);
        view.SetEnabledMaxBetButton(!betLocked);
        view.SetEnabledDecLines(!betLocked);
        view.SetEnabledIncLines(!betLocked);
        UpdateTotal();
        game.BetChanged();
    }

    void Change(int index, bool doubled, bool up)
    {
        (betIndex, betDoubled) = (index, doubled);
        soundManager.Play(up ? CasinoConfig.SFX_CHANGE_BET_INCREASE : CasinoConfig.SFX_CHANGE_BET_DECREASE);
        ApplyBet();
    }

    /// <summary>Below the lowest bet comes the highest.</summary>
    public void BetDec()
    {
        if (betLocked) return;
        if (betDoubled) Change(betIndex, false, false);
        else if (betIndex > betMinIndex) Change(betIndex - 1, false, false);
        else Change(betMaxIndex, MayDouble, true);
    }

    public void BetInc()
    {
        if (betLocked) return;
        if (betIndex < betMaxIndex) Change(betIndex + 1, betDoubled, true);
        else if (!betDoubled && MayDouble) Change(betIndex, true, true);
        else Change(betMinIndex, false, false);
    }

    public void OnMaxBet()
    {
        if (betLocked) return;
        (betIndex, betDoubled) = (betMaxIndex, MayDouble);
        if (useLines)
        {
            lines = linesMax;
            ApplyLines();
        }
        ApplyBet();
    }

    /// <summary>Shows the stake of the running move, which can't be changed.</summary>
    public void LockBet(long bet)
    {
        OrbLog.Log(LogType.Casino, LogLevel.Debug, "lock bet");
        betLocked = true;
        betIndex = Math.Min(GetBetIndex(bet), betMaxIndex);
        ApplyBet();
    }

    public void UnlockBet() => Unlock("unlock bet");
    public void ShowBet() => Unlock("show bet");

    void Unlock(string why)
    {
        OrbLog.Log(LogType.Casino, LogLevel.Debug, why);
        betLocked = false;
        ApplyBet();
    }

    // ---- lines

    public int GetLines() => lines;

    public void SetUseLines(bool on)
    {
        useLines = on;
        view!.SetUseLines(on);
        UpdateTotal();
    }

    void ApplyLines()
    {
        lines = Math.Clamp(lines, linesMin, linesMax);
        if (linesMax > 0) userConfig.CurrentLines.Value = lines;
        view!.SetLines($"{lines}");
        UpdateTotal();
    }

    void UpdateTotal()
    {
        if (useLines) view!.SetTotalAmount(CoinsExtensions.MoneyToString(GetBet() * lines));
    }

    public void LinesDec() => ChangeLines(-1);
    public void LineInc() => ChangeLines(1);

    void ChangeLines(int by)
    {
        lines += by;
        ApplyLines();
        view!.ShowCurrentLines(lines);
    }

    // ---- spinning

    public void SetEnabledSpinButton(bool on) => view!.SetEnabledSpinButton(on);

    public void OnSpinRegular()
    {
        view!.CleanWinLines();
        game.SpinButtonPressed();
    }

    public void StartAutoMode()
    {
        view!.CleanWinLines();
        view.StartAutoMode();
        game.SetAutoMove(true);
    }

    public void StopAutoMode()
    {
        view!.StopAutoMode();
        game.SetAutoMove(false);
    }

    // ---- the player's record has changed

    public void itemChanged(Orb.Common.Client.data.list.Item? item) => UpdateBets();
}
