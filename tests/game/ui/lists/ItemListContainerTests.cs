/*
 * Drives a titled list of items through its controller and compares the names of the visible
 * nodes. The container binds a factory that makes plain nodes as views, and the list's own factory
 * yields a controller for the given view. Each row writes its item into the name of its node, so
 * Shown can read title, rows and closing space as one string. With Slow set, views come only when
 * a test calls Arrive, which leaves time to change the list between a request and its row.
 */
using Orb.Framework.AssetsManager;
using Orb.Framework.UI.ItemListContainer;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class ItemListContainerTests : IDisposable
{
    sealed record Item(string Id, int Rank) : IItemModel
    {
        public string GetId() => Id;
    }

    sealed class Model : ItemListContainerModel<Item>;

    sealed class Title : ItemTitle
    {
        public override void SetTitleText(string newTitle) => Name = newTitle;
    }

    sealed class Row : ItemView<Item>
    {
        public override void Init(Item model) => Name = model.Id + model.Rank;
    }

    sealed class View : ItemListContainerView<Item, Row>
    {
        protected override string TitlePrefabPath => "title";
        protected override string EmptySpacePrefabPath => "space";
        protected override string ItemPrefabPath => "row";
        public override void FilterItems(string filter)
        {
            // The filter is matched against id and rank together, as Init joins them in the name.
            // Rows are hidden and not removed, so they can come back.
            foreach (var row in ItemViews) row.Node.Active = row.Name.Contains(filter);
        }
    }

    sealed class Controller : ItemListContainerController<Model, View, Item, Row>
    {
        public bool Ended;
        public override void Dispose() => Ended = true;
    }

    sealed class Factory(Container container) : ItemListContainerFactory<Controller, Model, View, Item, Row>(container);

    /// <summary>Views come at once, or when the test lets them.</summary>
    sealed class Views : IEngineBehaviourFactory
    {
        public bool Slow;
        readonly List<Action> waiting = [];
        public void Arrive()
        {
            // The queue is copied and emptied before it runs, since finishing a task can run its
            // continuation at once, and that may ask for further views. Those wait for the next
            // Arrive instead of changing the list under the loop.
            var all = waiting.ToArray();
            waiting.Clear();
            foreach (var a in all) a();
        }

        Task<T> Make<T>(Func<T> make)
        {
            if (!Slow) return Task.FromResult(make());
            var result = new TaskCompletionSource<T>();
            waiting.Add(() => result.SetResult(make()));
            return result.Task;
        }

        /// <summary>
        /// The path alone decides between Row and Title; if the component is not a T, the cast
        /// gives null.
        /// </summary>
        public Task<T?> Create<T>(string path, Node? parent) where T : class =>
            Make(() => (path == "row" ? new Node(path, parent).Add<Row>() : (Component)new Node(path, parent).Add<Title>()) as T);
        public Task<Node> Create(string path, Node? parent) => Make(() => new Node(path, parent));
    }

    readonly Stage stage = new();
    readonly Container container = new();
    readonly Views views = new();
    readonly View view;
    readonly Controller list;

    public ItemListContainerTests()
    {
        container.BindInstance<IEngineBehaviourFactory>(views);
        container.Bind<Factory>();
        view = new Node("panel", stage.Canvas).Add<View>();
        (view.AutoDisableWhenEmpty, view.ContainerName) = (true, "Friends");
        list = container.Resolve<Factory>().Create(view);
    }

    public void Dispose()
    {
        container.Dispose();
        stage.Dispose();
    }

    /// <summary>
    /// Takes the active children in their order under the panel, so that both sorting and filtering
    /// can be seen in the string.
    /// </summary>
    string Shown => view.Node.Active ? string.Join(' ', view.Node.Children.Where(c => c.Active).Select(c => c.Name)) : "hidden";

    [Fact]
    public void Rows_follow_the_items()
    {
        Assert.Equal("hidden", Shown);
        list.AddToList("a", new("a", 3));
        list.AddToList("b", new("b", 1));
        list.AddToList("c", new("c", 2));
        Assert.Equal("Friends a3 b1 c2 space", Shown);
        list.UpdateListElement("b", new("b", 7));
        list.RemoveFromList("a");
        // An id that is not in the list is passed over without an exception.
        list.RemoveFromList("nobody");
        Assert.Equal("Friends b7 c2 space", Shown);
        list.SortItems((x, y) => x.Rank - y.Rank);
        Assert.Equal("Friends c2 b7 space", Shown);
        list.FilterItems("b");
        Assert.Equal("Friends b7 space", Shown);
        list.ClearFilter();
        list.Clear();
        Assert.Equal(("hidden", 0), (Shown, list.GetItemsCount()));
        list.AddToList("a", new("a", 4));
        Assert.Equal("Friends a4 space", Shown);
        // The controller ends with the container that resolved its factory. The teardown disposes
        // the container once more, so a second call must be possible.
        container.Dispose();
        Assert.True(list.Ended);
    }

    [Fact]
    public void What_happens_while_a_row_is_loaded_counts()
    {
        views.Slow = true;
        list.AddToList("a", new("a", 1));
        list.AddToList("b", new("b", 1));
        // Several rounds are run because a view that arrives may lead to the request for another.
        for (var i = 0; i < 3; i++) views.Arrive();
        Assert.Equal("Friends a1 b1 space", Shown);
        // No new row arrives until the call of Arrive below. Removing and adding again puts b and
        // then a at the end, the last rank given wins (b2, a6), and c, removed while it was
        // loading, must not turn up late.
        list.RemoveFromList("b");
        list.AddToList("b", new("b", 1));
        list.UpdateListElement("b", new("b", 2));
        list.AddToList("c", new("c", 1));
        list.RemoveFromList("c");
        list.RemoveFromList("a");
        list.AddToList("a", new("a", 5));
        list.RemoveFromList("a");
        list.AddToList("a", new("a", 6));
        views.Arrive();
        Assert.Equal("Friends b2 a6 space", Shown);
    }
}
