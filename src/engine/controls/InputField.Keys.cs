using System.Runtime.InteropServices;

namespace Orb.Engine;

public partial class InputField
{
    [NotCopied] readonly Queue<KeyEvent> keys = new();
    [NotCopied] readonly Stack<Step> done = new(), undone = new();
    [NotCopied] (int Added, int Caret) latest;

    /// <summary>A text as it was before or after a change.</summary>
    readonly record struct Step(string Text, int Caret);

    /// <summary>Takes the keys that are its own; the rest goes on to the ancestors.</summary>
    public virtual void OnKey(KeyEvent e)
    {
        if (!editing || !Wants(e)) return;
        e.Used = true;
        keys.Enqueue(e);
    }

    bool Wants(KeyEvent e) => e.Text != null || e.Composition != null || e.Key switch
    {
        Key.Tab or Key.Escape or Key.None or (>= Key.F1 and <= Key.F12) => false,
        Key.Up or Key.Down or Key.PageUp or Key.PageDown => multiLine,
        Key.Enter => multiLine || Submitted != null,
        >= Key.A and <= Key.Z when Command(e) => e.Key is Key.A or Key.C or Key.V or Key.X or Key.Y or Key.Z,
        _ => true,
    };

    /// <summary>A shortcut, not a letter that needs the Alt key.</summary>
    static bool Command(KeyEvent e) => e.Shortcut && (e.Modifiers & KeyModifiers.Alt) == 0;

    /// <summary>Once a frame while it has the focus: takes in what was typed since the last time.</summary>
    protected virtual void HandleKeys()
    {
        while (editing && keys.TryDequeue(out var e)) Handle(e);
    }

    void Handle(KeyEvent e)
    {
        if (e.Composition != null)
        {
            composition = e.Composition;
            Renew();
            return;
        }
        if (e.Text != null)
        {
            composition = "";
            Insert(e.Text);
            return;
        }
        // While the system's input method composes, the keys are its own.
        if (composition != "") return;
        var (start, end) = Selected;
        switch (e.Key)
        {
            case Key.Backspace:
                if (start == end) start = Command(e) ? WordBefore(caret) : Before(caret);
                Replace(start, end, "");
                break;
            case Key.Delete:
                if (start == end) end = Command(e) ? WordAfter(caret) : After(caret);
                Replace(start, end, "");
                break;
            case Key.Left: Move(start != end && !e.Shift ? start : Command(e) ? WordBefore(caret) : Before(caret), e.Shift); break;
            case Key.Right: Move(start != end && !e.Shift ? end : Command(e) ? WordAfter(caret) : After(caret), e.Shift); break;
            case Key.Home: Move(Command(e) ? 0 : Laid.Range(Laid.LineOf(caret)).Start, e.Shift); break;
            case Key.End: Move(Command(e) ? text.Length : Laid.Range(Laid.LineOf(caret)).End, e.Shift); break;
            case Key.Up: Move(Vertical(-1), e.Shift); break;
            case Key.Down: Move(Vertical(1), e.Shift); break;
            case Key.PageUp: Move(Vertical(-8), e.Shift); break;
            case Key.PageDown: Move(Vertical(8), e.Shift); break;
            case Key.Enter when !multiLine || Command(e):
                if (!e.Repeat) Submitted?.Invoke(text);
                break;
            case Key.Enter: Insert("\n"); break;
            case Key.A when Command(e): SelectAll(); break;
            case Key.C when Command(e): Copy(); break;
            case Key.X when Command(e):
                if (Copy()) Replace(start, end, "");
                break;
            case Key.V when Command(e): Insert(Clipboard.Text); break;
            case Key.Z when Command(e) && !e.Shift: GoTo(done, undone); break;
            case Key.Y or Key.Z when Command(e): GoTo(undone, done); break;
        }
    }

    bool Copy()
    {
        var (start, end) = Selected;
        // A password never leaves its field.
        if (start == end || content == InputContent.Password) return false;
        Clipboard.Text = text[start..end];
        return true;
    }

    void Move(int to, bool select) => Select(select ? anchor : to, to);

    int Vertical(int lines)
    {
        var layout = Laid;
        var (place, line) = (layout.Caret(caret), layout.LineOf(caret) + lines);
        if (line < 0) return 0;
        return line >= layout.LineCount ? text.Length : layout.IndexAt(new(place.Left, layout.Lines[line].Box.MidY));
    }

    // ---- changing the text

    /// <summary>Types a text at the caret, in place of what is selected. Every character passes the filters.</summary>
    public void Insert(string typed)
    {
        var (start, end) = Selected;
        var tail = text.AsSpan(end);
        List<char> head = [.. text.AsSpan(0, start)];
        foreach (var typedChar in typed)
        {
            var c = typedChar is '\r' ? '\0' : typedChar is '\n' or '\t' && !multiLine ? ' ' : typedChar;
            if (c != '\0' && Filter != null) c = Filter(c);
            if (c != '\0') c = content.Take(CollectionsMarshal.AsSpan(head), tail, c);
            if (c == '\0' || c < ' ' && c != '\n') continue;
            if (limit > 0 && head.Count + tail.Length >= limit) break;
            head.Add(c);
        }
        if (head.Count > start && char.IsHighSurrogate(head[^1])) head.RemoveAt(head.Count - 1);
        Commit(string.Concat(CollectionsMarshal.AsSpan(head), tail), head.Count);
    }

    void Replace(int start, int end, string by) => Commit(text.Remove(start, end - start).Insert(start, by), start + by.Length);

    void Commit(string next, int at)
    {
        if (next != text)
        {
            // The letters of one word are taken back together, and so are those that were erased one after the other.
            var added = next.Length - text.Length;
            if (added is not (1 or -1) || latest != (added, caret) || added == 1 && char.IsWhiteSpace(next[at - 1]))
                done.Push(new(text, caret));
            latest = (added, at);
            undone.Clear();
        }
        Write(next, at);
    }

    void Write(string next, int at)
    {
        var same = next == text;
        text = next;
        caret = anchor = at;
        Renew();
        if (!same) Tell();
    }

    /// <summary>Takes the last change back, or makes it again.</summary>
    void GoTo(Stack<Step> from, Stack<Step> back)
    {
        if (!from.TryPop(out var step)) return;
        back.Push(new(text, caret));
        latest = default;
        Write(step.Text, step.Caret);
    }

    // ---- steps: a whole letter, picture or word

    protected int After(int index)
    {
        if (index >= text.Length) return text.Length;
        if (Tag(index) is { } tag) return tag.End;
        return index + Shaper.LetterLength(text, index);
    }

    protected int Before(int index)
    {
        if (index <= 0) return 0;
        if (Tag(index - 1) is { } tag) return tag.Start;
        var last = 0;
        for (var i = 0; i < index; i += Shaper.LetterLength(text, i)) last = i;
        return last;
    }

    /// <summary>The tag of a picture around an index.</summary>
    (int Start, int End)? Tag(int index)
    {
        if (!Label.Rich) return null;
        var i = Laid.CharacterAt(index);
        return i >= 0 && Laid.Characters[i] is { Sprite: not null } c ? (c.Index, c.Index + c.Length) : null;
    }

    protected virtual int WordBefore(int index)
    {
        while (index > 0 && !char.IsLetterOrDigit(text[index - 1])) index--;
        while (index > 0 && char.IsLetterOrDigit(text[index - 1])) index--;
        return index;
    }

    protected virtual int WordAfter(int index)
    {
        while (index < text.Length && char.IsLetterOrDigit(text[index])) index++;
        while (index < text.Length && !char.IsLetterOrDigit(text[index])) index++;
        return index;
    }

    // ---- the pointer

    int At(PointerEvent e)
    {
        if (stale) Show();
        return Math.Min(Label.CaretAt(e.Position), text.Length);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        // What the player has seen; the text may move as soon as it is edited.
        var at = Label.CaretAt(e.Position);
        base.OnPointerDown(e);
        if (e.Button != 0 || !Usable) return;
        composition = "";
        Focus();
        at = Math.Min(at, text.Length);
        if (e.Clicks == 1) Move(at, (e.Modifiers & KeyModifiers.Shift) != 0);
        else if (e.Clicks > 2 || content == InputContent.Password) SelectAll();
        else
        {
            int start = at, end = at;
            while (start > 0 && char.IsLetterOrDigit(text[start - 1])) start--;
            while (end < text.Length && char.IsLetterOrDigit(text[end])) end++;
            Select(start, end);
        }
    }

    /// <summary>A click here isn't one on what lies behind.</summary>
    public virtual void OnPointerClick(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e)
    {
        if (editing) Select(anchor, At(e));
    }

    public virtual void OnScroll(PointerEvent e)
    {
        var most = label!.Node.Height - areaSize.Y;
        var to = Math.Clamp(scroll.Y - e.Scroll.Y * label.Style.Size * 2, 0, Math.Max(0, most));
        // What can't scroll leaves the wheel to the list around it.
        if (to == scroll.Y)
        {
            Input.Owner<IScroll>(Node.Parent)?.Get<IScroll>()?.OnScroll(e);
            return;
        }
        scroll.Y = to;
        Arrange(label.Node.Size, CaretPlace());
    }
}
