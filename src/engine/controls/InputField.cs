using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// Text that the player types. The field builds its inner nodes itself: <see cref="Area"/> cuts off what doesn't fit,
/// <see cref="Label"/> and <see cref="Placeholder"/> lie in it and carry the style. It needs a graphic that catches the pointer.
/// </summary>
public partial class InputField : Selectable, IKeyInput, IPointerClick, IDrag, IScroll
{
    const float CaretWidth = 2;
    const double BlinkTime = .53;
    string text = "", composition = "";
    int caret, anchor, limit;
    InputContent content;
    bool multiLine;
    Node? area;
    Label? label, placeholder;
    Plate? bar;
    Marks? marks;
    [NotCopied] bool editing, stale = true;
    [NotCopied] double blink;
    [NotCopied] Vector2 scroll, areaSize;

    public InputField() => Shape = PointerShape.Text;

    // ---- parts

    /// <summary>Where the text shows. Stretched over the field; give it margins.</summary>
    public Node Area
    {
        get
        {
            Build();
            return area!;
        }
    }

    /// <summary>The typed text. Nodes hung on its node move with it when the text scrolls.</summary>
    public Label Label
    {
        get
        {
            Build();
            return label!;
        }
    }

    /// <summary>Shown while nothing is typed.</summary>
    public Label Placeholder
    {
        get
        {
            Build();
            return placeholder!;
        }
    }
    public SKColor CaretColor
    {
        get
        {
            Build();
            return bar!.Colour;
        }
        set
        {
            Build();
            bar!.Colour = value;
        }
    }

    void Build()
    {
        if (area != null) return;
        area = new Node("Area", Node).Stretch();
        area.Add<ClipBox>().Pad(-CaretWidth, 0, -CaretWidth, 0);
        placeholder = new Node("Placeholder", area).Stretch().Add<Label>();
        marks = new Node("Selection", area).Add<Marks>();
        label = new Node("Text", area).Add<Label>();
        label.Overflow = Overflow.Spill;
        bar = new Node("Caret", area).Add<Plate>();
        (bar.Colour, bar.Enabled, marks.Colour) = (SKColors.Black, false, new SKColor(77, 185, 203, 110));
    }

    // ---- what is typed

    public string Text
    {
        get => text;
        set
        {
            if (Put(value)) Tell();
        }
    }

    /// <summary>Puts a text in without telling anybody.</summary>
    public void SetWithoutEvent(string value) => Put(value);

    bool Put(string? value)
    {
        value ??= "";
        if (limit > 0 && value.Length > limit) value = value[..Whole(value, limit)];
        if (value == text) return false;
        text = value;
        done.Clear();
        undone.Clear();
        (caret, anchor) = (Math.Min(caret, text.Length), Math.Min(anchor, text.Length));
        composition = "";
        Renew();
        return true;
    }

    /// <summary>Never half of a pair.</summary>
    static int Whole(string s, int length) => length > 0 && length < s.Length && char.IsHighSurrogate(s[length - 1]) ? length - 1 : length;

    public InputContent Content
    {
        get => content;
        set
        {
            content = value;
            Renew();
        }
    }

    /// <summary>The most characters (UTF-16 units) it takes; 0 for any number.</summary>
    public int Limit
    {
        get => limit;
        set
        {
            limit = value;
            Text = text;
        }
    }

    /// <summary>Enter begins a new line instead of submitting.</summary>
    public bool MultiLine
    {
        get => multiLine;
        set
        {
            multiLine = value;
            Label.Wrap = Placeholder.Wrap = value;
            Renew();
        }
    }

    /// <summary>Sees every typed or pasted character first; returns what to take in its place, NUL for nothing.</summary>
    public Func<char, char>? Filter { get; set; }

    /// <summary>After every change of the text; on Enter; when it begins and ends to have the focus. All tell the text.</summary>
    public Action<string>? Changed { get; set; }
    public Action<string>? Submitted { get; set; }
    public Action<string>? Began { get; set; }
    public Action<string>? Ended { get; set; }

    void Tell() => Changed?.Invoke(text);

    // ---- caret and selection

    /// <summary>The caret's index in the text. Setting it ends the selection.</summary>
    public int Caret { get => caret; set { Select(value, value); } }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get => anchor; set => Select(value, caret); }
    public (int Start, int End) Selected => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    public void Select(int from, int to)
    {
        (from, to) = (Math.Clamp(from, 0, text.Length), Math.Clamp(to, 0, text.Length));
        if ((from, to) == (anchor, caret)) return;
        (anchor, caret) = (from, to);
        Renew();
    }

    public void SelectAll() => Select(0, text.Length);

    // ---- the keyboard

    /// <summary>Whether typing goes here now.</summary>
    public bool Editing => editing;

    /// <summary>Seconds since the player last did something in it.</summary>
    public double Idle => Clock.RealNow - blink;

    /// <summary>Takes the keyboard.</summary>
    public void Focus()
    {
        if (!ActiveAndEnabled || !Usable) return;
        if (Selection.Current != Node) Selection.Select(Node);
        else StartEditing();
    }

    /// <summary>Stops taking keys but stays the selected control.</summary>
    public void Release() => StopEditing();

    public override void OnSelect()
    {
        base.OnSelect();
        if (Selection.Current != Node) return;
        // Whoever comes with the Tab key types over what was there.
        if (Node.World is { Input: var input } && input.KeyPressed(Key.Tab)) SelectAll();
        StartEditing();
    }

    public override void OnDeselect()
    {
        StopEditing();
        base.OnDeselect();
    }

    void StartEditing()
    {
        if (editing) return;
        editing = true;
        Renew();
        OnLooksChanged();
        Began?.Invoke(text);
    }

    void StopEditing()
    {
        if (!editing) return;
        World.Tell(HandleKeys, this);
        // Perhaps one of them was answered by closing the field.
        if (!editing) return;
        editing = false;
        composition = "";
        if (Node.World is { } world) world.Input.TextArea = null;
        Renew();
        OnLooksChanged();
        Ended?.Invoke(text);
    }

    protected override void OnWake() => Build();
    protected override void OnDisable()
    {
        keys.Clear();
        StopEditing();
        base.OnDisable();
    }

    protected override void OnUpdate()
    {
        if (editing) HandleKeys();
    }

    // ---- what is seen

    /// <summary>Shows text and caret again in the next late update.</summary>
    protected void Renew()
    {
        stale = true;
        blink = Clock.RealNow;
    }

    protected override void OnLateUpdate()
    {
        if (stale || areaSize != area!.Size) Show();
        if (!editing) return;
        bar!.Enabled = (int)((Clock.RealNow - blink) / BlinkTime) % 2 == 0;
        Node.World!.Input.TextArea = bar.Node.WorldBounds;
    }

    string Shown => content == InputContent.Password ? new string('•', text.Length) : text;

    void Show()
    {
        stale = false;
        areaSize = area!.Size;
        label!.Text = composition == "" ? Shown : Shown.Insert(caret, composition);
        placeholder!.Node.Active = label.Text == "";
        placeholder.Align = label.Align;
        // The text's node grows with it, so that it can be scrolled below the area.
        var size = multiLine
            ? new Vector2(areaSize.X, label.PreferredSize(areaSize.X).Y)
            : new Vector2(Math.Max(areaSize.X, label.PreferredWidth + CaretWidth), areaSize.Y);
        label.Node.Place(-scroll.X, -scroll.Y, size.X, size.Y);
        if (multiLine) placeholder.Node.Place(0, 0, areaSize.X, placeholder.PreferredSize(areaSize.X).Y);
        var at = CaretPlace();
        // Who only reads a line begins at its beginning.
        scroll = !editing && !multiLine ? Vector2.Zero : Vector2.Clamp(
            new(Follow(scroll.X, at.Left, at.Left + CaretWidth, areaSize.X), Follow(scroll.Y, at.Top, at.Bottom, areaSize.Y)), Vector2.Zero,
            Vector2.Max(Vector2.Zero, size - areaSize));
        Arrange(size, at);
    }

    /// <summary>The text as it stands now, with all that was typed.</summary>
    TextLayout Laid
    {
        get
        {
            if (stale) Show();
            return label!.TextLayout;
        }
    }

    static float Follow(float scroll, float from, float to, float room) => from < scroll ? from : to > scroll + room ? to - room : scroll;

    SKRect CaretPlace()
    {
        var box = label!.CaretBox(caret + composition.Length);
        var (rect, height) = (label.Node.Rect, label.Style.Size * 1.2f);
        var middle = rect.Top - box.Center.Y;
        return SKRect.Create(box.Left - rect.Left, middle - height / 2, 0, height);
    }

    void Arrange(Vector2 size, SKRect at)
    {
        label!.Node.Place(-scroll.X, -scroll.Y, size.X, size.Y);
        marks!.Node.Place(-scroll.X, -scroll.Y, size.X, size.Y);
        marks.Show(this);
        bar!.Node.Place(at.Left - scroll.X, at.Top - scroll.Y, CaretWidth, at.Height);
        bar.Enabled = editing;
    }

    /// <summary>A plain coloured rectangle.</summary>
    sealed class Plate : Graphic
    {
        SKColor colour;
        public SKColor Colour { get => colour; set => Set(ref colour, value); }
        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var paint = new SKPaint { Color = colour };
            canvas.DrawRect(0, 0, size.Width, size.Height, paint);
        }
    }

    /// <summary>The selected passage, and a line below what is being composed.</summary>
    sealed class Marks : Graphic
    {
        readonly List<SKRect> boxes = [];
        bool line;
        public SKColor Colour { get; set; }

        public void Show(InputField field)
        {
            var had = boxes.Count > 0;
            boxes.Clear();
            var composed = field.composition.Length;
            line = composed > 0;
            var (from, to) = composed > 0 ? (field.caret, field.caret + composed) : field.editing ? field.Selected : (0, 0);
            var characters = from < to ? field.label!.TextLayout.Characters : [];
            for (var i = 0; i < characters.Count; i++)
            {
                if (characters[i].Index < from || characters[i].Index >= to) continue;
                var (rect, box) = (field.label!.Node.Rect, field.label.CharacterBox(i));
                var (top, bottom) = (rect.Top - box.Top, rect.Top - box.Bottom);
                var next = new SKRect(box.Left - rect.Left, line ? bottom - 3 : top, box.Right - rect.Left, line ? bottom - 1.5f : bottom);
                // One box for letters that stand side by side.
                if (boxes.Count > 0 && boxes[^1] is var last && last.Top == next.Top && MathF.Abs(last.Right - next.Left) < .01f)
                    boxes[^1] = last with { Right = next.Right };
                else boxes.Add(next);
            }
            if (had || boxes.Count > 0) Repaint();
        }

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var paint = new SKPaint { Color = line ? Colour.WithAlpha(255) : Colour };
            foreach (var b in boxes) canvas.DrawRect(b, paint);
        }
    }
}
