namespace Orb.Common.Client.list.list;

public interface IListItem
{
    Action<int>? OnClickEvent { get; set; }
    bool IsSelected { get; }

    /// <summary>The place in the data of what it shows.</summary>
    int CurrentIndex { get; set; }
    Node RectTransform { get; }
    void SetSelected(bool status);
}

/// <summary>Base of the cells of a grid list.</summary>
public abstract class ListItem<TModel> : Component, IListItem, IPointerClick, ITabStop, ISubmit, IDisposable
{
    public virtual Action<int>? OnClickEvent { get; set; }
    public virtual bool IsSelected { get; private set; }
    public virtual int CurrentIndex { get; set; }
    public virtual Node RectTransform => Node;
    public TModel Data { get; private set; } = default!;

    public void InitData(TModel data, bool selected)
    {
        Data = data;
        OnInit(data);
        SetSelected(selected);
    }

    protected abstract void OnInit(TModel data);
    protected virtual void OnAwake() { }
    protected virtual void OnClick() => OnClickEvent?.Invoke(CurrentIndex);
    public virtual void SetSelected(bool status) => IsSelected = status;
    public virtual void Dispose() => GC.SuppressFinalize(this);

    protected override void OnWake() => OnAwake();
    public void OnPointerClick(PointerEvent e) => OnClick();
    public bool CanSelect => OnClickEvent != null;
    public void OnSubmit() => OnClick();
}
