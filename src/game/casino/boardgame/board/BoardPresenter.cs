using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Framework.Core.Signals;
using R3;

namespace Orb.Bingo.BoardGame;

/// <summary>Keeps a board on the screen as the manager knows it.</summary>
public class BoardPresenter(
    IBoardGameManager _boardGameManager,
    BoardGameResourceManager _resourceManager,
    IAvatarManager _avatarManager,
    IAvatarFrameManager _avatarFrameManager,
    ICurrentUserManager _currentUserManager,
    ICurrentUserActiveItemsManager _currentUserActiveItemsManager,
    ICurrentUserMembershipManager _currentUserMembershipManager,
    ISignalSender _signalSender) : IDisposable
{
    readonly CompositeDisposable _compositeDisposable = [];
    BoardSurface _view = null!;
    string? _currentLayout;

    /// <summary>The event is over, and the board with it.</summary>
    public event Action? Ended;

    public void Open(BoardSurface surface)
    {
        _view = surface;
        _boardGameManager.ChangeStatus += EventStatusChanged;
        _boardGameManager.TimerChange += _view.ShowTime;
        _boardGameManager.TimerEnd += OnTimeEnd;
        _compositeDisposable.Add(_boardGameManager.CurrentMap.Subscribe(SetLayout));
        _compositeDisposable.Add(_boardGameManager.CurrentPosition.Subscribe(tile => _view.SetPlayerPosition(tile)));
        _compositeDisposable.Add(_boardGameManager.CurrentRewardSprite.Subscribe(_ => SetReward()));
        _compositeDisposable.Add(_boardGameManager.DicePowerBalance.Subscribe(SetDiceButton));
        _view.Gauge.Interactable = _boardGameManager.CanThrow;
        _view.ShowTime(_boardGameManager.LeftTime);
        SetPlayerView();
        _signalSender.Send(_signalSender.GetSignal<BoardGameOpenedSignal>());
    }

    public void Dispose()
    {
        _boardGameManager.ChangeStatus -= EventStatusChanged;
        _boardGameManager.TimerChange -= _view.ShowTime;
        _boardGameManager.TimerEnd -= OnTimeEnd;
        _compositeDisposable.Dispose();
    }

    void EventStatusChanged()
    {
        if (!_boardGameManager.Enabled) Ended?.Invoke();
    }

    void OnTimeEnd() => _view.ShowTime(-1);

    void SetLayout(BoardGameMap? map)
    {
        if (map == null) return;
        if (map.tileLayout == _currentLayout) PlaceTiles();
        else
        {
            _currentLayout = map.tileLayout;
            _resourceManager.LoadLayoutMap(map.tileLayout, layout =>
            {
                if (layout == null || _view.Destroyed) return;
                _view.SetLayout(layout);
                PlaceTiles();
            });
        }
        SetDiceButton(_boardGameManager.DicePowerBalance.CurrentValue);
    }

    void PlaceTiles()
    {
        if (!_view.HasLayout || _boardGameManager.CurrentMap.CurrentValue is not { } map) return;
        _view.PlaceTiles(map, _boardGameManager.CurrentPosition.CurrentValue,
            _boardGameManager.CurrentRewardSprite.CurrentValue);
        SetReward();
    }

    /// <summary>Only coins are written as money.</summary>
    void SetReward()
    {
        if (_boardGameManager.CurrentMap.CurrentValue?.tiles is not { Length: > 0 } tiles) return;
        var prize = tiles[^1];
        _view.SetReward(_boardGameManager.CurrentRewardSprite.CurrentValue, prize.type == BoardGameMap.TileType.coins
            ? "<sprite=0> " + CoinsExtensions.MoneyToAbbreviatedString(prize.valueMax, 0)
            : prize.valueMax.ToString());
    }

    void SetDiceButton(long balance)
    {
        _view.Gauge.Show(balance, _boardGameManager.DiceThrowPrice);
        _view.Gauge.Interactable = _boardGameManager.CanThrow;
    }

    void SetPlayerView()
    {
        _avatarManager.ApplyAvatar(_view.Avatar, _currentUserManager.Name ?? "", -1);
        var items = _currentUserActiveItemsManager;
        if (items.ActiveItems?.TryGetValue(items.CommonAvatarFrameTypeId, out var frame) == true)
            _avatarFrameManager.SetAvatarFrame(frame, _view.AvatarFrame);
        _avatarFrameManager.SetMembership(_currentUserMembershipManager.CurrentUserMembership, _view.AvatarFrame,
            enlarged: false);
    }

    public Task MovePlayerTo(short tile, CancellationTokenSource source)
        => _view.MovePlayerToTile(tile, _boardGameManager.CurrentPosition.CurrentValue, source);
}
