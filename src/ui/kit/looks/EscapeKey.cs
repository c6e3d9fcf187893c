namespace Orb.Game.Kit;

/// <summary>
/// The Escape key presses the button on this node, too, wherever the pointer could. For ways back outside the window frame.
/// </summary>
public sealed class EscapeKey : Component
{
    protected override void OnEnable() => World.Current.Input.UnusedKey += OnKey;
    protected override void OnDisable() => World.Current.Input.UnusedKey -= OnKey;
    void OnKey(KeyEvent e)
    {
        if (e.Key == Key.Escape && !e.Used && !e.Repeat) e.Used = Get<Button>()!.ClickByKey();
    }
}
