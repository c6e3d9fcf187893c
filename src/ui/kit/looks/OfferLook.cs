namespace Orb.Game.Kit;

/// <summary>
/// What a card that isn't played says: a picture, a line of text, and a button or another line. It fits tall and wide cards.
/// </summary>
public sealed class OfferLook : Component
{
    PictureLook? picture;
    bool locked, brief;

    public Label Text { get; private set; } = null!;

    /// <summary>In the place of the button, if there is none.</summary>
    public Label? Note { get; private set; }
    public Button? Button { get; private set; }

    /// <summary>On a card so small that its words couldn't be read, picture and button have the room for themselves.</summary>
    public bool Brief { get => brief; set { if (SetField(ref brief, value)) Arrange(); } }

    /// <param name="button">What it says; empty for none.</param>
    public OfferLook Build(CardState what, string text = "", string button = "", string note = "", Action? clicked = null)
    {
        locked = what == CardState.Locked;
        picture = Kit.Icon(Node,
            what switch { CardState.Locked => "lock", CardState.Free => "gift", CardState.Voucher => "ticket", _ => "card" }, shadow: true);
        Text = Kit.Text(Node, text, Fonts.Heading, Hue.Ink);
        if (button != "")
            Button = Kit.Button(Node, button, ButtonHue.Green, clicked,
                what switch { CardState.Voucher => "ticket", CardState.Free => "", _ => "coin" }, 26, "Buy");
        else Note = Kit.Text(Node, note, Fonts.Strong, locked ? Hue.Ink : Hue.Hex(0x5A3A10), name: "Note");
        Arrange();
        return this;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    void Arrange()
    {
        if (picture == null) return;
        var (w, h) = (Node.Size.X, Node.Size.Y);
        var wide = w > h * 2;
        var k = w / (wide ? 488 : 284);
        Text.Style = Fonts.Heading.At((wide ? 22 : 24) * k);
        if (Note != null) Note.Style = Fonts.Strong.At(20 * k);
        if (Button?.Caption() is { } caption) caption.Style = Fonts.Button.At(26 * k);
        var below = (Component?)Button ?? Note;
        if (wide)
        {
            // A locked one says what it has to say above its cells.
            Text.Node.Active = below!.Node.Active = !locked;
            picture.Centred(locked ? w / 2 : 66 * k, h / 2, (locked ? 74 : 92) * k);
            Text.At(118 * k, h / 2 - (Button == null ? 34 : 17) * k, (Button == null ? 352 : 170) * k, 34 * k);
            if (Button != null) below.At(w - 180 * k, h / 2 - 31 * k, 164 * k, 62 * k);
            else below.At(118 * k, h / 2 + 2 * k, 352 * k, 30 * k);
            return;
        }
        Text.Node.Active = !brief;
        below!.Node.Active = !brief || !locked;
        if (brief)
        {
            if (Note != null) Note.Style = Fonts.Heading.At(40 * k);
            if (Button?.Caption() is { } price) price.Style = Fonts.Button.At(48 * k);
            var free = locked ? h : h - 92 * k;
            picture.Centred(w / 2, free / 2, Math.Min(140 * k, free - 12 * k));
            below.At(10 * k, h - 92 * k, w - 20 * k, 84 * k);
            return;
        }
        below.At(18 * k, h - 76 * k, w - 36 * k, 62 * k);
        var words = locked && Note!.Text == "" ? h : h - 118 * k;
        Text.At(10 * k, words, w - 20 * k, 34 * k);
        picture.Centred(w / 2, words / 2 + 2 * k, Math.Min(92 * k, words - 12 * k));
    }
}
