using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A prize of the round: its picture, name and pot; afterwards who has won it.</summary>
public sealed class PrizeLook : Component
{
    PictureLook? icon, check;
    AvatarLook? avatar;
    Label? name, pot;
    Still? ground;
    bool top;
    string title = "";

    public string Pot { set => pot!.Text = value; }

    /// <param name="main">The greatest prize of the round stands on gold.</param>
    public PrizeLook Build(string picture, string text, string amount, bool main)
    {
        (top, title) = (main, text);
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        icon = Kit.Icon(Node, picture);
        icon.Node.Dock(0, .5f, 7, 0, 42, 42);
        name = Kit.Text(Node, text, Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Name").Inside(56, 6, 8, 26);
        pot = Kit.Text(Node, amount, Fonts.Button, Hue.Ink, Align.Left, "Pot").Inside(56, 26, 8, 6);
        Dress(false);
        return this;
    }

    /// <summary>Names the winner; nobody again with an empty name.</summary>
    public void Won(string player, Rank rank = Rank.Plain, SKImage? image = null)
    {
        var won = player != "";
        if (won && avatar == null)
        {
            avatar = Kit.Avatar(Node, player, rank, image, shadow: false);
            avatar.Node.Dock(0, .5f, 8, 0, 40, 40);
            check = Kit.Icon(Node, "check", name: "Check");
            check.Node.Dock(1, 1, -6, -3, 24, 24);
        }
        if (avatar != null) { (avatar.Player, avatar.Rank, avatar.Image) = (player, rank, image); avatar.Node.Active = check!.Node.Active = won; }
        icon!.Node.Active = !won;
        name!.Text = won ? player : title;
        Dress(won);
    }

    void Dress(bool won)
    {
        var main = top && !won;
        ground!.Show((c, r) =>
        {
            c.Shadow(r, 14, 4, 8, .4f);
            c.Round(r, 14, main ? [Hue.SunLight, Hue.Hex(0xFFA82C)] : won ? [Hue.Sea800, Hue.Sea900] : [Hue.Paper0, Hue.Paper200]);
            c.Rim(r, 14, 1.6f, SKColors.White.A(won ? .25f : .8f), SKColors.White.A(.1f));
        }, 18, ("prize", main, won));
        name!.Ink = won ? Hue.Sea200 : main ? ButtonHue.Orange.Text : Hue.InkSoft;
        pot!.Ink = won ? Hue.Cream : main ? ButtonHue.Orange.Text : Hue.Ink;
    }
}
