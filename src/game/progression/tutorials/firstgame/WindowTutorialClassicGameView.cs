using Orb.Common.Client.gui.ugui;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Tutorial.ClassicGame;

public class WindowTutorialClassicGameView : WindowView<WindowTutorialClassicGameModel>
{
    static readonly string[] languages = ["EN", "DE", "FR", "ES"];

    Node themeContainer = null!, ballsTubeContainer = null!, prizesContainer = null!, panelContainer = null!, leaveButtonContainer = null!,
        overlayContainer = null!;
    Node? currentBackground, currentAnimations;
    MultiImage langChatImg = null!;

    public event Action? BackgroundUpdated;

    /// <summary>The last moment in which what it has borrowed still exists.</summary>
    public event Action? Leaving;

    public Node BallsTubeContainer => ballsTubeContainer;
    public Node PrizesContainer => prizesContainer;
    public Node PanelContainer => panelContainer;
    public Node LeaveButtonContainer => leaveButtonContainer;
    public Node OverlayContainer => overlayContainer;

    [ViewTemplate("Mobile/Tutorials/GameCore/TutorialRoom")]
    static Node Build()
    {
        var view = Build<WindowTutorialClassicGameView>();
        var node = view.Node;
        node.Add<HitArea>();
        view.themeContainer = Kit.Group(node, "Theme");
        view.currentBackground = Pier();
        view.currentBackground.SetParent(view.themeContainer);
        view.langChatImg = new Node("Language", node).Add<MultiImage>().At(18, 76, 44, 28);
        view.langChatImg.sprites = [.. languages.Select(Plaque)];
        view.ballsTubeContainer = Kit.Group(node, "Tube").At(84, 8, 706, 66);
        view.prizesContainer = Kit.Group(node, "Prizes").At(806, 10, 516, 62);
        view.panelContainer = Kit.Group(node, "Panels").At(100, 92, 732, 646);
        // Last, so that the Tab key leads first to what the host points at.
        view.leaveButtonContainer = Kit.Group(node, "LeaveRoom").At(12, 10, 56, 56);
        view.overlayContainer = Kit.Group(node, "Overlay");
        return node;
    }

    [ViewTemplate("Mobile/Tutorials/ThemesBackground")]
    static Node Pier()
    {
        var node = new Node("Background").Stretch();
        Kit.Scenery(node, Orb.Game.Kit.View.FirstGame);
        Kit.Lights(node, 92, 26, lit: false);
        return node;
    }

    /// <summary>In which language the chat speaks.</summary>
    static Sprite Plaque(string language) => new("lang_" + language, 44, 28, c =>
    {
        var r = Brush.Rect(0, 0, 44, 28);
        c.Round(r, 8, Hue.Sea700, Hue.Sea900);
        c.Rim(r, 8, 1.5f, Hue.Sea200);
        c.Label(language, r, Fonts.Small, Hue.Cream);
    });

    public void ShowLanguage(string? language)
    {
        langChatImg.SetSpriteWithPartialName(language);
        langChatImg.Node.Active = langChatImg.Sprite != null;
    }

    public void SetBackground(Node? background)
    {
        Replace(ref currentBackground, background, 0);
        BackgroundUpdated?.Invoke();
    }

    public void SetAnimations(Node? animations) => Replace(ref currentAnimations, animations, int.MaxValue);

    void Replace(ref Node? current, Node? next, int index)
    {
        current?.Destroy();
        current = next;
        if (next == null) return;
        next.SetParent(themeContainer);
        next.Index = index;
        Sort(next, Model?.Layer);
    }

    protected override void OnLayerChanged(Layer? layer)
    {
        base.OnLayerChanged(layer);
        Sort(currentBackground, layer);
        Sort(currentAnimations, layer);
    }

    static void Sort(Node? scenery, Layer? layer)
    {
        if (layer != null && scenery?.Get<Canvas>() is { } canvas) canvas.SortingLayer = layer.Name;
    }

    protected override void Close()
    {
        Leaving?.Invoke();
        base.Close();
    }

    [ViewSample("Mobile/Tutorials/GameCore/TutorialRoom")]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowTutorialClassicGameView>()!;
        view.ShowLanguage("EN");
        Templates.Build("Mobile/Tutorials/GameCore/Pomby", view.OverlayContainer);
        Templates.Build("Prefabs/mobile/LeaveRoomButton", view.LeaveButtonContainer);
        Templates.Build("Mobile/Tutorials/GameCore/BuyCardArrowsPointer", view.PanelContainer);
        Templates.Build("Mobile/Tutorials/GameCore/PointingHand", view.PanelContainer);
    }
}
