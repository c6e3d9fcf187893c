using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>Darkens the screen but for some places, which shine.</summary>
public class TutorialObjectGlassPane : TutorialObject<TutorialObjectTransform>
{
    const string ItemSettings = "GlassPaneItemSettings";

    readonly List<TutorialObjectGlassPaneItem> selectedAreas = [];
    Node glassPane = null!;

    [ViewTemplate("tutorial/TutorialObjectGlassPane")]
    static Node Build()
    {
        var node = new Node("GlassPane") { Active = false }.Stretch();
        var pane = node.Add<TutorialObjectGlassPane>();
        var body = Kit.Group(node, "Body");
        Kit.Piece(body, "Dark", static (c, r) => c.Round(r, 0, Hue.Sea950.A(.6f)), 0, "glass pane");
        pane.glassPane = Kit.Group(body, "Areas");
        pane.animator = TutorialPieces.Motion(node, from: 1);
        return node;
    }

    public override void Init(IReadOnlyDictionary<string, string?> settings) => HighlightArea(settings);

    public void HighlightArea(IReadOnlyDictionary<string, string?> settings)
    {
        if (settings.GetValueOrDefault(ItemSettings) is not { } json) return;
        var area = new TutorialObjectTransform();
        area.Overwrite(json);
        HighlightArea(area);
    }

    public void HighlightArea(TutorialObjectTransform area) => selectedAreas.Add(TutorialObjectGlassPaneItem.Create(area, glassPane));

    public void HighlightArea(bool deselectPrevious, params TutorialObjectTransform[] areas)
    {
        if (deselectPrevious) DeselectAll();
        foreach (var area in areas) HighlightArea(area);
    }

    public void DeselectAll()
    {
        foreach (var area in selectedAreas) area.Node.Destroy();
        selectedAreas.Clear();
    }
}

/// <summary>A place that shines.</summary>
public class TutorialObjectGlassPaneItem : Component
{
    [ViewTemplate("tutorial/TutorialObjectGlassPaneItem")]
    static Node Build()
    {
        var node = new Node("Area") { SizeDelta = new(100) };
        Kit.Piece(node, "Frame", static (c, r) => Guide.Frame(c, r, 24), 40, "guide frame");
        return node.Add<TutorialObjectGlassPaneItem>().Node;
    }

    public static TutorialObjectGlassPaneItem Create(TutorialObjectTransform area, Node parent)
    {
        var node = Templates.Build("tutorial/TutorialObjectGlassPaneItem", parent)!;
        node.AnchorMax = area.AnchorsMax;
        node.AnchorMin = area.AnchorsMin;
        node.Pivot = area.Pivot;
        node.SizeDelta = area.Size;
        (node.LocalPosition, node.Rotation, node.Scale) = (area.Position, area.Rotation.Z, area.Scale);
        return node.Get<TutorialObjectGlassPaneItem>()!;
    }
}
