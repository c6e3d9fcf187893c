using Orb.Bingo.Factories;
using Orb.Bingo.Resource;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Shop.Data.Entities;
using Orb.Game.Kit;

namespace Orb.Bingo.GameItemsShop;

/// <summary>Two shelves with a title that stays in sight while its section does.</summary>
public abstract class ItemsSubCategoryView : RectTransformPanel
{
    const float Margin = 14, Card = 164, Gap = 11, Top = 55, Between = 30;
    Label title = null!;

    /// <summary>Where the items stand.</summary>
    public Node ItemsHolder { get; private set; } = null!;
    Node Sign => title.Node.Parent!;

    protected static Node Build<T>() where T : ItemsSubCategoryView, new()
    {
        var node = new Node(typeof(T).Name) { SizeDelta = new(0, 534) };
        var view = node.Add<T>();
        foreach (var y in (ReadOnlySpan<float>)[265, 507])
        {
            var plank = Kit.Plank(node).Node;
            plank.AnchorMin = new(0, 1);
            plank.AnchorMax = new(1, 1);
            plank.Pivot = new(.5f, 1);
            plank.SizeDelta = new(-12, 14);
            plank.AnchoredPosition = new(0, -y);
        }
        view.ItemsHolder = new Node("Items", node);
        var sign = Kit.Sign(node, radius: 11, bolts: false);
        view.title = Kit.Text(sign, "", Fonts.Subtitle.At(21), Hue.Cream).Inside(14, 0, 14);
        return node;
    }

    public void ApplyModel(ItemsSubCategoryModel model)
    {
        var section = model.ShopSubCategory;
        title.Text = string.IsNullOrEmpty(section.NameKey) ? "UnnamedCategory" : Env.GetString(section.NameKey, section.NameKey)!;
        var columns = Math.Max(1, (section.Bundles.Count(b => b.IsBundleVisible()) + 1) / 2);
        var width = columns * (Card + Gap) - Gap;
        Node.Width = width + Margin * 2;
        ItemsHolder.Place(Margin, Top, width, 212 * 2 + Between);
        var grid = ItemsHolder.Add<GridLayout>();
        (grid.Cell, grid.Spacing, grid.Fit, grid.Count) = (new(Card, 212), new(Gap, Between), GridFit.FixedColumns, columns);
        Sign.Place(Margin, 9, Math.Min(Kit.Measure(title.Text, title.Style) + 40, width), 38);
    }

    public void UpdateTitlePosition(ScrollView scroll)
    {
        var edge = Node.ToLocal(scroll.Viewport.ToWorld(scroll.Viewport.Rect.Min)).X - Node.Rect.Min.X;
        Sign.Place(Math.Clamp(edge + Margin, Margin, Math.Max(Margin, Node.Size.X - Sign.Size.X - Margin)), 9, Sign.Size.X, 38);
    }

    /// <summary>An item in each state.</summary>
    [ViewSample("Daubers/DaubersSubCategory"), ViewSample("CardSkins/CardSkinsSubCategory"),
     ViewSample("AvatarFrames/AvatarFramesSubCategory")]
    static void Sample(Node node)
    {
        var view = node.Get<ItemsSubCategoryView>()!;
        var (item, title) = view switch
        {
            DaubersSubCategoryView => ("Daubers/DauberItem", "LB_DAUBERS"),
            CardSkinsSubCategoryView => ("CardSkins/CardSkinItem", "LB_CARDSKINS"),
            _ => ("AvatarFrames/AvatarFrameItem", "LB_AVATAR_FRAMES")
        };
        var section = new Category(1) { NameKey = Text(title) };
        section.Children.AddRange(ItemView.Samples.Select((_, i) => new Bundle(i)));
        view.ApplyModel(new(section));
        for (var i = 0; i < ItemView.Samples.Length; i++) Templates.Build(item, view.ItemsHolder)!.Get<ItemView>()!.ShowSample(i);
    }
}

public sealed class DaubersSubCategoryView : ItemsSubCategoryView
{
    [ViewTemplate("Daubers/DaubersSubCategory")] static Node Build() => Build<DaubersSubCategoryView>();
}

public sealed class CardSkinsSubCategoryView : ItemsSubCategoryView
{
    [ViewTemplate("CardSkins/CardSkinsSubCategory")] static Node Build() => Build<CardSkinsSubCategoryView>();
}

public sealed class AvatarFramesSubCategoryView : ItemsSubCategoryView
{
    [ViewTemplate("AvatarFrames/AvatarFramesSubCategory")] static Node Build() => Build<AvatarFramesSubCategoryView>();
}

/// <summary>Makes the sections of a tab and the pictures that lead to them.</summary>
public abstract class ItemsSubCategoryViewFactory : FactoryBase
{
    const string Feature = "GameItemShopSubCategories", Atlas = "categories";

    /// <summary>Pictures that the program brings, by the type of the section.</summary>
    static readonly (int Type, string Icon)[] icons = [(7, "ball"), (8, "team"), (9, "cake"), (10, "wheel"), (11, "vip")];

    readonly IBingoResourceManager resources;

    protected ItemsSubCategoryViewFactory(Container container, IAddressableManager addressableManager, IBingoResourceManager resources) :
        base(container, addressableManager)
    {
        this.resources = resources;
        Sprite[] sprites =
        [
            .. icons.SelectMany(i => new[]
                { Picture($"category_{i.Type:000}", i.Icon, 1), Picture($"category_{i.Type}_mask", i.Icon, .35f) })
        ];
        BuiltInContent.Add(Feature, new SpriteAtlas(Atlas, sprites), CategoryName);

        static Sprite Picture(string name, string icon, float alpha)
            => new(name, 64, 64, c => c.Icon(icon, 32, 32 + (alpha < 1 ? 3 : 0), 62, alpha: alpha));
    }

    protected override string FeatureName => Feature;
    protected virtual string CategoryName => "";
    protected abstract string SubCategoryPrefabPath { get; }

    public ItemsSubCategoryView CreateSubCategoryView(ItemsSubCategoryModel model, Node parent)
    {
        var view = CreateObject<ItemsSubCategoryView>(resources.GetPrefabPath(SubCategoryPrefabPath)!, parent);
        view.ApplyModel(model);
        return view;
    }

    public async Task<SubCategoryToggle> CreateSubCategoryToggle(IItemsSubCategory section, SubCategoryToggleManager manager)
    {
        var toggle = CreateObject<SubCategoryToggle>(resources.GetPrefabPath("Core/SubcategoryToggle")!, manager.TogglesContainer);
        toggle.Init(section.ShopSubCategory.Id);
        var type = $"{section.ShopSubCategory.Type}";
        var (icon, mask) = (await GetSubCategoryImage(type), await GetSubCategoryMaskImage(type));
        if (toggle.Exists()) (toggle.Icon.Sprite, toggle.Mask.Sprite) = (icon, mask);
        return toggle;
    }

    async Task<Sprite?> GetSubCategoryImage(string id)
        => await LoadSpriteFromAtlasAsync(Atlas, "category_" + id.PadLeft(3, '0'), CategoryName) ?? Pictures.Get("icons/picture");
    Task<Sprite?> GetSubCategoryMaskImage(string id) => GetSubCategoryImage(id + "_mask");
}

public class DaubersSubCategoryViewFactory(Container container, IAddressableManager content, IBingoResourceManager resources)
    : ItemsSubCategoryViewFactory(container, content, resources)
{
    protected override string CategoryName => "Daubers";
    protected override string SubCategoryPrefabPath => "Daubers/DaubersSubCategory";
}

public class CardSkinsSubCategoryViewFactory(Container container, IAddressableManager content, IBingoResourceManager resources)
    : ItemsSubCategoryViewFactory(container, content, resources)
{
    protected override string CategoryName => "CardSkins";
    protected override string SubCategoryPrefabPath => "CardSkins/CardSkinsSubCategory";
}

public class AvatarFramesSubCategoryViewFactory(Container container, IAddressableManager content, IBingoResourceManager resources)
    : ItemsSubCategoryViewFactory(container, content, resources)
{
    protected override string CategoryName => "AvatarFrames";
    protected override string SubCategoryPrefabPath => "AvatarFrames/AvatarFramesSubCategory";
}
