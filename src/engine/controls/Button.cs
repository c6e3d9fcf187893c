namespace Orb.Engine;

public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>Handlers can be added, removed, replaced and called.</summary>
    public Action? Clicked { get; set; }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 0) Click();
    }
    public virtual void OnSubmit() => Click();

    /// <summary>Acts as if it had been pressed, unless it is switched off.</summary>
    public void Click()
    {
        if (!ActiveAndEnabled || !Usable) return;
        TellUse();
        OnClick();
    }

    /// <summary>For a key that stands for this button: false where the pointer couldn't press it.</summary>
    public bool ClickByKey()
    {
        if (!ActiveAndEnabled || !Usable || !Selection.Reachable(Node)) return false;
        Click();
        return true;
    }

    protected virtual void OnClick() => Clicked?.Invoke();
}

/// <summary>Catches the presses beside something that then closes. The keyboard passes it by: it has Escape for that.</summary>
public class Backdrop : Button
{
    public Backdrop() => Shape = PointerShape.Arrow;
    public override bool CanSelect => false;
}
