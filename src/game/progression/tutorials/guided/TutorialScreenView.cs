using Orb.Common.Client.gui.ugui;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>On it lies what explains. It may keep the player from pressing anything below.</summary>
public class TutorialScreenView : RectTransformPanel
{
    /// <summary>Above the game's windows, and below questions and notices of trouble.</summary>
    public const string Layer = WindowLayer.Notification;

    HitArea inputBlocker = null!;

    [ViewTemplate("tutorial/TutorialScreen")]
    static Node Build()
    {
        var node = new Node("TutorialScreen").Stretch();
        var screen = node.Add<TutorialScreenView>();
        node.Add<Canvas>().Sort(Layer, 0);
        screen.inputBlocker = new Node("InputBlocker", node).Stretch().Add<HitArea>();
        return node;
    }

    /// <summary>An explanation that lets the player go on lies below all windows.</summary>
    public bool InputBlocked
    {
        set
        {
            inputBlocker.HitTarget = value;
            Get<Canvas>()!.SortingLayer = value ? Layer : WindowLayer.Screen;
        }
    }
}
