using Orb.Common.Client;
using Orb.Common.Client.gui;
using Orb.Framework.Shop.Data.Entities;
using Orb.Common.Client.list;

namespace Orb.Bingo.GameItemsShop;

/// <summary>One tab of the shop.</summary>
public interface IItemsCategory : IDisposable
{
    Node SubcategoriesHolder { get; }
    void Show();
    void Hide();
    void Refresh();
    void OnScroll(ScrollView scroll);

    /// <param name="instant">For a tab that only just opens.</param>
    void CenterOnItemByBundleId(long bundleId, bool instant);
    void CenterOnSubCategoryById(long subCategoryId, bool instant);

    /// <summary>Moves the shelves if an item on them can't be seen.</summary>
    void Reveal(long bundleId);
}

public class ItemsCategoryModel
{
    public List<IItemsSubCategory> SubCategories { get; } = [];
}

public abstract class ItemsCategory : IItemsCategory
{
    readonly WindowGameItemsShopController WindowController;
    readonly ItemsCategoryView View;
    readonly ItemsSubCategoryViewFactory SubCategoryViewFactory;
    bool gone;

    protected ItemsCategory(WindowGameItemsShopController windowController, ItemsSubCategoryViewFactory subCategoryViewFactory,
        ItemsCategoryView view, ICategory? shopCategory, bool enabled)
    {
        (WindowController, SubCategoryViewFactory, View) = (windowController, subCategoryViewFactory, view);
        view.Node.Active = false;
        view.ApplyModel(Model);
        view.ToggleCategoryClicked += Select;
        view.OnScrollValueChange += OnScroll;
        view.SubCategoryToggleManager.ToggleSubCategoryClicked += OnSubCategoryToggleClick;
        foreach (var section in shopCategory?.Subcategories.Where(s => s.IsCategoryVisible()) ?? [])
            Model.SubCategories.Add(CreateSubCategory(section));
        view.EnableTabToggle(enabled);
    }

    public ItemsCategoryModel Model { get; } = new();
    public Node SubcategoriesHolder => View.SubCategoryHolder;

    protected abstract IItemsSubCategory CreateSubCategory(ICategory section);

    void Select() => WindowController.SelectCategory(this);

    public void Show()
    {
        View.Show();
        ShowToggles().ReportFailure();
        foreach (var section in Model.SubCategories) section.Show();
        // The shelves have their places from the next frame on.
        Env.StartCoroutine(UIUtils.SkipFrameDeliberatelyCoroutine(() =>
        {
            if (!gone) View.ForceUpdateScrollValue();
        }));
    }

    /// <summary>Their pictures may come after the shelves have moved to where the shop was to open.</summary>
    async Task ShowToggles()
    {
        await View.SubCategoryToggleManager.Init(Model.SubCategories, SubCategoryViewFactory);
        if (!gone && View.Exists() && View.Node.Active) View.ForceUpdateScrollValue();
    }

    public void Hide()
    {
        View.Hide();
        foreach (var section in Model.SubCategories) section.Hide();
    }

    public void Refresh()
    {
        foreach (var section in Model.SubCategories) section.Refresh();
    }
    public void OnScroll(ScrollView scroll)
    {
        foreach (var section in Model.SubCategories) section.OnScroll(scroll);
    }

    public void CenterOnItemByBundleId(long bundleId, bool instant)
    {
        if (Model.SubCategories.Select(s => s.GetItemToCenterByBundleId(bundleId)).FirstOrDefault(h => h != null) is { } holder)
            View.SetScrollToItem(holder, 0, instant);
        else OrbLog.LogWarning(LogType.GameItemShop, "Could not find item to center {0}", bundleId);
    }

    public void Reveal(long bundleId)
    {
        if (Model.SubCategories.Select(s => s.GetItemToCenterByBundleId(bundleId)).FirstOrDefault(h => h != null) is
            { } holder) View.Reveal(holder);
    }

    public void CenterOnSubCategoryById(long subCategoryId, bool instant)
    {
        if (Model.SubCategories.Find(s => s.ShopSubCategory.Id == subCategoryId) is not { } section)
            OrbLog.LogWarning(LogType.GameItemShop, "Category with id {0} was not found", subCategoryId);
        else if (section.GetItemToCenterByBundleId(0) is not { } first)
            OrbLog.LogWarning(LogType.GameItemShop, "No items found in Category id {0}", subCategoryId);
        else View.SetScrollToItem(first, .1f, instant);
    }

    void OnSubCategoryToggleClick(long id) => CenterOnSubCategoryById(id, false);

    /// <summary>Leaves the view to the next catalogue.</summary>
    public void Dispose()
    {
        if (gone) return;
        gone = true;
        View.ToggleCategoryClicked -= Select;
        View.OnScrollValueChange -= OnScroll;
        View.SubCategoryToggleManager.ToggleSubCategoryClicked -= OnSubCategoryToggleClick;
        foreach (var section in Model.SubCategories) section.Dispose();
    }
}

/// <summary>A section of a tab.</summary>
public interface IItemsSubCategory : IDisposable
{
    ICategory ShopSubCategory { get; }
    Node ItemsHolder { get; }
    Node? Shelf { get; }
    void Show();
    void Hide();
    void Refresh();

    /// <summary>The place of a bundle; of the first one for 0.</summary>
    Node? GetItemToCenterByBundleId(long bundleId);
    void OnScroll(ScrollView scroll);
}

public record ItemsSubCategoryModel(ICategory ShopSubCategory);

public abstract class ItemsSubCategory<TItem> : IItemsSubCategory where TItem : IItem
{
    readonly IItemsCategory ParentCategory;
    readonly ItemsSubCategoryViewFactory SubCategoryViewFactory;
    readonly List<IItem> Items = [];
    readonly ItemsSubCategoryModel Model;
    ItemsSubCategoryView? View;

    protected ItemsSubCategory(ICategory section, IItemsCategory parent, ItemsSubCategoryViewFactory subCategoryViewFactory,
        IItemFactory<TItem> itemsFactory)
    {
        (Model, ParentCategory, SubCategoryViewFactory) = (new(section), parent, subCategoryViewFactory);
        foreach (var bundle in section.Bundles.Where(b => b.IsBundleVisible())) Items.Add(itemsFactory.CreateItem(bundle, this));
    }

    public ICategory ShopSubCategory => Model.ShopSubCategory;
    public Node ItemsHolder => View!.ItemsHolder;
    public Node? Shelf => View?.Node;

    public void Show()
    {
        if (View.Exists()) return;
        View = SubCategoryViewFactory.CreateSubCategoryView(Model, ParentCategory.SubcategoriesHolder);
        foreach (var item in Items) item.CreateItemHolder();
    }

    public void Hide()
    {
        foreach (var item in Items) item.Hide();
    }
    public void Refresh()
    {
        foreach (var item in Items) item.Refresh();
    }

    public void OnScroll(ScrollView scroll)
    {
        if (!View.Exists()) return;
        View.UpdateTitlePosition(scroll);
        foreach (var item in Items)
            if (item.ViewHolderTransform is { } holder && holder.RectOverlaps(scroll.Viewport)) item.Show();
            else item.Hide();
    }

    public Node? GetItemToCenterByBundleId(long bundleId)
        => (bundleId == 0 ? Items.FirstOrDefault() : Items.Find(i => i.Bundle.Id == bundleId))?.ViewHolderTransform;

    public void Dispose()
    {
        Hide();
        if (View.Exists()) View.Node.Destroy();
    }
}

public class DaubersSubCategory(ICategory section, IItemsCategory parent, DaubersSubCategoryViewFactory views, IDauberItemFactory items)
    : ItemsSubCategory<DauberItem>(section, parent, views, items);

public class CardSkinsSubCategory(
    ICategory section,
    IItemsCategory parent,
    CardSkinsSubCategoryViewFactory views,
    ICardSkinItemFactory items) : ItemsSubCategory<CardSkinItem>(section, parent, views, items);

public class AvatarFramesSubCategory(
    ICategory section,
    IItemsCategory parent,
    AvatarFramesSubCategoryViewFactory views,
    IAvatarFrameItemFactory items) : ItemsSubCategory<AvatarFrameItem>(section, parent, views, items);

public class DaubersCategory(
    Container container,
    WindowGameItemsShopController window,
    DaubersSubCategoryViewFactory views,
    DaubersCategoryView view,
    DaubersShopCategoryManager manager,
    GameItemsShopConfig config)
    : ItemsCategory(window, views, view, manager.ShopCategory, config.DauberTabEnabled)
{
    protected override IItemsSubCategory CreateSubCategory(ICategory section) => container.Create<DaubersSubCategory>(section, this);
}

public class CardSkinsCategory(
    Container container,
    WindowGameItemsShopController window,
    CardSkinsSubCategoryViewFactory views,
    CardSkinsCategoryView view,
    CardSkinsShopCategoryManager manager,
    GameItemsShopConfig config)
    : ItemsCategory(window, views, view, manager.ShopCategory, config.CardTabEnabled)
{
    protected override IItemsSubCategory CreateSubCategory(ICategory section) => container.Create<CardSkinsSubCategory>(section, this);
}

public class AvatarFramesCategory(
    Container container,
    WindowGameItemsShopController window,
    AvatarFramesSubCategoryViewFactory views,
    AvatarFramesCategoryView view,
    AvatarFramesShopCategoryManager manager,
    GameItemsShopConfig config)
    : ItemsCategory(window, views, view, manager.ShopCategory, config.AvatarTabEnabled)
{
    protected override IItemsSubCategory CreateSubCategory(ICategory section) => container.Create<AvatarFramesSubCategory>(section, this);
}
