using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>An item on the shelf, 164 × 212 units: its picture, its name, and the one thing to do with it.</summary>
public sealed class ItemLook : Component
{
    bool active;
    Still? ground;
    Label? title;
    Caption? inUse;

    public Button Button { get; private set; } = null!;

    /// <summary>The card itself, beside its button.</summary>
    public Button Card { get; private set; } = null!;
    public WareLook Tile { get; private set; } = null!;
    public string Title { set => title!.Text = value; }
    public IWare? Ware { get => Tile.Ware; set => Tile.Ware = value; }
    public ItemRibbon Ribbon { get => Tile.Ribbon; set => Tile.Ribbon = value; }
    public bool Locked { get => Tile.Locked; set => Tile.Locked = value; }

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
        ground.HitTarget = true;
        Card = Node.Add<Button>();
        Card.LooksChanged += _ => Dress();
        Tile = Kit.Ware(Node).At(7, 7, 150, 111);
        title = Kit.Text(Node, "", Fonts.Strong, Hue.Ink, name: "Name").At(8, 122, 148, 26);
        Button = Kit.Button(Node, "", ButtonHue.Green, size: 18).At(9, 154, 146, 48);
        inUse = Kit.Caption(Node, "check", "", Fonts.Button.At(18), ButtonHue.Orange.Text, iconSize: 27, name: "In use")
            .At(9, 154, 146, 48);
        Dress();
        return this;
    }

    void Dress()
    {
        if (inUse == null) return;
        var (gold, lit) = (active, Card.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected);
        ground!.Show((c, r) => ItemCard.Ground(c, r, gold, lit), 22, ("item", gold, lit));
        inUse.Node.Active = active;
        Button.Node.Active = !active;
    }
}
