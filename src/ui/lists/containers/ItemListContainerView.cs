using Orb.Framework.AssetsManager;

namespace Orb.Framework.UI.ItemListContainer;

/// <summary>A panel with a title, a row for each item of a model, and what is to stay below them.</summary>
public abstract class ItemListContainerView<TItemModel, TItemView> : Component, IItemListContainerView<TItemModel, TItemView>
    where TItemView : Component, IItemView<TItemModel>
{
    [Inject] readonly IEngineBehaviourFactory _viewComponentFactory = null!;
    [NotCopied] readonly Dictionary<string, TItemView> _items = [];
    [NotCopied] readonly List<Node> _bottomElements = [];
    [NotCopied] IItemListContainerModel<TItemModel>? _model;
    [NotCopied] ObservableItems<TItemModel>? _watched;
    IItemTitle? _title;
    bool _hasTitle, _adjusted;

    protected virtual string TitlePrefabPath => "";
    protected virtual string EmptySpacePrefabPath => "";
    protected abstract string ItemPrefabPath { get; }

    /// <summary>Shows the panel only while it has items.</summary>
    public bool AutoDisableWhenEmpty { get; set; }
    public bool AutoAddTitle { get; set; } = true;
    public bool AutoAddEmptySpace { get; set; } = true;
    public string ContainerName { get; set; } = "";
    public IItemTitle? Title => _title;

    public virtual void Init(IItemListContainerModel<TItemModel> model)
    {
        _model = model;
        _watched = model.ItemList;
        _watched.Added += Add;
        _watched.Removed += Remove;
        _watched.Replaced += Renew;
        _watched.Reset += _items.Clear;
        if (!AutoDisableWhenEmpty) AddTitle().ReportFailure();
        HideWhenEmpty();
    }

    /// <summary>Hides the rows that don't match.</summary>
    public abstract void FilterItems(string filter);
    public virtual void ClearFilter()
    {
        foreach (var view in _items.Values)
            if (view.Exists())
                view.Node.Active = true;
    }
    public virtual void SortItem(Comparison<TItemModel> comparison) => _model?.SortItems(comparison);

    protected IEnumerable<TItemView> ItemViews => _items.Values.Where(v => v.Exists());

    protected override void OnWake() => HideWhenEmpty();
    protected override void OnEnable() => HideWhenEmpty();

    protected override void OnDestroy()
    {
        if (_watched == null) return;
        _watched.Added -= Add;
        _watched.Removed -= Remove;
        _watched.Replaced -= Renew;
        _watched.Reset -= _items.Clear;
    }

    void HideWhenEmpty()
    {
        if (AutoDisableWhenEmpty) Node.Active = _watched is { Count: > 0 };
    }

    async void Add(string id, TItemModel item)
    {
        try
        {
            HideWhenEmpty();
            if (!_adjusted)
            {
                _adjusted = true;
                if (AutoAddTitle) await AddTitle();
                if (AutoAddEmptySpace && EmptySpacePrefabPath != "")
                    _bottomElements.Insert(0, await _viewComponentFactory.Create(EmptySpacePrefabPath, Node));
            }
            if (!Has(id) && await _viewComponentFactory.Create<TItemView>(ItemPrefabPath, Node) is { } view)
            {
                // Meanwhile the item may have gone, or have come a second time.
                if (Has(id) || !_watched!.TryGet(id, out _) || !Node.Exists()) view.Node.Destroy();
                else _items[id] = view;
            }
            if (_watched!.TryGet(id, out var latest)) Renew(id, latest);
            // Views come when they are ready, and stand as the items do.
            foreach (var known in _watched.Ids)
                if (Has(known))
                    _items[known].Node.Index = int.MaxValue;
            foreach (var node in _bottomElements)
                if (node.Exists())
                    node.Index = int.MaxValue;
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    bool Has(string id) => _items.TryGetValue(id, out var view) && view.Exists();

    void Renew(string id, TItemModel item)
    {
        if (Has(id)) _items[id].Init(item);
    }

    void Remove(string id, TItemModel item)
    {
        if (_items.Remove(id, out var view)) view.Node.Destroy();
        HideWhenEmpty();
    }

    async Task AddTitle()
    {
        if (TitlePrefabPath == "" || _hasTitle) return;
        _hasTitle = true;
        if (await _viewComponentFactory.Create<ItemTitle>(TitlePrefabPath, Node) is not { } title) return;
        title.Node.Index = 0;
        title.SetTitleText(ContainerName);
        _title = title;
    }
}
