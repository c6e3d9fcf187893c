using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>An item on the shelf, 164 × 212 units: its picture, its name, and the one thing to do with it.</summary>
public sealed class ItemLook : Component
{
    IWare? ware;
    ItemRibbon ribbon;
    bool active, locked;
    Still? ground, tile, banner;
    PictureLook? padlock;
    Label? title;
    Caption? inUse;

    public Button Button { get; private set; } = null!;
    public string Title { set => title!.Text = value; }
    public IWare? Ware { get => ware; set { ware = value; Dress(); } }
    public ItemRibbon Ribbon { get => ribbon; set { ribbon = value; Dress(); } }
    public bool Locked { get => locked; set { locked = value; Dress(); } }

    /// <summary>The item is in use: golden, with a word in place of the button.</summary>
    public void Use(string word)
    {
        active = word != "";
        inUse!.Text = word;
        Dress();
    }

    /// <summary>What can be done with it.</summary>
    public Button Do(string text, ButtonHue hue, string icon = "")
    {
        Use("");
        Button.Node.Get<ButtonLook>()!.Colour = hue;
        var caption = Button.Caption();
        (caption.Text, caption.Icon) = (text, icon);
        return Button;
    }

    public ItemLook Build()
    {
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        tile = Kit.Piece(Node, "Picture", static (_, _) => { }).At(7, 7, 150, 111);
        padlock = Kit.Icon(Node, "lock", shadow: true, name: "Lock").Centred(137, 98, 38);
        banner = Kit.Piece(Node, "Ribbon", static (_, _) => { }).At(11, -5, 31, 44);
        title = Kit.Text(Node, "", Fonts.Strong, Hue.Ink, name: "Name").At(8, 122, 148, 26);
        Button = Kit.Button(Node, "", ButtonHue.Green, size: 18).At(9, 154, 146, 48);
        inUse = Kit.Caption(Node, "check", "", Fonts.Button.At(18), ButtonHue.Orange.Text, iconSize: 27, name: "In use").At(9, 154, 146, 48);
        Dress();
        return this;
    }

    void Dress()
    {
        if (inUse == null) return;
        var (gold, faint, what, cloth) = (active, locked, ware, ribbon);
        ground!.Show((c, r) => ItemCard.Ground(c, r, gold), 18, ("item", gold));
        tile!.Show((c, r) => { if (what != null) ItemCard.Picture(c, r, what, faint ? .5f : 1); }, 0, ("ware", what, faint));
        banner!.Show((c, r) => ItemCard.Banner(c, 0, 0, cloth, .9f), 10, ("ribbon", cloth));
        padlock!.Node.Active = locked;
        inUse.Node.Active = active;
        Button.Node.Active = !active;
    }
}
