using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop.Mobile;

/// <summary>A page of the shop.</summary>
public interface IFullScreenShopTabController : IController
{
    ShopTab ShopPageType { get; }
}

/// <summary>A page that can close the whole shop.</summary>
public interface IFullScreenShopTabManipulation : IFullScreenShopTabController
{
    Action? CloseShop { get; set; }
}

public interface IShopPageModel : IModel;

public interface IFullScreenShopTabManager : IViewManager
{
    /// <summary>Says which page belongs to a tab.</summary>
    void RegisterTab<TController>(ShopTab tab, Action<Node, IParameters?, Action<IView>> create)
        where TController : IFullScreenShopTabController, new();

    /// <summary>Opens the page of a tab, or that of coins where there is none.</summary>
    IFullScreenShopTabController OpenFullScreenShopTab(ShopTab toggleType, Node parent);
}

public class FullScreenShopTabManager(IControllerFactory controllerFactory, IWindowManagerFactory windowManagerFactory)
    : ViewManager(controllerFactory, windowManagerFactory), IFullScreenShopTabManager
{
    readonly Dictionary<ShopTab, Func<Node, IFullScreenShopTabController>> pages = [];

    public void RegisterTab<TController>(ShopTab tab, Action<Node, IParameters?, Action<IView>> create)
        where TController : IFullScreenShopTabController, new()
    {
        Register<TController>(create);
        pages[tab] = parent => Open<TController>(null, parent);
    }

    public IFullScreenShopTabController OpenFullScreenShopTab(ShopTab toggleType, Node parent)
        => pages.GetValueOrDefault(toggleType, pages[ShopTab.Coins])(parent);
}

/// <summary>A page whose offers stand side by side, in the middle of the room that the shop has for it.</summary>
public abstract class ShopPageView<TModel> : View<TModel> where TModel : class, IModel
{
    protected const float Gap = 14, Margin = 14;

    [NotCopied] MessageLook? notice;

    /// <summary>What hangs here is an offer.</summary>
    public Node Items { get; protected set; } = null!;

    /// <summary>As wide as the offers are together.</summary>
    public float Width { get; private set; }
    public event Action? Arranged;

    protected List<Node> All => [.. Items.Children.Where(c => c is { Destroyed: false, Active: true })];
    protected virtual float Room => Items.Size.X;

    protected static TView Build<TView>() where TView : ShopPageView<TModel>, new()
    {
        var view = new Node(typeof(TView).Name).Stretch().Add<TView>();
        view.Items = Kit.Group(view.Node, "Offers");
        return view;
    }

    /// <summary>After offers have come or gone.</summary>
    public virtual void Arrange()
    {
        var items = All;
        Width = Math.Max(0, items.Sum(i => i.Size.X) + Gap * (items.Count - 1));
        var x = Math.Max(0, (Room - Width) / 2);
        foreach (var item in items)
        {
            item.Place(x, Margin, item.Size.X, item.Size.Y);
            x += item.Size.X + Gap;
        }
        Arranged?.Invoke();
    }

    /// <summary>Says something in the place of the offers; empty takes it away.</summary>
    public void Tell(string text)
    {
        notice?.Node.Destroy();
        notice = text == "" ? null : Kit.Message(Node, 667, 250, text);
    }

    public void Dispose()
    {
        if (!Destroyed) Node.Destroy();
    }

    /// <summary>For samples: a new offer, still empty.</summary>
    protected T Offer<T>(string template) where T : ShopItemView => Templates.Build(template, Items)!.Get<T>()!;
}

public static class ShopPageBindings
{
    /// <summary>Gives a tab of the shop its page. The page's view is built from the template of this name.</summary>
    public static void BindShopPage<TController>(this Container container, ShopTab tab, string template)
        where TController : class, IFullScreenShopTabController, new() =>
        container.Bind<FullScreenShopTabMapper<TController>>().With(tab, template);

    sealed class FullScreenShopTabMapper<TController>(
        Container container,
        IFullScreenShopTabManager tabs,
        IBingoResourceManager resources,
        ShopTab tab,
        string template) : Factory(container), IInitializable
        where TController : class, IFullScreenShopTabController, new()
    {
        public void Initialize() => tabs.RegisterTab<TController>(tab,
            (parent, _, ready) => ready(CreateObject<IView>(resources.GetPrefabPath(template) ?? template, parent)));
    }
}
