using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Game;

/// <summary>Holds the panels that take turns, over the scenery of the room's theme.</summary>
public abstract class GamePanelBaseView : RectTransformPanel
{
    protected Node _container = null!, _themeContainer = null!;
    Node? _currentBackground, _currentAnimations;
    int _backgroundTurn, _animationsTurn;

    [Inject] readonly AssetBundleThemeGame _theme = null!;
    [Inject] readonly GameManagerConfig _config = null!;

    /// <summary>Takes a panel, which stays hidden until its turn comes.</summary>
    public void AddPanel(Node panel) => AddPanel(panel, _container);

    protected static void AddPanel(Node panel, Node container)
    {
        panel.SetParent(container);
        panel.Active = false;
    }

    /// <summary>The theme's own scenery, or that of the folder where it has none, and until it has come.</summary>
    public void UpdateBackground(string assetName, string defaultBackgroundPath)
    {
        _currentBackground?.Destroy();
        _currentBackground = null;
        var turn = ++_backgroundTurn;
        if (_config.EnableRoomThemeLoad) _theme.LoadPrefab((view, _) => SetBackground(view), assetName);
        if (_currentBackground == null) SetBackground(null);

        void SetBackground(Node? view)
        {
            // A late one may belong to a room that the player has left.
            if (turn != _backgroundTurn || Destroyed || view == null && _currentBackground != null) return;
            _currentBackground?.Destroy();
            _currentBackground = view?.Clone() ?? Templates.Build(defaultBackgroundPath + assetName);
            _currentBackground?.SetParent(_themeContainer);
            if (_currentBackground != null) _currentBackground.Index = 0;
        }
    }

    /// <summary>What moves in it; there is nothing of the kind by default.</summary>
    public void UpdateAnimations(string assetName)
    {
        _currentAnimations?.Destroy();
        _currentAnimations = null;
        var turn = ++_animationsTurn;
        if (_config is not { EnableRoomThemeLoad: true, EnableThemeAnimations: true }) return;
        _theme.LoadPrefab((view, _) =>
        {
            if (turn != _animationsTurn || Destroyed) return;
            _currentAnimations?.Destroy();
            _currentAnimations = view?.Clone(_themeContainer);
        }, assetName);
    }
}
