using Orb.Common.GlobalEvent;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.BoardGame;

/// <summary>
/// The way to the board, from the lobby and from the header. It is there while an event runs, and its badge counts the
/// throws.
/// </summary>
public class BoardGameEntryButton : Component
{
    [NotCopied] readonly CompositeDisposable _compositeDisposable = [];
    BadgeLook buttonEventNotification = null!;
    PictureLook buttonImage = null!;
    bool inHeader;
    [NotCopied] IBoardGameManager? manager;
    [NotCopied] IGlobalEventManager? events;

    /// <summary>It has come or gone.</summary>
    public event Action? VisibleChanged;

    public static BoardGameEntryButton BuildInHeader(Node ways)
        => Build(Kit.HeaderIcon(ways, "dice", name: "BoardGame"), inHeader: true, -6, -30);

    /// <param name="tile">A tile of the lobby.</param>
    public static BoardGameEntryButton BuildInLobby(Button tile)
    {
        tile.Caption().Localize("LB_BOARDGAME_BUTTON");
        return Build(tile, inHeader: false, -8, -6);
    }

    static BoardGameEntryButton Build(Button button, bool inHeader, float dx, float dy)
    {
        var entry = button.Node.Add<BoardGameEntryButton>();
        entry.inHeader = inHeader;
        entry.buttonImage = button.Node.GetInChildren<PictureLook>(true)!;
        entry.buttonEventNotification = Kit.Badge(button.Node, dx: dx, dy: dy);
        button.Clicked += () => entry.manager?.OpenBoardGame(force: false);
        return entry;
    }

    protected override void OnWake()
    {
        // Templates are also looked at without a game.
        manager = Container.Root?.TryResolve<IBoardGameManager>();
        if (manager == null) return;
        manager.ChangeStatus += EventStatusChanged;
        manager.TimerEnd += Hide;
        _compositeDisposable.Add(manager.DicePowerBalance.Subscribe(_ => UpdateCount()));
        if (inHeader && (events = Container.Root!.TryResolve<IGlobalEventManager>()) != null)
            events.OnChangeEventStatus += EventStatusChanged;
        EventStatusChanged();
    }

    protected override void OnDestroy()
    {
        _compositeDisposable.Dispose();
        if (manager != null)
        {
            manager.ChangeStatus -= EventStatusChanged;
            manager.TimerEnd -= Hide;
        }
        if (events != null) events.OnChangeEventStatus -= EventStatusChanged;
    }

    void EventStatusChanged()
    {
        Activate(manager!.Enabled);
        if (!manager.Enabled) return;
        UpdateCount();
        // Beside the button of the great event, both have the small picture.
        manager.GetEventSprite(sprite =>
        {
            if (sprite == null) OrbLog.LogWarning(LogType.BoardGame, "BoardGame Sprite is null");
            else if (!Destroyed) buttonImage.Sprite = sprite;
        }, inHeader && events?.Enabled != true);
    }

    void Hide() => Activate(false);

    void Activate(bool on)
    {
        if (Destroyed || Node.Active == on) return;
        Node.Active = on;
        VisibleChanged?.Invoke();
    }

    void UpdateCount() => buttonEventNotification.Count = manager!.FinishedBoardGame ? 0 : manager.DiceRoll;
}
