using Orb.Common.Game;
using Orb.Framework.Core.Factories;

namespace Orb.Bingo.BoardGame;

/// <summary>The board's tab beside the cards. The board is made when it opens, and gone when it closes.</summary>
public class DualPlayBoardGameTab(DualPlayBoardGameTabFactory _dualPlayBoardGameTabFactory, Node _windowParent)
    : IGamePanelTab
{
    public event Action<bool>? TabActiveChanged;

    public DualPlayBoardGameController? DualPlayBoardGameController { get; private set; }

    public void SetActive(bool enabled)
    {
        if (enabled)
        {
            TryOpenWindow();
            TabActiveChanged?.Invoke(true);
        }
        else
        {
            TabActiveChanged?.Invoke(false);
            TryCloseWindow();
        }
    }

    /// <summary>One that has closed by itself gives way to a new one.</summary>
    void TryOpenWindow()
    {
        if (DualPlayBoardGameController?.View is { Destroyed: false }) return;
        DualPlayBoardGameController = _dualPlayBoardGameTabFactory.CreateBoardGameTab(_windowParent);
    }

    void TryCloseWindow()
    {
        var controller = DualPlayBoardGameController;
        DualPlayBoardGameController = null;
        controller?.Close();
    }
}

public class DualPlayBoardGameTabFactory(Container container) : Factory(container)
{
    public DualPlayBoardGameController CreateBoardGameTab(Node parent)
    {
        var controller = DiContainer.Create<DualPlayBoardGameController>();
        controller.Open(null);
        controller.ApplyView(CreateObject<DualPlayBoardGameView>("BoardGameDP", parent));
        return controller;
    }

    public DualPlayBoardGameOverlay CreateOverlay(string template, Node parent)
        => CreateObject<DualPlayBoardGameOverlay>(template, parent);
}
