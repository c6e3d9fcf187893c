using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>Top: capitals touch the upper edge. Bottom: the last baseline touches the lower one.</summary>
public enum Upright { Middle, Top, Bottom }

/// <summary>A text on a node, plain or with tags. It wraps, shrinks or ends in an ellipsis to stay in its rectangle.</summary>
public class Label : Graphic, ILayoutInput, IText
{
    /// <summary>Frames without a change after which a text counts as still.</summary>
    const int Calm = 10;
    string text = "";
    Ink ink = SKColors.White;
    Upright upright;
    TextFrame frame = new(new TextStyle(null!, 17)) { Overflow = Overflow.Shrink };
    [NotCopied] TextLayout? shown, natural;
    [NotCopied] Vector2 shownSize;
    [NotCopied] (float Width, Vector2 Size) wrapped = (-1, default);
    [NotCopied] long changed = -100;
    [NotCopied] int faces;

    public Label() => Kept = true;

    public virtual string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;
            text = value;
            // A running number is drawn straight away; keeping a picture of each step would only cost.
            if (Node?.World is { Frame: var now } && now != changed)
            {
                Kept = now - changed > Calm;
                changed = now;
            }
            Renew();
        }
    }

    public TextStyle Style { get => frame.Style; set => Set(frame with { Style = value }); }
    public Align Align { get => frame.Align; set => Set(frame with { Align = value }); }
    public bool Wrap { get => frame.Wrap; set => Set(frame with { Wrap = value }); }

    /// <summary>Whether tags are read.</summary>
    public bool Rich { get => frame.Rich; set => Set(frame with { Rich = value }); }
    public float Leading { get => frame.Leading; set => Set(frame with { Leading = value }); }

    /// <summary>Whether wrapped lines are of like length.</summary>
    public bool Even { get => frame.Even; set => Set(frame with { Even = value }); }
    public Overflow Overflow { get => frame.Overflow; set => Set(frame with { Overflow = value }); }

    /// <summary>How small shrinking may make the letters: .8 unless set.</summary>
    public float LeastScale { get => frame.Least; set => Set(frame with { Least = value }); }
    public Upright Upright { get => upright; set => Set(ref upright, value); }
    public Ink Ink { get => ink; set => Set(ref ink, value); }

    void Set(TextFrame next)
    {
        if (frame == next) return;
        frame = next;
        Renew();
    }

    internal void Renew()
    {
        faces = Typefaces.Changes;
        shown = natural = null;
        wrapped.Width = -1;
        Repaint();
        Layout.Mark(Node);
    }

    protected override void OnEnable()
    {
        if (faces != Typefaces.Changes) Renew();
        else Layout.Mark(Node);
    }
    protected override void OnDisable() => Layout.Mark(Node);

    // ---- size

    TextLayout Natural => natural ??= new(text, frame with { Wrap = false, Overflow = Overflow.Spill });

    /// <summary>The room that the text would like to have, in a width or without any limit.</summary>
    public Vector2 PreferredSize(float width = float.PositiveInfinity)
    {
        if (!frame.Wrap || Natural.Size.Width <= width) return new(Natural.Size.Width, Natural.Size.Height);
        if (wrapped.Width == width) return wrapped.Size;
        var size = new TextLayout(text, frame with { Width = width, Overflow = Overflow.Spill }).Size;
        wrapped = (width, new(size.Width, size.Height));
        return wrapped.Size;
    }

    public virtual float PreferredWidth => text == "" ? 0 : Natural.Size.Width + .1f;
    public virtual float PreferredHeight => text == "" ? 0 : PreferredSize(Node.Size.X).Y;

    // ---- what is shown

    /// <summary>The text as it stands in the rectangle now.</summary>
    public TextLayout TextLayout
    {
        get
        {
            var size = Node.Size;
            if (shown != null && size == shownSize) return shown;
            shownSize = size;
            // The air above and below the letters may reach over the edges.
            return shown = new(text, frame with { Width = size.X, Height = size.Y + Air });
        }
    }

    float Air => Math.Max(0, frame.Style.Size * frame.Leading - frame.Style.CapHeight);

    /// <summary>From the upper edge of the rectangle to the top of the first line.</summary>
    protected float TextTop => upright switch
    {
        Upright.Top => -(frame.Style.Size * TextLayout.Scale * frame.Leading - frame.Style.CapHeight * TextLayout.Scale) / 2,
        Upright.Bottom => Node.Size.Y - TextLayout.Size.Height
            + (frame.Style.Size * TextLayout.Scale * frame.Leading - frame.Style.CapHeight * TextLayout.Scale) / 2,
        _ => (Node.Size.Y - TextLayout.Size.Height) / 2,
    };

    protected override float Bleed => ink.Reach + frame.Style.Size * .45f + (frame.Overflow == Overflow.Spill && text != ""
        ? Math.Max(0, Math.Max(TextLayout.Size.Width - Node.Size.X, TextLayout.Size.Height - Node.Size.Y))
        : 0);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (text != "") TextLayout.Draw(canvas, 0, TextTop, ink);
        // Drawn whole once more: a kept picture stands on whole pixels, and no half of a letter may differ.
        if (!Kept && Node.World is { } world && world.Frame - changed > Calm)
        {
            Kept = true;
            Repaint();
        }
    }

    // ---- what stands where

    SKPoint ToText(Vector2 screenPoint)
    {
        var p = Node.ToLocal(screenPoint);
        return new(p.X - Node.Rect.Left, Node.Rect.Top - p.Y - TextTop);
    }

    /// <summary>The number of the visible character nearest to a point on the screen, or -1.</summary>
    public int NearestCharacter(Vector2 screenPoint) => TextLayout.Nearest(ToText(screenPoint));

    /// <summary>The value of the link under a point on the screen.</summary>
    public string? LinkAt(Vector2 screenPoint) => TextLayout.LinkAt(ToText(screenPoint));

    /// <summary>The place of a character in the node's own space.</summary>
    public Box CharacterBox(int number) => ToNode(TextLayout.Characters[number].Box);

    /// <summary>The index of the text before which a caret lands at a point on the screen, and the place of a caret.</summary>
    public int CaretAt(Vector2 screenPoint) => TextLayout.IndexAt(ToText(screenPoint));
    public Box CaretBox(int index) => ToNode(TextLayout.Caret(index));

    Box ToNode(SKRect b)
    {
        var (left, top) = (Node.Rect.Left, Node.Rect.Top - TextTop);
        return Box.FromEdges(left + b.Left, top - b.Bottom, left + b.Right, top - b.Top);
    }
}
