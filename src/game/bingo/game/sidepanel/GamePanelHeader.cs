using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Game;

/// <summary>In the order in which they stand.</summary>
public enum TabType { MainChat = 0, SecondaryChat = 1, PlayerList = 2, BallOverview = 3, Casino = 4, BoardGame = 5 }

/// <summary>What a tab of the side panel shows.</summary>
public interface IGamePanelTab
{
    /// <summary>The tab was opened or closed. Its container follows by itself.</summary>
    void SetActive(bool enabled);
}

/// <summary>The way to a tab: an icon over the side panel, perhaps with a mark for something new.</summary>
public class GamePanelHeaderView : Component
{
    Still mark = null!;

    public Toggle Toggle { get; private set; } = null!;
    public TabType TabType { get; private set; }
    public IGamePanelTab? Tab { get; private set; }

    public event Action<bool, TabType>? TabChangedEvent;

    /// <summary>The tab came or went.</summary>
    public event Action? VisibleChanged;

    /// <summary>An open tab has nothing to show any more: another one is to open.</summary>
    public event Action? Left;

    public bool Visible
    {
        get => Node.Active;
        set
        {
            if (Node.Active == value) return;
            Node.Active = value;
            VisibleChanged?.Invoke();
            if (!value && Selected) Leave();
        }
    }

    public void Leave() => Left?.Invoke();

    public bool Selected => Toggle.On;
    public bool Marked { get => mark.Node.Active; set => mark.Node.Active = value; }
    public string Icon { set => Node.GetInChildren<Caption>(true)!.Icon = value; }

    public GamePanelHeaderView Build(TabType type, Toggle toggle)
    {
        (TabType, Toggle) = (type, toggle);
        mark = Kit.Mark(Node);
        Marked = false;
        return this;
    }

    public virtual void Init(IGamePanelTab tab)
    {
        Tab = tab;
        Toggle.Changed += UpdateToggle;
    }

    public virtual void UpdateToggle(bool enabled) => Tab?.SetActive(enabled);

    /// <summary>Opens the tab; an open one is told so once more.</summary>
    public void Show()
    {
        if (Toggle.On) UpdateToggle(true);
        else Toggle.On = true;
    }

    protected override void OnEnable() => Toggle.Changed += OnToggleValueChanged;
    protected override void OnDisable() => Toggle.Changed -= OnToggleValueChanged;

    void OnToggleValueChanged(bool on) => TabChangedEvent?.Invoke(on, TabType);
}

/// <summary>Owns a header, for tabs that do more with theirs.</summary>
public class GamePanelHeader : Presenter<GamePanelHeaderView>
{
    public GamePanelHeader(GamePanelHeaderView view) => this.view = view;

    public bool Active => view!.Selected;
    public virtual void SetTab(IGamePanelTab tab) => view!.Init(tab);
    public void Show() => view!.Show();
    public void Leave() => view!.Leave();
}
