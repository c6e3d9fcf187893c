using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Bingo.ResultScreen;

/// <summary>What the game screen shows between two rounds.</summary>
public abstract class ResultScreenBase : Presenter<RectTransformPanel>, IResultScreen
{
    public event Action? OnHide;

    public Node Node => View!.Node;
    public bool IsVisible => View is { Destroyed: false, Node.ActiveInTree: true };
    public virtual bool IsCounting => false;

    public abstract void Init(SRoundResultSync result);

    public virtual void Show() => Node.Active = true;

    public virtual void Hide()
    {
        OnHide?.Invoke();
        Node.Active = false;
    }
}
