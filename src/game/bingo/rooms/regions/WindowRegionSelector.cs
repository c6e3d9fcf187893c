using Orb.Bingo.Filter;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Region;

public class WindowRegionSelectorModel : WindowModel;

/// <summary>Lets the player choose in which language's rooms to play.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowRegionSelectorController : WindowController<WindowRegionSelectorView, WindowRegionSelectorModel>
{
    [Inject] readonly IRegionManager _regionManager = null!;
    [Inject] readonly IBingoRoomsFilterManager _bingoRoomsFilterManager = null!;

    protected override void OnApplyView(WindowRegionSelectorView view)
    {
        view.RegionSelectClick += OnSelected;
        foreach (var region in (_bingoRoomsFilterManager.FilterForcedAndHidden() ?? []).Where(r => r.Lang != null).GroupBy(r => r.Lang!))
            view.AddRegion(region.Key, region.Sum(r => r.Players), region.Key == _regionManager.RegionLanguage);
    }

    void OnSelected(string language)
    {
        _regionManager.RegionLanguage = language;
        Close();
    }
}

public class WindowRegionSelectorView : WindowView<WindowRegionSelectorModel>
{
    readonly List<RegionListElementView> _regions = [];
    Node _rows = null!;
    ToggleGroup _group = null!;
    Button _selectButton = null!;

    public event Action<string>? RegionSelectClick;

    [ViewTemplate("Room/RegionSelectorDialog")]
    static Node Build()
    {
        var view = Build<WindowRegionSelectorView>("", 440, 222);
        var body = view.Look.Content;
        view._rows = Kit.Scroll(body, 6).Inside(0, 0, 0, 66).Content!;
        view._group = view._rows.Add<ToggleGroup>();
        view._selectButton = Kit.Button(body, "");
        view._selectButton.Node.Dock(.5f, 0, 0, 0, 240, 52);
        return view.Node;
    }

    protected override void OnApplyModel(WindowRegionSelectorModel model)
    {
        Look.Title = Text("LB_REGION");
        _selectButton.SetText(Text("LB_SELECT"));
        _selectButton.Clicked += () =>
        {
            if (_regions.Find(r => r.Selected) is { } chosen) RegionSelectClick?.Invoke(chosen.Language);
        };
        UpdateSelectButton();
    }

    public void AddRegion(string language, int players, bool selected)
    {
        var row = Templates.Build("Room/RowLanguage", _rows)!.Get<RegionListElementView>()!;
        row.Init(language, players, selected, _group, UpdateSelectButton);
        _regions.Add(row);
        Look.Node.Height = MathF.Min(500, 162 + _regions.Count * 60);
        UpdateSelectButton();
    }

    void UpdateSelectButton() => _selectButton.Interactable = _regions.Exists(r => r.Selected);

    [ViewSample("Room/RegionSelectorDialog")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowRegionSelectorView>()!;
        foreach (var (language, players) in new[]
            { ("en", 1284), ("de", 642), ("nl", 311), ("es", 205), ("fr", 188), ("it", 97), ("pt", 64), ("international", 2040) })
            view.AddRegion(language, players, language == "de");
    }
}

/// <summary>One language with its players.</summary>
public class RegionListElementView : Component
{
    Toggle toggle = null!;
    Label languageLabel = null!, playersLabel = null!;
    Still ground = null!, flag = null!;
    Node check = null!;

    public string Language { get; private set; } = "";
    public bool Selected { get => toggle.On; set => toggle.On = value; }

    [ViewTemplate("Room/RowLanguage")]
    static Node Build()
    {
        var node = new Node("RowLanguage") { SizeDelta = new(380, 54) };
        var view = node.Add<RegionListElementView>();
        (view.toggle, view.ground) = (node.Add<Toggle>(), node.Add<Still>());
        view.ground.HitTarget = true;
        view.flag = Kit.Piece(node, "Flag", static (_, _) => { });
        view.flag.Node.Dock(0, .5f, 12, 0, 45, 30);
        view.languageLabel = Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Left).Inside(72, 0, 130);
        Kit.Icon(node, "players").Node.Dock(1, .5f, -104, 0, 26, 26);
        view.playersLabel = Kit.Text(node, "", Fonts.Label, Hue.Ink, Align.Left, "Players");
        view.playersLabel.Node.Dock(1, .5f, -44, 0, 54, 26);
        view.check = Kit.Icon(node, "check").Node.Dock(1, .5f, -10, 0, 26, 26);
        return node;
    }

    [ViewSample("Room/RowLanguage")]
    static void Sample(Node node) => node.Get<RegionListElementView>()!.Init("de", 642, true, node.Add<ToggleGroup>(), static () => { });

    public void Init(string language, int players, bool selected, ToggleGroup group, Action changed)
    {
        Language = language;
        var upper = language.ToUpperInvariant();
        languageLabel.Text = Text("LB_" + upper);
        playersLabel.Text = $"{players}";
        flag.Show((c, r) => Flag.Draw(c, r, upper), 6, ("flag", upper));
        toggle.Group = group;
        toggle.SetWithoutEvent(selected);
        toggle.LooksChanged += Light;
        toggle.Changed += _ => changed();
        Light(toggle);
    }

    void Light(Selectable control)
    {
        var (own, even, hover) = (toggle.On, Node.Index % 2 == 0,
            control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected);
        ground.Show((c, r) =>
        {
            Panel.Row(c, r, even, own: own);
            if (hover && !own) c.Rim(r, 12, 2, Hue.Brass);
        }, 8, ("region", own, even, hover));
        check.Active = own;
    }
}
