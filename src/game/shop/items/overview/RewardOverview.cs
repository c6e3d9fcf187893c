using Orb.Common.Client.gui.ugui;
using Orb.Framework.AssetsManager;
using Orb.Framework.Core.Factories;
using Orb.Framework.Inventory.UI.RewardOverview;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Inventory
{
    /// <summary>What somebody gets.</summary>
    public interface IBundleContent
    {
        IReadOnlyList<IBundleContentItem>? Items { get; set; }
    }

    public class BundleContent : IBundleContent
    {
        public IReadOnlyList<IBundleContentItem>? Items { get; set; }
    }

    public class BundleContentItem : IBundleContentItem
    {
        public MerchandiseType Type { get; set; }
        public long ExternalItemId { get; set; }
        public long Amount { get; set; }
    }

    /// <summary>For a game that wants the window; this one shows each reward in a window of its own.</summary>
    public class InventoryInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<RewardOverviewWindowFactory>();
            Container.Bind<UI.WindowMapper>();
        }
    }
}

namespace Orb.Framework.Inventory.UI
{
    public class WindowMapper(IWindowRegistration windowRegistration, RewardOverviewWindowFactory factory) : IInitializable
    {
        public void Initialize() => windowRegistration.Register<RewardOverviewWindowController>(factory.CreateWindow);
    }
}

namespace Orb.Framework.Inventory.UI.RewardOverview
{
    public class RewardOverviewWindowParameters(IBundleContent bundleContent) : IWindowParameters
    {
        public IBundleContent BundleContent => bundleContent;
    }

    public class RewardOverviewWindowModel : ParameterizedWindowModel<RewardOverviewWindowParameters>;

    /// <summary>Lists the content of a bundle as rewards.</summary>
    [WindowLayer(WindowLayer.Dialog)]
    public class RewardOverviewWindowController : WindowController<RewardOverviewWindowView, RewardOverviewWindowModel>
    {
        protected override void OnApplyView(RewardOverviewWindowView view) => view.CloseButtonClicked += Close;
    }

    /// <summary>Views from content that may have to be fetched first.</summary>
    public class RewardOverviewWindowFactory(Container container, IResourceManager resourceManager) : Factory(container)
    {
        public const string RewardOverviewWindowKey = "Inventory/RewardOverview.prefab",
            RewardOverviewWindowItemKey = "Inventory/ItemRewardOverview.prefab";

        public async void CreateWindow(Node parent, Action<IWindowView> ready)
        {
            if (await Load<RewardOverviewWindowView>(RewardOverviewWindowKey, parent) is { } view) ready(view);
        }

        public async Task<RewardOverviewWindowItem?> CreateItem(IBundleContentItem content, Node parent)
        {
            var item = await Load<RewardOverviewWindowItem>(RewardOverviewWindowItemKey, parent);
            item?.Init(content);
            return item;
        }

        async Task<T?> Load<T>(string key, Node parent) where T : Component
        {
            if (!await resourceManager.IsReadyToUse(key)) await resourceManager.DownloadAsset(key);
            var view = await resourceManager.InstantiateAsync<T>(key, parent);
            if (view != null) DiContainer.InjectTree(view.Node);
            return view;
        }
    }

    public class RewardOverviewWindowView : WindowView<RewardOverviewWindowModel>
    {
        [Inject(Optional = true)] readonly RewardOverviewWindowFactory? _factory = null;
        Node _container = null!;

        public event Action? CloseButtonClicked;
        public List<RewardOverviewWindowItem> Items { get; private set; } = [];

        [ViewTemplate(RewardOverviewWindowFactory.RewardOverviewWindowKey)]
        static Node Build()
        {
            var view = Build<RewardOverviewWindowView>("", 460, 420);
            view._container = Kit.Scroll(view.Look.Content).Content!;
            return view.Node;
        }

        protected override void OnApplyModel(RewardOverviewWindowModel model) => Look.Title = Text("LB_REWARD");
        protected override void CloseButtonClickHandler() => CloseButtonClicked?.Invoke();
        protected virtual void OnRewardItemCreated(RewardOverviewWindowItem item) { }

        [ViewSample(RewardOverviewWindowFactory.RewardOverviewWindowKey)]
        static void Sample(Node node)
        {
            Show(node);
            foreach (var name in new[] { "Aurora", "Marina", "Corona" })
                Templates.Build(RewardOverviewWindowFactory.RewardOverviewWindowItemKey, node.Get<RewardOverviewWindowView>()!._container)!
                    .Get<RewardOverviewWindowItem>()!.ItemName.Text = name;
        }

        /// <summary>One after the other, in the order of the content.</summary>
        protected override async void OnShowBeginEvent()
        {
            List<RewardOverviewWindowItem> mine = Items = [];
            foreach (var content in Model.Parameters?.BundleContent.Items ?? [])
            {
                if (_factory == null || await _factory.CreateItem(content, _container) is not { } item) return;
                // Shown again, or closed, while an entry was on its way.
                if (mine != Items || !Node.Exists())
                {
                    item.Node.Destroy();
                    return;
                }
                mine.Add(item);
                OnRewardItemCreated(item);
            }
        }
    }

    /// <summary>One reward. A game shows in it whatever it knows of the content.</summary>
    public class RewardOverviewWindowItem : RectTransformPanel
    {
        public PictureLook ItemIcon { get; private set; } = null!;
        public Label ItemName { get; private set; } = null!;

        [ViewTemplate(RewardOverviewWindowFactory.RewardOverviewWindowItemKey)]
        static Node Build()
        {
            var node = new Node("Reward") { SizeDelta = new(390, 64) };
            var item = node.Add<RewardOverviewWindowItem>();
            Kit.Row(node, 0, 64).Inside();
            item.ItemIcon = Kit.Icon(node, "gift", shadow: true).Centred(38, 32, 44);
            item.ItemName = Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Left, "Name").Inside(76, 0, 12);
            return node;
        }

        public virtual void Init(IBundleContentItem content) { }

        [ViewSample(RewardOverviewWindowFactory.RewardOverviewWindowItemKey)]
        static void Sample(Node node) => node.Get<RewardOverviewWindowItem>()!.ItemName.Text = "Aurora";
    }
}
