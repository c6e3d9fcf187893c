using Orb.Bingo.Filter;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Region;

/// <summary>The player's language as one flag, which opens into a strip of all of them. A press on another one is his choice.</summary>
public class RegionSelector : Presenter<RegionSelectorView>
{
    readonly IRegionManager _regionManager;
    readonly IBingoRoomsFilterManager _filterManager;

    public RegionSelector(IRegionManager regionManager, IBingoRoomsFilterManager filterManager, Node? parent = null)
    {
        (_regionManager, _filterManager) = (regionManager, filterManager);
        view = Env.GetPrefab<RegionSelectorView>(RegionSelectorView.Template, parent)!;
        view.RegionSelected += language =>
        {
            _regionManager.RegionLanguage = language;
            Update();
        };
        Update();
    }

    public void Update() => view!.Show(
        (_filterManager.FilterForcedAndHidden() ?? []).Where(r => r.Lang != null).GroupBy(r => r.Lang!)
            .Select(r => (r.Key, r.Sum(room => room.Players))), _regionManager.RegionLanguage);
}

public class RegionSelectorView : RectTransformPanel
{
    public const string Template = "Room/RegionSelectorView";
    const float Edge = 6, Pitch = RegionButtonView.Width + Edge;

    readonly List<RegionButtonView> _buttons = [];
    string _region = "";
    bool _expanded;

    public event Action<string>? RegionSelected;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("RegionSelectorView");
        Kit.Sea(node, "Ground");
        return node.Add<RegionSelectorView>().Node;
    }

    public void Show(IEnumerable<(string Language, int Players)> regions, string region)
    {
        _region = region;
        foreach (var old in _buttons) old.Node.Destroy();
        _buttons.Clear();
        foreach (var (language, players) in regions) _buttons.Add(RegionButtonView.Create(Node, language, players, Press));
        Arrange();
    }

    void Press(string language)
    {
        _expanded = !_expanded;
        Arrange();
        if (!_expanded && language != _region) RegionSelected?.Invoke(language);
    }

    /// <summary>The player's own comes first, and never goes.</summary>
    void Arrange()
    {
        var place = 0;
        foreach (var button in _buttons.OrderBy(b => b.Language != _region))
        {
            button.Node.Active = _expanded || place == 0;
            if (button.Node.Active) button.Node.At(Edge + place++ * Pitch, Edge, RegionButtonView.Width, RegionButtonView.Height);
        }
        Node.Size = new(place * Pitch + Edge, RegionButtonView.Height + 2 * Edge);
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<RegionSelectorView>()!;
        view.Show([("en", 1284), ("de", 642), ("es", 205), ("fr", 188), ("international", 2040)], "de");
        view.Press("de");
    }
}

public class RegionButtonView : RectTransformPanel
{
    public const float Width = 112, Height = 46;

    public string Language { get; private set; } = "";

    public static RegionButtonView Create(Node parent, string language, int players, Action<string> pressed)
    {
        var button = Kit.BareButton<Button>(parent, ButtonHue.DarkBlue, () => pressed(language), "Region_" + language);
        var (face, flag) = (button.Node.Get<ButtonLook>()!.Face, language.ToUpperInvariant());
        Kit.Piece(face, "Flag", (c, r) => Flag.Draw(c, r, flag), 6, ("flag", flag)).Node.Dock(0, .5f, 12, 0, 32, 21);
        Kit.Text(face, $"{players}", Fonts.Strong.At(16), Hue.Cream, Align.Left, "Players").Inside(51, 0, 8);
        var view = button.Node.Add<RegionButtonView>();
        view.Language = language;
        return view;
    }
}
