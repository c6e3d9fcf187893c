using Orb.Bingo.Ignore;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Tooltips;

/// <summary>What of another player one doesn't want to hear: a switch for each kind, and one for all.</summary>
public class IgnoreUserPopupView : Component
{
    public const float Width = 262, Height = 16 + 5 * Row;
    const float Row = 40;

    static readonly (IgnoreType Kind, string Text)[] kinds =
    [
        (IgnoreType.All, "LB_IGNORE_ALL_PLAYER_ACTIONS"), (IgnoreType.PrivateChat, "LB_IGNORE_PRIVATE_CHAT"),
        (IgnoreType.GameChat, "LB_IGNORE_GAME_CHAT"),
        (IgnoreType.LobbyChat, "LB_IGNORE_LOBBY_CHAT"), (IgnoreType.FriendRequest, "LB_IGNORE_FRIENDS_REQUEST"),
    ];

    readonly Dictionary<IgnoreType, Toggle> toggles = [];

    public event Action<IgnoreType, bool>? Changed;

    public static IgnoreUserPopupView On(Node parent)
    {
        var drop = Kit.Piece(parent, "Ignoring", static (c, r) => Controls.Choices(c, r), 26, "choices");
        drop.HitTarget = true;
        var view = drop.Node.Add<IgnoreUserPopupView>();
        for (var i = 0; i < kinds.Length; i++)
        {
            var (kind, text) = kinds[i];
            var row = Kit.Group(drop.Node, text).At(0, 8 + i * Row, Width, Row);
            Kit.Text(row, "", Fonts.Label, Hue.Ink, Align.Left).Inside(16, 0, 80).Localize(text);
            view.toggles[kind] = Kit.Toggle(row, changed: on => view.Changed?.Invoke(kind, on), name: kind.ToString())
                .At(Width - 74, 4, 62, 32);
        }
        return view;
    }

    public void Show(Func<IgnoreType, bool> ignored)
    {
        foreach (var (kind, toggle) in toggles) toggle.SetWithoutEvent(ignored(kind));
    }
}

/// <summary>Serves the switches of the card that is open.</summary>
public sealed class IgnoreUserPopupsController(IIgnoreManager _ignoreManager) : IDisposable
{
    IgnoreUserPopupView? _ignoreUserPopupView;
    BasicPlayer? _currentPlayer;

    public void InitView(IgnoreUserPopupView view)
    {
        RemoveView();
        _ignoreUserPopupView = view;
        view.Changed += OnChanged;
        SetEnable(false);
    }

    public void RemoveView()
    {
        if (_ignoreUserPopupView != null) _ignoreUserPopupView.Changed -= OnChanged;
        _ignoreUserPopupView = null;
    }

    public void SetEnable(bool isOn)
    {
        if (_ignoreUserPopupView.Exists()) _ignoreUserPopupView.Node.Active = isOn;
    }

    public void ShowOrHide() => SetEnable(_ignoreUserPopupView is { Node.Active: false });

    public void InitInfo(BasicPlayer player)
    {
        _currentPlayer = player;
        if (_ignoreUserPopupView.Exists())
            _ignoreUserPopupView.Show(kind => kind == IgnoreType.All
                ? _ignoreManager.IsTotallyIgnoring(player.Id)
                : _ignoreManager.IsIgnored(player.Id, "", kind));
    }

    void OnChanged(IgnoreType kind, bool ignore)
    {
        if (_currentPlayer is not { } player) return;
        if (ignore) _ignoreManager.StartIgnoring(player.Id, player.Name, kind);
        else _ignoreManager.StopIgnoring(player.Id, player.Name, kind);
        SetEnable(false);
        // The server decides; until then everything is as it was.
        InitInfo(player);
    }

    public void Dispose() => RemoveView();
}
