using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A prize of the round: its picture, name and pot; afterwards who has won it. In a wide one they stand in a line.</summary>
public sealed class PrizeLook : Component
{
    PictureLook? icon, check;
    Label? name;
    Caption? pot;
    Still? ground, late;
    bool top, wide, missed;
    string title = "", winner = "";
    int others;

    public string Pot { set { pot!.Text = value; } }
    public string Title { get => title; set { if (SetField(ref title, value)) Dress(); } }

    /// <summary>Instead of the one that it was built with.</summary>
    public Sprite Icon { set => icon!.Sprite = value; }

    /// <summary>The player nearly had it: red for a while.</summary>
    public bool Missed { get => missed; set { if (SetField(ref missed, value)) Dress(); } }

    /// <param name="main">The greatest prize of the round stands on gold.</param>
    public PrizeLook Build(string picture, string text, string amount, bool main, bool wide = false)
    {
        (top, this.wide, title) = (main, wide, text);
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        icon = Kit.Icon(Node, picture);
        name = Kit.Text(Node, text, Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Name");
        pot = Kit.Caption(Node, wide ? "coin" : "", amount, wide ? Fonts.Amount.At(25) : Fonts.Button, Hue.Ink,
            wide ? Align.Right : Align.Left, 28, 5, "Pot");
        Dress();
        return this;
    }

    /// <summary>The picture of whoever has won it.</summary>
    public AvatarLook? Winner { get; private set; }

    /// <summary>Names the winner and how many there are besides; nobody again with an empty name.</summary>
    public void Won(string player, int others = 0)
    {
        (winner, this.others, missed) = (player, others, false);
        if (player != "" && Winner == null)
        {
            Winner = Kit.Avatar(Node, player, shadow: false);
            check = Kit.Icon(Node, "check", name: "Check");
        }
        Dress();
    }

    void Dress()
    {
        if (ground == null) return;
        // Only what somebody else has won can be missed: the winner steps back for a while.
        var won = winner != "" && !missed;
        if (Winner != null) Winner.Node.Active = check!.Node.Active = won;
        icon!.Node.Active = wide || !won;
        name!.Text = !won || wide ? title : others > 0 ? $"{winner} +{others}" : winner;
        if (missed && late == null)
        {
            late = Kit.Piece(Node, "Late", static (c, r) =>
            {
                c.Disc(r.MidX, r.MidY, 16, Hue.Paper0);
                c.Icon("clock", r.MidX, r.MidY, 27);
            }, 2, "late");
            late.Node.Dock(1, 1, 12, 12, 34, 34);
        }
        if (late != null) late.Node.Active = missed;

        var look = won ? Look.Won : missed ? Look.Missed : top ? Look.Main : Look.Plain;
        ground.Show((c, r) => Ground(c, r, look), 24, ("prize", look));
        var ink = look switch { Look.Won => Hue.Cream, Look.Missed => SKColors.White, Look.Main => ButtonHue.Orange.Text, _ => Hue.Ink };
        name.Ink = wide ? ink : look switch { Look.Won => Hue.Sea200, Look.Plain => Hue.InkSoft, _ => ink };
        pot!.Ink = wide && won ? Hue.SunLight : ink;
        Arrange(won);
    }

    void Arrange(bool won)
    {
        if (!wide)
        {
            icon!.Node.Dock(0, .5f, 7, 0, 42, 42);
            name!.Inside(56, 6, won ? 33 : 8, 26);
            pot!.Inside(56, 26, 8, 6);
            Winner?.Node.Dock(0, .5f, 8, 0, 40, 40);
            check?.Node.Dock(1, 1, -6, -3, 24, 24);
            return;
        }
        name!.Style = Fonts.Heading.At(19);
        icon!.Node.Dock(0, .5f, 12, 0, 52, 52);
        name.Inside(73, 0, won ? 180 : 130);
        pot!.Inside(150, 0, won ? 72 : 18);
        Winner?.Node.Dock(1, .5f, -13, 0, 44, 44);
        check?.Node.Dock(1, 0, -5, 1, 20, 20);
    }

    enum Look { Plain, Main, Won, Missed }

    static void Ground(SKCanvas c, SKRect r, Look look)
    {
        c.Shadow(r, 14, 4, 8, .4f);
        if (look == Look.Missed) c.Glow(r, 14, 3, 16, Hue.Coral);
        c.Round(r, 14, look switch
        {
            Look.Main => [Hue.SunLight, Hue.Hex(0xFFA82C)],
            Look.Won => [Hue.Sea800, Hue.Sea900],
            Look.Missed => [Hue.Hex(0xE4483F), Hue.Hex(0xA81F24)],
            _ => [Hue.Paper0, Hue.Paper200],
        });
        if (look == Look.Missed) c.Rim(r, 14, 2.4f, Hue.Hex(0xFFC0B2), Hue.CoralLight.A(.4f));
        else c.Rim(r, 14, 1.6f, SKColors.White.A(look == Look.Won ? .25f : .8f), SKColors.White.A(.1f));
    }
}
