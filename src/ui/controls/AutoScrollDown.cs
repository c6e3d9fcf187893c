using Orb.Common.Chat;

namespace Orb.Common.Client.gui.scripts;

/// <summary>
/// Keeps the newest line of a chat in sight until the player scrolls up, and again from when he is back at the end.
/// It stands above the scroll view, whose content must hang from its top: then the player's place stays as the content grows.
/// </summary>
public class AutoScrollDown : Component
{
    /// <summary>Units from the end that still count as the end.</summary>
    const float THRESHOLD = 2;

    ScrollView? scroll;
    [NotCopied] (float Content, float Window) size;
    float _scrollPosY;

    public bool AutoScrolling { get; private set; } = true;

    /// <summary>0 at the end, 1 at the first line.</summary>
    public event Action<float>? OnScrollPosYChange;

    protected override void OnStart()
    {
        scroll = Node.GetInChildren<ScrollView>(inactive: true);
        if (scroll == null) return;
        scroll.Changed = _ => AutoScrollDownImpl();
        Reset();
    }

    protected override void OnDisable()
    {
        ReInit();
        Container.Root?.TryResolve<IScrollDownButtonController>()?.DestroyButton();
    }

    /// <summary>Goes to the end, for instance when there is another text.</summary>
    public void ReInit()
    {
        if (scroll.Exists()) Reset();
    }

    void Reset()
    {
        scroll!.Stop();
        AutoScrolling = true;
        GoDown();
    }

    void GoDown()
    {
        scroll!.VerticalPosition = 0;
        Remember();
    }

    bool Remember()
    {
        var now = (scroll!.Content?.Height ?? 0, scroll.Viewport.Height);
        if (size == now) return false;
        size = now;
        return true;
    }

    void AutoScrollDownImpl()
    {
        if (!scroll.Exists() || !scroll.Content.Exists()) return;
        var resized = Remember();
        if (resized && AutoScrolling) GoDown();
        // Another text may have nothing to scroll.
        else if (!resized || size.Content <= size.Window)
            AutoScrolling = size.Content - scroll.Content.AnchoredPosition.Y - size.Window < THRESHOLD;
        var place = size.Content > size.Window && scroll.VerticalPosition is > .01f and var y ? y : 0;
        if (place == _scrollPosY) return;
        _scrollPosY = place;
        OnScrollPosYChange?.Invoke(place);
    }
}
