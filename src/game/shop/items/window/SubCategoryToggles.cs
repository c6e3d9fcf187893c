using System.Numerics;
using Orb.Bingo.GameItemsShop;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

/// <summary>Leads to a section.</summary>
public class SubCategoryToggle : Button
{
    public PictureLook Icon { get; private set; } = null!;

    /// <summary>Behind the icon.</summary>
    public PictureLook Mask { get; private set; } = null!;
    public long SubCategoryId { get; private set; }

    [ViewTemplate("Core/SubcategoryToggle")]
    static Node Build()
    {
        var node = new Node("Section") { SizeDelta = new(70, 38) };
        node.Add<HitArea>();
        var toggle = node.Add<SubCategoryToggle>();
        toggle.Mask = new Node("Mask", node).Add<PictureLook>().Centred(35, 19, 31);
        toggle.Icon = new Node("Icon", node).Add<PictureLook>().Centred(35, 19, 31);
        toggle.LooksChanged += c => toggle.Icon.Node.Scale = new(c.State is ControlState.Hover or ControlState.Selected ? 1.14f : 1);
        return node;
    }

    public void Init(long subCategoryId) => SubCategoryId = subCategoryId;

    [ViewSample("Core/SubcategoryToggle")]
    static void Sample(Node node) => node.Get<SubCategoryToggle>()!.Icon.Source = "icons/ball";
}

/// <summary>A row of pictures, one for each section. A golden plate slides behind the one in view.</summary>
public class SubCategoryToggleManager : Component
{
    const float Step = 76, Speed = 6.3f;

    readonly List<SubCategoryToggle> toggles = [];
    Node toggleMask = null!;
    Vector2 target;
    int round;

    public event Action<long>? ToggleSubCategoryClicked;
    public Node TogglesContainer => Node;

    public static SubCategoryToggleManager Build(Node parent)
    {
        var node = new Node("Toggles", parent) { SizeDelta = new(0, 38) };
        var manager = node.Add<SubCategoryToggleManager>();
        manager.toggleMask = Kit.Piece(node, "Chosen", static (c, r) => Shelves.Choice(c, r), 0, "section choice").Node;
        (manager.toggleMask.AnchorMin, manager.toggleMask.AnchorMax, manager.toggleMask.SizeDelta) = (new(.5f), new(.5f), new(70, 38));
        return manager;
    }

    public async Task Init(IReadOnlyList<IItemsSubCategory> sections, ItemsSubCategoryViewFactory factory)
    {
        var mine = ++round;
        foreach (var toggle in toggles) toggle.Node.Destroy();
        toggles.Clear();
        Node.Width = sections.Count * Step;
        toggleMask.Active = sections.Count > 0;
        foreach (var section in sections)
        {
            var toggle = await factory.CreateSubCategoryToggle(section, this);
            // The tab may have been opened again, or closed, meanwhile.
            if (mine != round || !Node.Exists())
            {
                toggle.Node.Destroy();
                return;
            }
            toggle.Node.AnchoredPosition = new((toggles.Count - (sections.Count - 1) / 2f) * Step, 0);
            toggle.Clicked += () => ClickSubCategory(toggle);
            toggles.Add(toggle);
        }
        SetSelectedSubCategoryByIndex(0, true);
    }

    public void SetSelectedSubCategoryByIndex(int index, bool instant)
    {
        if (index < toggles.Count) SetTogglePosition(toggles[index], instant);
    }

    public void SetSelectedSubCategory(long id, bool instant)
    {
        if (toggles.Count > 0) SetTogglePosition(toggles.Find(t => t.SubCategoryId == id) ?? toggles[0], instant);
    }

    public void ClickSubCategory(SubCategoryToggle toggle)
    {
        SetTogglePosition(toggle, false);
        ToggleSubCategoryClicked?.Invoke(toggle.SubCategoryId);
    }

    void SetTogglePosition(SubCategoryToggle toggle, bool instant)
    {
        target = toggle.Node.AnchoredPosition;
        if (instant) toggleMask.AnchoredPosition = target;
    }

    protected override void OnLateUpdate()
    {
        var way = target - toggleMask.AnchoredPosition;
        if (way == default) return;
        toggleMask.AnchoredPosition =
            way.Length() < .3f ? target : toggleMask.AnchoredPosition + way * (1 - MathF.Exp(-Clock.RealDelta * Speed));
    }
}
