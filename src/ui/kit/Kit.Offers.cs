namespace Orb.Game.Kit;

// What the operator offers for a time.
public static partial class Kit
{
    public static OfferPriceLook OfferPrice(Node parent, string name = "Facts") => New<OfferPriceLook>(parent, name).Build();
    /// <summary>A picture from elsewhere, in a golden frame, that leads somewhere.</summary>
    public static T PhotoButton<T>(Node parent, Action? clicked = null, string name = "Banner") where T : Button, new()
    {
        const float radius = 20;
        var node = new Node(name, parent).Stretch();
        var button = node.Add<T>();
        node.Add<PhotoLook>().Build(radius, true).HitTarget = true;
        var light = Piece(node, "Light", static (c, r) =>
        {
            c.Round(r.Inset(4), radius - 4, SkiaSharp.SKColors.White.A(.1f));
            c.Rim(r, radius, 4, Hue.SunLight);
        }, 0, "photo light").Node;
        light.Active = false;
        button.LooksChanged += control
            => light.Active = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
        button.Clicked += clicked;
        return button;
    }

    public static TimeSignLook TimeSign(Node parent, string name = "Countdown") => New<TimeSignLook>(parent, name).Build();
}
