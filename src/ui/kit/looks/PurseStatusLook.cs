namespace Orb.Game.Kit;

/// <summary>A membership or booster on the counter of a shop, until when it lasts and what it brings; about 390 × 58.</summary>
public sealed class PurseStatusLook : Component
{
    PictureLook icon = null!;
    Label title = null!, date = null!, percent = null!;
    CanvasGroup group = null!;

    public PurseStatusLook Build(string picture)
    {
        group = Node.Add<CanvasGroup>();
        Kit.Well(Node, radius: 16, colour: Hue.Sea950.A(.55f));
        icon = Kit.Icon(Node, picture, shadow: true);
        icon.Node.Dock(0, .5f, 12, 0, 48, 48);
        title = Kit.Text(Node, "", Fonts.Strong, Hue.SunLight, Align.Left, "Title");
        date = Kit.Text(Node, "", Fonts.Label.At(14), Hue.CreamSoft, Align.Left, "Date").Inside(70, 30, 92, 9);
        percent = Kit.Text(Node, "", Fonts.Amount.At(25), Hue.Cream, Align.Right, "Percent");
        percent.Node.AnchorMin = new(1, 0);
        percent.Node.Pivot = new(1, .5f);
        percent.Node.SizeDelta = new(80, 0);
        percent.Node.AnchoredPosition = new(-18, 0);
        return this;
    }

    public void Hide() => Node.Active = false;

    /// <param name="on">The player has it; otherwise it only invites him.</param>
    public void Show(string what, string until, string brings, bool on, Sprite? picture = null)
    {
        Node.Active = true;
        (title.Text, percent.Text, group.Alpha) = (what, brings, on ? 1 : .8f);
        if (picture != null) icon.Sprite = picture;
        Tell(until);
    }

    /// <summary>Until when it lasts.</summary>
    public void Tell(string until)
    {
        date.Text = until;
        title.Inside(70, until == "" ? 0 : 8, 92, until == "" ? 0 : 27);
    }
}
