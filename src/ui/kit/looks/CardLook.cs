using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>
/// A bingo card of five by five cells, or nine by three for 90 balls. It fits any size; its cells change each for itself.
/// </summary>
public sealed class CardLook : Component, IPointerDown
{
    int columns = 5, rows = 5;
    CardSkin skin = CardSkin.Sea;
    CellLook[] cells = [];
    bool almost, urgent;
    CardState state;
    string note = "", tag = "";
    float tagSize = 1;
    Still? frame, cover, edge;
    BulbsLook? bulbs;
    Label? title;
    Node? sign;

    public int Columns => columns;
    public int Rows => rows;
    public CellLook this[int column, int row] => cells[row * columns + column];
    public IReadOnlyList<CellLook> Cells => cells;

    /// <summary>A cell was pressed: its column and row.</summary>
    public event Action<int, int>? Pressed;

    public CardSkin Skin
    {
        get => skin;
        set
        {
            skin = value;
            foreach (var c in cells) c.Skin = value;
            Dress();
        }
    }

    /// <summary>One number is missing for a prize: the card shines.</summary>
    public bool Almost { get => almost; set { if (SetField(ref almost, value)) Dress(); } }

    /// <summary>Its bulbs run as well.</summary>
    public bool Urgent { get => urgent; set { if (SetField(ref urgent, value)) Dress(); } }

    /// <summary>Anything but <see cref="CardState.Play"/> covers the cells; what is offered then hangs on <see cref="Face"/>.</summary>
    public CardState State { get => state; set { if (SetField(ref state, value)) Dress(); } }

    /// <summary>The sheet over the cells, while the card isn't played.</summary>
    public Node Face { get; private set; } = null!;

    /// <summary>A line above the cells of the 90-ball card.</summary>
    public string Note { get => note; set { if (SetField(ref note, value)) Dress(); } }

    /// <summary>A small sign on the upper edge, such as "1 to go!"; empty for none.</summary>
    public string Tag { get => tag; set { if (SetField(ref tag, value)) Dress(); } }

    /// <summary>How large that sign is on this card; 0 for none.</summary>
    public float TagSize { get => tagSize; set { if (SetField(ref tagSize, value)) Dress(); } }

    /// <summary>How far the sign stands out above the edge.</summary>
    public float TagRise { get; set; } = 19;

    /// <summary>Builds the parts; once, right after the component was added.</summary>
    public CardLook Build(int columns = 5, int rows = 5)
    {
        (this.columns, this.rows) = (columns, rows);
        if (columns > 5) skin = CardSkin.Sky;
        frame = new Node("Frame", Node).Stretch().Add<Still>();
        cells = new CellLook[columns * rows];
        for (var i = 0; i < cells.Length; i++) (cells[i] = new Node("Cell" + i, Node).Add<CellLook>()).Skin = skin;
        edge = new Node("Edge", Node).Stretch().Add<Still>();
        edge.Node.Active = false;
        cover = new Node("Cover", Node).Stretch().Add<Still>();
        cover.Node.Active = false;
        Face = new Node("Face", cover.Node);
        OnRectChanged();
        return this;
    }

    /// <summary>
    /// Shows a card that isn't played yet: for sale, against a voucher, free, or locked. The button has the price or says
    /// what it does; without one the note stands in its place.
    /// </summary>
    public Button? Offer(CardState what, string text = "", string button = "", string note = "", Action? clicked = null)
    {
        State = what;
        foreach (var old in Face.Children.ToArray()) old.Destroy();
        return new Node("Offer", Face).Stretch().Add<OfferLook>().Build(what, text, button, note, clicked).Button;
    }

    /// <summary>Draws a line around cells, given by column and row; null takes it away.</summary>
    public void Surround(Func<int, int, bool>? marked)
    {
        edge!.Node.Active = marked != null;
        if (marked == null) return;
        var which = new bool[columns * rows];
        for (var i = 0; i < which.Length; i++) which[i] = marked(i % columns, i / columns);
        edge.Show((c, r) => BingoCard.Edge(c, r, columns, rows, (column, row) => which[row * columns + column]), 8);
    }

    protected override void OnWake() => OnRectChanged();
    protected override void OnRectChanged()
    {
        if (frame != null)
        {
            Arrange();
            Dress();
        }
    }

    SKRect Area => new(0, 0, Node.Size.X, Node.Size.Y);
    float K => BingoCard.Scale(Area, columns);

    void Arrange()
    {
        for (var i = 0; i < cells.Length; i++)
        {
            var r = BingoCard.Cell(Area, columns, rows, i % columns, i / columns);
            cells[i].Node.Place(r.Left, r.Top, r.Width, r.Height);
        }
        Face.Stretch(8 * K, 8 * K, 8 * K, 44 * K);
    }

    void Dress()
    {
        if (frame == null) return;
        var (k, lit, classic, dress, closed) = (K, almost && state == CardState.Play, columns == 5,
            state == CardState.Locked ? CardSkin.Locked : skin, state);
        frame.Show((c, r) =>
        {
            BingoCard.Frame(c, r, k, dress, lit, classic);
            if (classic) BingoCard.Heads(c, r, k);
        }, lit ? 52 * k : 16 * k, (dress, lit, columns));
        foreach (var c in cells) c.Node.Active = state == CardState.Play;
        cover!.Node.Active = state != CardState.Play;
        if (state != CardState.Play) cover.Show((c, r) => BingoCard.Cover(c, r, k, closed, columns, rows), 0, (closed, columns));
        if (lit && urgent && bulbs == null)
        {
            bulbs = new Node("Bulbs", Node).Stretch().Add<BulbsLook>();
            bulbs.Node.Index = 1;
        }
        if (bulbs != null)
        {
            bulbs.Node.Active = lit && urgent;
            bulbs.Show((c, r, step) => BingoCard.Bulbs(c, r, k, step), (columns, k));
        }
        if (!classic)
            Write(ref title, "Note", note, Fonts.Heading.At(20 * k),
                new Ink(SKColors.White, Edge: lit ? Hue.Hex(0x741013) : Hue.Hex(0x093A6E), EdgeWidth: 2.4f * k), 20 * k, 4 * k,
                Node.Size.X - 40 * k, 34 * k);
        ShowTag();
    }

    void Write(ref Label? label, string name, string text, TextStyle style, Ink ink, float x, float y, float w, float h)
    {
        label ??= new Node(name, Node).Add<Label>();
        label.Text = text;
        label.Style = style;
        label.Ink = ink;
        label.Align = Align.Center;
        label.Node.Place(x, y, w, h);
    }

    void ShowTag()
    {
        if (tag == "" || tagSize == 0)
        {
            if (sign != null) sign.Active = false;
            return;
        }
        if (sign == null)
        {
            sign = Kit.Sign(new Node("TagPlace", Node).Dock(.5f, 1, 0, 0, 0, 0), "Tag", 9, bolts: false);
            sign.Active = false;
        }
        sign.Parent!.Scale = new(tagSize);
        var caption = sign.GetOrAdd<Caption>();
        // It drops in, and jumps again when fewer are missing.
        if (!sign.Active) sign.Pop(from: .3f);
        else if (caption.Text != tag) sign.Pop(from: 1.35f);
        sign.Active = true;
        (caption.Text, caption.Style, caption.Ink) = (tag, Fonts.Label, Hue.SunLight);
        sign.Dock(.5f, 1, 0, TagRise, Kit.Measure(tag, Fonts.Label) + 36, 27);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Pressed?.Get<CellLook>() is not { } cell || Array.IndexOf(cells, cell) is not (>= 0 and var i)) return;
        Pressed?.Invoke(i % columns, i / columns);
    }
}
