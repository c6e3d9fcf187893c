using Orb.Bingo.Coins;
using Orb.Bingo.Shop;

namespace Orb.Bingo.Casino;

// Bets and what the top bar shows of the player's coins.
public abstract partial class CasinoGame
{
    const string ZERO_STRING = "- -";

    long[] _betTable = [];
    int betIndex;
    bool doubleMaxBet, _autoPlayOn;
    protected bool isLocked;
    protected long balance;
    protected long lastWin;

    // ---- bets

    public long Bet => _betTable.Length == 0 ? 0 : _betTable[betIndex] * (doubleMaxBet ? 2 : 1);
    protected string BetText => CoinsExtensions.MoneyToString(Bet, 2, optionalCents: true);
    bool MayDouble => CasinoGameConfig.EnableDoubleMaxBetCasinoGame;

    public long[] BetTable
    {
        get => _betTable;
        set
        {
            _betTable = value;
            betIndex = Math.Clamp(betIndex, 0, Math.Max(0, value.Length - 1));
            View!.UpdateBet(BetText);
        }
    }

    public void AddBet()
    {
        AutoPlayOn = false;
        if (_betTable.Length == 0) return;
        if (MayDouble && !doubleMaxBet && betIndex == _betTable.Length - 1) MaxBet();
        else
        {
            doubleMaxBet = false;
            betIndex = (betIndex + 1) % _betTable.Length;
        }
        PlaySound(CasinoConfig.SFX_CHANGE_BET_INCREASE);
        UpdateBet();
    }

    public void ReduceBet()
    {
        AutoPlayOn = false;
        if (_betTable.Length == 0) return;
        if (doubleMaxBet) doubleMaxBet = false;
        else if (betIndex > 0) betIndex--;
        else MaxBet();
        PlaySound(CasinoConfig.SFX_CHANGE_BET_DECREASE);
        UpdateBet();
    }

    public void MaxBet()
    {
        AutoPlayOn = false;
        if (_betTable.Length == 0) return;
        (betIndex, doubleMaxBet) = (_betTable.Length - 1, MayDouble);
        UpdateBet();
    }

    /// <summary>Chooses a bet of the table; one that isn't in it changes nothing.</summary>
    public void SetBet(long bet)
    {
        ShowBet(bet);
        UpdateBet();
    }

    /// <summary>Takes up the stake of an open game. What the player has chosen for other games stays as it is.</summary>
    protected void ShowBet(long bet)
    {
        var index = Array.IndexOf(_betTable, bet);
        if (index >= 0) (betIndex, doubleMaxBet) = (index, false);
        else if (MayDouble && _betTable is [.., var top] && top * 2 == bet) (betIndex, doubleMaxBet) = (_betTable.Length - 1, true);
        View!.UpdateBet(BetText);
        BetUpdated();
    }

    public void ResetBet() => UpdateBet();

    void UpdateBet()
    {
        services.UserConfig.CurrentBet.Value = doubleMaxBet ? -betIndex : betIndex;
        View!.UpdateBet(BetText);
        BetUpdated();
    }

    // ---- auto-play

    public bool AutoPlayOn
    {
        get => _autoPlayOn;
        set
        {
            _autoPlayOn = value;
            View?.SetAutoplayState(value);
        }
    }

    // ---- the balance on the screen, which follows the round and not the server

    /// <summary>
    /// The player's coins have changed. Nothing of it shows while the balance is locked, and no win before its round has ended.
    /// </summary>
    public virtual void UpdatePlayerStats()
    {
        var coins = services.Coins.GetCoins();
        if (isLocked || coins == balance && gameInProgress) return;
        balance = coins;
        if (!showing) return;
        if (gameInProgress) balance -= Winnings;
        View!.AnimateBalance(balance);
    }

    public void UpdateBalance(long coins) => View!.UpdateBalance(balance = coins);

    public void LockBalance() => isLocked = true;

    public virtual void UnlockBalance(bool updateLastWin)
    {
        isLocked = false;
        if (Winnings >= 1 && updateLastWin) lastWin = Winnings;
        View!.UpdateLastWin(lastWin == 0 ? ZERO_STRING : CoinsExtensions.MoneyToString(lastWin));
    }

    /// <summary>Otherwise the shop opens.</summary>
    public bool HasEnoughMoney(long stake)
    {
        balance = services.Coins.GetCoins();
        if (balance >= stake) return true;
        AutoPlayOn = false;
        services.Shop.ShowShopOutOfMoney(null, null);
        return false;
    }

    public void OpenWallet()
    {
        UnlockBalance(false);
        services.Shop.ShowShop(ShopTab.Coins);
    }
}
