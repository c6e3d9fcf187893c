using Orb.Bingo.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.MissedPrize;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Winners;
using Orb.Bingo.Client.Logger;
using Orb.Common.Chat;
using Orb.Common.CurrentUser;
using Orb.Common.Game.Mobile;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Prizes;

/// <summary>Shows what can be won in the room, and tells everybody who has won it.</summary>
public class PrizesManager : IPrizesManager
{
    readonly Queue<BingoPrizeType> _animationQueue = [];

    /// <summary>Won before the player came in, perhaps also before there was a panel.</summary>
    readonly List<SWinnersSync> _earlier = [];
    PrizePanel? _panel;
    SPotBalanceSync? _potBalance;
    int _layouts;

    [Inject] readonly PrizeConfig _prizeConfig = null!;
    [Inject] readonly PrizesLocalizationManager _prizesLocalizationManager = null!;
    [Inject] readonly IPrizesFactoryMobile _factory = null!;
    [Inject] readonly IWinnersManager _winnersManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IChatManager _chatManager = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly AssetBundleBingoSounds _sounds = null!;

    public PrizesManager(IMessageSubscriber messages, ISignalSubscriber signals)
    {
        messages.Subscribe<SYouMakeMoveSync>(_ =>
        {
            if (!_roomManager.IsClassicRoom(_roomManager.GetCurrentRoom())) ShowPanel();
        });
        messages.Subscribe<SJoinSuccessfulSync>(_ => _earlier.Clear());
        messages.Subscribe<SWinnersSync>(OnWinners);
        messages.Subscribe<SPotBalanceSync>(OnPotBalance);
        messages.Subscribe<IRoundConfig>(_ => ShowPanel());
        signals.Subscribe<MissedPrizeSignal>(OnMissedPrize);
    }

    GameMode Mode => _ruleSetManager.GetGameMode(_roomManager.GetCurrentRoom().RuleSetId);

    public void HidePanel()
    {
        if (_panel.Exists()) _panel.Node.Active = false;
    }
    void ShowPanel()
    {
        if (_panel.Exists()) _panel.Node.Active = true;
    }

    public void ResetPrizes()
    {
        _earlier.Clear();
        _animationQueue.Clear();
        _panel.Live()?.ResetPrizes();
    }

    public async Task SetLayout(Node container)
    {
        _panel.Live()?.Node.Destroy();
        _panel = null;
        // What waited to be shown was won on the panel before.
        _animationQueue.Clear();
        var (room, layout) = (_roomManager.GetCurrentRoom(), ++_layouts);
        var panel = await _factory.LoadPrizePanel(room, container)
            ?? throw new InvalidOperationException("There is no panel for the prizes.");
        // Meanwhile the player has gone on to another room.
        if (layout != _layouts)
        {
            panel.Node.Destroy();
            return;
        }
        panel.Node.Index = 0;
        panel.Init(room, _ruleSetManager);
        panel.OnShowWinners += ShowWinners;
        panel.OnShowWinnersEnd += TryStartingNextAnimation;
        _panel = panel;
        ShowPots();
        foreach (var win in _earlier) MarkOnPanel(win);
    }

    void OnPotBalance(SPotBalanceSync m)
    {
        _potBalance = m.Clone();
        ShowPots();
    }

    void ShowPots()
    {
        if (_potBalance != null)
            _panel.Live()?.SetPrizeValues(_potBalance.Balances, _gameManager.Playing, _prizeConfig.WinningDisplayedWhenClaimed);
    }

    // ---- winners

    void OnWinners(SWinnersSync m)
    {
        if (KindOf(m.Type) is not { } kind)
        {
            OrbLog.LogError(OrbLogType.GamePlay, "Win type not supported!");
            return;
        }
        if (m.Earlier)
        {
            _earlier.Add(m.Clone());
            MarkOnPanel(m);
            return;
        }
        var isMine = m.Winners.Exists(w => _currentUserManager.IsCurrentPlayer(w.Name));
        if (m.Winners.Count > 0)
        {
            Announce(m, kind);
            ShowOnPanel(m);
        }
        // The player's own wins are told together with his cards.
        if (!isMine) _sounds.PlayAnnouncementWin(false, m.Type, _superBingoManager.IsSuperBingoRound, Mode);
    }

    void ShowOnPanel(SWinnersSync m)
    {
        if (MarkOnPanel(m)) ShowWinners(m.Type);
    }

    /// <summary>The prize is gone, and its place tells to whom. False without such a place.</summary>
    bool MarkOnPanel(SWinnersSync m)
    {
        if (m.Type == BingoPrizeType.ExtraBingo || m.Winners.Count == 0 || !_panel.Exists()) return false;
        var players = m.Winners.Take(_prizeConfig.MaxWinnersToDisplay).Select(w
            => _currentUserManager.IsCurrentPlayer(w.Name)
                ? _currentUserManager.Me
                : _playerListManager.GetByName(w.Name) ?? new BasicPlayer(name: w.Name));
        var coins = m.Winners.Sum(w => w.CoinsWon);
        // The picture beside it shows in which direction a diagonal runs.
        var name = _winnersManager.GetPrizeName(m.Type).TrimEnd(' ', '\\', '/');
        if (!_panel.SetWinners(m.Type, [.. players], coins / m.Winners.Count, name)) return false;
        // The pot was empty already when the player came.
        if (m.Earlier) _panel.Prizes[m.Type].Amount = coins;
        return true;
    }

    void ShowWinners(BingoPrizeType type)
    {
        if (_panel is not { IsPlayingWinAnimation: false }) _animationQueue.Enqueue(type);
        else _panel.WinAnimation(type);
    }

    void TryStartingNextAnimation()
    {
        if (_panel is { IsPlayingWinAnimation: false } && _animationQueue.TryDequeue(out var next)) ShowWinners(next);
    }

    void OnMissedPrize(MissedPrizeSignal signal)
    {
        if (_panel.Live()?.Prizes.GetValueOrDefault(signal.prizeType) is not { } prize) return;
        OrbLog.Log(Game.MissedPrize.LogType.MissedPrize, "MissedPrize {0:G}", signal.prizeType);
        prize.ShowPrizeFeedback();
    }

    // ---- chat

    /// <summary>One line for all who have won with as many cards.</summary>
    void Announce(SWinnersSync m, ChatAnnouncementType kind)
    {
        foreach (var group in m.Winners.GroupBy(w => w.NumOfCards))
        {
            var several = group.Count() > 1;
            var names = string.Join(", ", group.Select(w => Strong(ChatMarkup.Escape(w.Name))));
            var text = _prizesLocalizationManager.GetPrizeText(Mode, m.Type, several, group.Key > 1)
                .Replace("<amount>",
                    CoinsExtensions.AddCurrencySprite(
                        Strong(CoinsExtensions.MoneyToString(group.First().CoinsWon, 2, optionalCents: true))))
                .Replace("<cards>", group.Key.ToString())
                .Replace(several ? "<names>" : "<name>", names);
            _chatManager.SendAnnouncement(_chatManager.LobbyChannel, kind, text);
        }
    }

    static string Strong(string text) => $"<b>{text}</b>";

    static BingoChatAnnouncementType? KindOf(BingoPrizeType type) => type switch
    {
        BingoPrizeType.Bingo => BingoChatAnnouncementType.BINGO,
        BingoPrizeType.Pattern => BingoChatAnnouncementType.PATTERN,
        BingoPrizeType.Vertical => BingoChatAnnouncementType.VERTICAL,
        BingoPrizeType.Horizontal => BingoChatAnnouncementType.HORIZONTAL,
        BingoPrizeType.DiagonalLR => BingoChatAnnouncementType.DIAGONAL_LR,
        BingoPrizeType.DiagonalRL => BingoChatAnnouncementType.DIAGONAL_RL,
        BingoPrizeType.DiagonalX => BingoChatAnnouncementType.DIAGONAL_X,
        BingoPrizeType.ExtraBingo => BingoChatAnnouncementType.EXTRA_BINGO,
        BingoPrizeType.ColorBingo => BingoChatAnnouncementType.COLOR_BINGO,
        BingoPrizeType.NinetyBall1Line => BingoChatAnnouncementType.NINETY_BALL_1_LINE,
        BingoPrizeType.NinetyBall2Line => BingoChatAnnouncementType.NINETY_BALL_2_LINE,
        BingoPrizeType.NinetyBall3Line => BingoChatAnnouncementType.NINETY_BALL_3_LINE,
        _ => null,
    };
}
