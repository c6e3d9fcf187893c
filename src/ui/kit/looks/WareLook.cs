using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>
/// An item before rays in its own colour, with the ribbon that says where it comes from, and a padlock while it can't be had.
/// </summary>
public sealed class WareLook : Component
{
    const float Width = 150, Height = 111;

    IWare? ware;
    ItemRibbon ribbon;
    bool locked;
    float fit = 1;
    Still? tile, banner;
    PictureLook? padlock, sign;
    CanvasGroup? veil;

    public IWare? Ware
    {
        get => ware;
        set
        {
            if (Equals(ware, value)) return;
            ware = value;
            Dress();
        }
    }
    public ItemRibbon Ribbon { get => ribbon; set { if (SetField(ref ribbon, value)) Dress(); } }
    public bool Locked { get => locked; set { if (SetField(ref locked, value)) Dress(); } }

    /// <summary>Another picture on the ribbon.</summary>
    public Sprite? Sign
    {
        set
        {
            sign!.Sprite = value;
            Dress();
        }
    }

    /// <summary>
    /// For what is no drawing but stands there itself: a space of 150 × 111 units around the middle, however large the tile is.
    /// </summary>
    public Node Thing { get; private set; } = null!;

    /// <param name="share">Of the tile that the item takes.</param>
    public WareLook Build(float share)
    {
        fit = share;
        tile = Kit.Piece(Node, "Tile", static (_, _) => { });
        Thing = new Node("Thing", Node) { SizeDelta = new(Width, Height) };
        veil = Thing.Add<CanvasGroup>();
        padlock = Kit.Icon(Node, "lock", shadow: true, name: "Lock");
        banner = Kit.Piece(Node, "Ribbon", static (_, _) => { });
        sign = new Node("Sign", banner.Node).Add<PictureLook>();
        Dress();
        return this;
    }

    protected override void OnWake() => Dress();
    protected override void OnRectChanged() => Dress();

    void Dress()
    {
        if (padlock == null) return;
        var (w, h) = (Node.Size.X, Node.Size.Y);
        var (what, faint, cloth, share) = (ware, locked ? .5f : 1, ribbon, fit);
        var scale = Math.Min(h / Height, w / Width);
        tile!.Show((c, r) =>
        {
            if (what != null) ItemCard.Picture(c, r, what, faint, share);
        }, 0, ("ware", what, faint, share));
        Thing.Scale = new(scale * fit);
        veil!.Alpha = faint;
        padlock.Node.Active = locked;
        var large = Math.Clamp(scale, 1, 1.5f);
        padlock.Centred(w - 20 * large, h - 20 * large, 38 * large);
        banner!.At(4 * large, -12, 31 * large, 44 * large);
        var plain = sign!.Sprite != null;
        banner!.Show((c, r) => ItemCard.Banner(c, 0, 0, cloth, r.Width / 34, plain), 10, ("ribbon", cloth, plain));
        sign.Centred(15.5f * large, 18 * large, 25 * large);
        sign.Node.Active = plain && cloth != ItemRibbon.None;
    }
}
