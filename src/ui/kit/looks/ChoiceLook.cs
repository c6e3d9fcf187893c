namespace Orb.Game.Kit;

/// <summary>A row in the list of a drop-down: the chosen one has a check, the one under the pointer is lit.</summary>
public sealed class ChoiceLook : Component
{
    protected override void OnWake()
    {
        if (Node.Get<Toggle>() is not { } toggle) return;
        toggle.LooksChanged -= Follow;
        toggle.LooksChanged += Follow;
        Follow(toggle);
    }

    void Follow(Selectable control)
    {
        var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
        Node.Get<Still>()!.Show((c, r) =>
        {
            if (lit) c.Round(r, 8, Hue.Paper200);
        }, 0, ("choice", lit));
        Node.Find("Check")!.Active = ((Toggle)control).On;
    }
}
