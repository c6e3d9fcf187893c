using System.Numerics;

namespace Orb.Framework.UI.VirtualList;

/// <summary>Base of the rows of a virtual list. <typeparamref name="TDerived"/> is the row's own class.</summary>
public abstract class ListItemView<TItemModel, TDerived> : Component, IListItemView<TItemModel, TDerived>, IPointerClick, ITabStop, ISubmit
    where TDerived : ListItemView<TItemModel, TDerived>
{
    public TItemModel Model { get; private set; } = default!;
    public Node RectTransform => Node;
    public event Action<TDerived, Vector2>? DimensionsChanged;
    public event Action<TDerived>? Clicked;

    public void Init(TItemModel model)
    {
        Model = model;
        OnInit(model);
    }

    /// <summary>Shows a model. The view may have shown another one before.</summary>
    protected virtual void OnInit(TItemModel model) { }

    public virtual void OnPointerClick(PointerEvent e) => Clicked?.Invoke((TDerived)this);

    /// <summary>Rows that do something when they are pressed can have the focus.</summary>
    public virtual bool CanSelect => Clicked != null;
    public void OnSubmit() => OnPointerClick(new PointerEvent());

    protected override void OnRectChanged() => DimensionsChanged?.Invoke((TDerived)this, Node.Size);
}
