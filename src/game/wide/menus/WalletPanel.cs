using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Savings;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Common.Client.content.header.profilemenu.wallet;

/// <summary>Parts the player's coins into those for the cards and his savings, and lists the games that he played last.</summary>
public class WalletPanel : IDisposable
{
    const long MIN_PLAY_BALANCE_PARTS = 10;

    readonly ICurrentUserCoinsManager _currentUserCoinsManager;
    readonly ISavingsManager _savingsManager;
    readonly CurrentUserProxy _currentUserProxy;
    readonly CoinsConfig _coinsConfig;
    readonly WalletPanelView _view;

    public WalletPanel(Node panel, ICurrentUserCoinsManager currentUserCoinsManager, ISavingsManager savingsManager,
        CurrentUserProxy currentUserProxy, CoinsConfig coinsConfig)
    {
        _currentUserCoinsManager = currentUserCoinsManager;
        _savingsManager = savingsManager;
        _currentUserProxy = currentUserProxy;
        _coinsConfig = coinsConfig;
        _view = WalletPanelView.Create(panel, this);
        _currentUserProxy.PlayedGameHistorySuccess += ShowPlayedGameHistory;
        _currentUserProxy.PlayedGameHistoryFail += HidePlayedGameHistory;
        _savingsManager.SavingDepositUpdated += OnSavingDepositUpdated;
    }

    public void Dispose()
    {
        _currentUserProxy.PlayedGameHistorySuccess -= ShowPlayedGameHistory;
        _currentUserProxy.PlayedGameHistoryFail -= HidePlayedGameHistory;
        _savingsManager.SavingDepositUpdated -= OnSavingDepositUpdated;
    }

    long Play => Math.Max(0, _currentUserCoinsManager.GetCoins());
    long Total => Play + _savingsManager.SavingBalance;

    /// <summary>So much is always there to play with.</summary>
    long Min => Total / MIN_PLAY_BALANCE_PARTS;

    static int MaxGames => Env.GetInt("WALLET_INGAME_MAX_GAMES", 10);

    public void UpdateHistory()
    {
        ShowBalances(Play);
        _currentUserProxy.GetHistory(_coinsConfig.BankCurrency, Env.GetInt("ATYPE_NORMAL", 0), MaxGames,
            Env.GetInt("WALLET_INGAME_MAX_DAYS", 30));
    }

    // ---- the split

    /// <summary>The server has divided the coins, perhaps otherwise than it was asked to.</summary>
    void OnSavingDepositUpdated(long savings) => ShowBalances(Play);

    public void ShowBalances(long play)
    {
        var (total, min) = (Total, Min);
        if (total < 1)
        {
            _view.SetBalance(0, 0);
            _view.SetUsable(false);
            return;
        }
        _view.SetSlider((float)(1 - (double)(total - play) / (total - min)));
        _view.SetBalance(play, total - play);
        _view.ShowTooltips(false, false);
        _view.SetUsable(true);
    }

    /// <param name="commit">The player has let go of the slider.</param>
    public void OnSlide(float value, bool commit)
    {
        var (total, min) = (Total, Min);
        var coins = Math.Ceiling((min + (total - min) * (double)value) / Protocol.COIN);
        var play = value >= 1 ? total : Math.Min(total, (long)coins * Protocol.COIN);
        _view.SetBalance(play, total - play);
        if (!commit) return;
        SetPlayBalance(play);
        ShowBalances(play);
    }

    public void OnIngameChanged(string text)
    {
        if (Amount(text) is { } play) Typed(play, inGame: true);
    }

    public void OnSavingChanged(string text)
    {
        if (Amount(text) is { } savings) Typed(Total - savings, inGame: false);
    }

    void Typed(long play, bool inGame)
    {
        // Cents aren't shown: whoever leaves a field as it was doesn't want to move them.
        if (CoinsExtensions.MoneyToString(play) == CoinsExtensions.MoneyToString(Play)) ShowBalances(Play);
        else if (play > Min && play <= Total)
        {
            SetPlayBalance(play);
            ShowBalances(play);
        }
        else _view.ShowTooltips(inGame, !inGame);
    }

    /// <summary>Whole coins as they are shown, with their group separators. Null for what is no amount.</summary>
    static long? Amount(string text)
        => long.TryParse(text, NumberStyles.AllowThousands, NumberFormatInfo.InvariantInfo, out var coins) && coins <= long.MaxValue / Protocol.COIN
            ? coins * Protocol.COIN
            : null;

    public void SetPlayBalance(long balance) => _savingsManager.SetPlayBalance(balance);

    // ---- the games

    public void ShowPlayedGameHistory(HistoryResponse response)
    {
        List<PlayedGameDTO> rows = [];
        foreach (var game in response.games ?? [])
        {
            if (Played(game) is not { } played) continue;
            var room = game.room?.name ?? "";
            if (game.totalWinnings > 0)
                Add(game, Text("LB_WALLET_WIN_MESSAGE").Replace("%CoinsWon%", CoinsExtensions.MoneyToString(game.totalWinnings)), room);
            Add(game, played, room);
            if (rows.Count > MaxGames) break;
        }
        _view.SetHistory(rows);

        void Add(HistoryResponse.GamesInfo game, string text, string room) => rows.Add(new()
        {
            gameId = game.game?.id ?? 0, date = game.date?.formatted, info = text.Replace("%RoomName%", room)
        });
    }

    /// <summary>Null for a game that can't be read.</summary>
    static string? Played(HistoryResponse.GamesInfo game)
    {
        if (game.game?.name != "Bingo") return Text("LB_WALLET_OTHER_PLAYED_MESSAGE").Replace("%Cost%", Money(game.playedStake));
        return int.TryParse(game.bingoCards?.Split('.')[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out var cards)
            ? Text("LB_WALLET_BINGO_PLAYED_MESSAGE").Replace("%NumberOfCards%", cards.ToString(CultureInfo.InvariantCulture))
                .Replace("%CoinValue%", Money(game.room?.value ?? 0))
            : null;

        static string Money(long amount) => amount < 1 ? "" : CoinsExtensions.MoneyToString(amount);
    }

    public void HidePlayedGameHistory(IErrorInfo error) => _view.SetHistory([]);
}
