namespace Orb.Engine;

public enum ControlState { Normal, Hover, Pressed, Selected, Disabled }

/// <summary>
/// What all controls share: they react to the pointer, can have the focus and can be switched off. They have no look of their own;
/// whoever draws one listens to <see cref="LooksChanged"/>.
/// </summary>
public abstract class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect, ITabStop,
    IInteractivityListener, IPointerShape
{
    bool interactable = true;
    [NotCopied] bool hovered, held, focused;

    /// <summary>The control's own switch; groups around it can switch it off too.</summary>
    public bool Interactable { get => interactable; set { if (SetField(ref interactable, value)) OnInteractivityChanged(); } }

    /// <summary>Whether it reacts now.</summary>
    public bool Usable => interactable && Node != null && CanvasGroup.Lets(Node);

    /// <summary>The graphic that stands for the whole control, where one does.</summary>
    public Graphic? Face { get; set; }

    /// <summary>The pointer above it, while it can be used.</summary>
    public PointerShape Shape { get => Usable ? shape : PointerShape.Arrow; set => shape = value; }
    PointerShape shape = PointerShape.Hand;

    /// <summary>Reached with the keyboard. A press also gives it the focus, but needs no mark.</summary>
    public bool Focused => focused;

    public ControlState State => !Usable ? ControlState.Disabled
        : held && hovered ? ControlState.Pressed
        : hovered ? ControlState.Hover
        : focused ? ControlState.Selected
        : ControlState.Normal;

    /// <summary>The state, or what the control shows, has changed.</summary>
    public event Action<Selectable>? LooksChanged;
    protected virtual void OnLooksChanged() => LooksChanged?.Invoke(this);

    /// <summary>A player has pressed a button or turned a switch, whichever it was. The control may be gone right after.</summary>
    public static event Action<Selectable>? Used;
    protected void TellUse() => Used?.Invoke(this);

    public virtual bool CanSelect => Usable;

    /// <summary>With a larger number the Tab key comes here after its siblings.</summary>
    public int TabOrder { get; set; }

    public virtual void OnPointerEnter(PointerEvent e) => Look(ref hovered, true);
    public virtual void OnPointerExit(PointerEvent e) => Look(ref hovered, false);
    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button == 0) Look(ref held, true);
    }
    public virtual void OnPointerUp(PointerEvent e)
    {
        if (e.Button == 0) Look(ref held, false);
    }
    public virtual void OnSelect()
    {
        if (!CanSelect)
        {
            Selection.Clear();
            return;
        }
        Look(ref focused, Node.World is { Input: var input } && !input.ButtonDown(0) && !input.ButtonDown(1));
    }
    public virtual void OnDeselect() => Look(ref focused, false);

    public virtual void OnInteractivityChanged()
    {
        if (!Usable && Selection.Current == Node && Node != null
            && !(Selection.ByKey && Node.GetInParents<KeyGrid>()?.GoOn(Node) == true)) Selection.Clear();
        OnLooksChanged();
    }

    protected override void OnEnable() => OnLooksChanged();
    protected override void OnParentChanged() => OnLooksChanged();

    protected override void OnDisable()
    {
        Selection.Leave(Node);
        hovered = held = focused = false;
        if (Node is { Destroyed: false, ActiveInTree: true }) OnLooksChanged();
    }

    void Look(ref bool flag, bool value)
    {
        if (flag == value) return;
        flag = value;
        OnLooksChanged();
    }
}
