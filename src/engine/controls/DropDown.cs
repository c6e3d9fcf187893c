using System.Numerics;

namespace Orb.Engine;

public sealed record DropDownOption(string Text, Sprite? Picture = null);

/// <summary>
/// Chooses one of several options from a list that opens over everything else. The list is a copy of <see cref="Template"/>;
/// the first toggle in it is the pattern of a row.
/// </summary>
public class DropDown : Selectable, IPointerClick, ISubmit, IKeyInput
{
    const int Above = 30000;
    IReadOnlyList<DropDownOption> options = [];
    int value;
    [NotCopied] Node? list, blocker;
    [NotCopied] readonly List<Toggle> rows = [];

    public IReadOnlyList<DropDownOption> Options
    {
        get => options;
        set
        {
            options = value;
            SetWithoutEvent(this.value);
        }
    }

    /// <summary>The place of the chosen option.</summary>
    public int Value { get => value; set => Set(value, true); }
    public DropDownOption? Chosen => value < options.Count ? options[value] : null;
    public Action<int>? Changed { get; set; }

    /// <summary>An inactive node below the control, placed where the list is to open.</summary>
    public Node? Template { get; set; }

    /// <summary>Writes an option on its row.</summary>
    public Action<Node, DropDownOption>? Fill { get; set; }
    public bool Open => list.Exists();

    public void SetWithoutEvent(int value) => Set(value, false);

    void Set(int wanted, bool tell)
    {
        wanted = Math.Clamp(wanted, 0, Math.Max(0, options.Count - 1));
        var same = wanted == value;
        value = wanted;
        for (var i = 0; i < rows.Count; i++) rows[i].SetWithoutEvent(i == value);
        OnLooksChanged();
        if (tell && !same) OnChanged();
    }

    protected virtual void OnChanged() => Changed?.Invoke(value);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 0) Show();
    }
    public virtual void OnSubmit()
    {
        if (Open) Hide();
        else Show();
    }

    public virtual void OnKey(KeyEvent e)
    {
        if (!Usable) return;
        e.Used = true;
        if (e.Key == Key.Up) Value--;
        else if (e.Key == Key.Down) Value++;
        else e.Used = false;
    }

    /// <summary>The keys of the open list: they go from row to row, and Enter chooses.</summary>
    sealed class ListKeys : Component, IKeyInput
    {
        public DropDown Owner { get; set; } = null!;

        public void OnKey(KeyEvent e)
        {
            var rows = Owner.rows;
            e.Used = e.Key is Key.Up or Key.Down or Key.Escape;
            if (e.Key == Key.Escape) Owner.Hide();
            else if (e.Used && rows.Count > 0)
            {
                var at = rows.FindIndex(r => r.Node == Selection.Current);
                var next = rows[Math.Clamp(at < 0 ? Owner.value : at + (e.Key == Key.Down ? 1 : -1), 0, rows.Count - 1)].Node;
                Node.GetInParents<ScrollView>()?.Reveal(next);
                Selection.Select(next);
            }
        }
    }

    public void Show()
    {
        if (Open || !ActiveAndEnabled || !Usable || !Template.Exists()) return;
        var top = Node.GetInParents<CanvasRoot>()?.Node ?? Node.Root;
        var layer = "Default";
        for (var n = Node; n != null; n = n.Parent)
            if (n.Get<Canvas>() is { OverrideSorting: true } canvas)
            {
                layer = canvas.SortingLayer;
                break;
            }

        list = CreateList(Template);
        AddRows(list);
        // A list as wide as the control keeps that width elsewhere.
        var (size, place) = (list.Size, list.LocalPosition);
        list.AnchorMin = list.AnchorMax = new(.5f);
        (list.Size, list.LocalPosition) = (size, place);
        list.Active = true;
        list.SetParent(top, keepWorld: true);
        list.GetOrAdd<Canvas>().Sort(layer, Above);
        Layout.Rebuild(list);
        KeepInside(list, top);
        // A long list opens where the chosen row is in sight.
        if (options.Count > 1 && list.GetInChildren<ScrollView>() is { } view) view.VerticalPosition = 1 - value / (options.Count - 1f);
        blocker = CreateBlocker(top);
        blocker.GetOrAdd<Canvas>().Sort(layer, Above - 1);
        if (rows.Count > value)
        {
            // Below the scroll view, which has its own use for the arrow keys.
            var content = rows[value].Node.Parent!;
            content.Add<ListKeys>().Owner = this;
            Selection.Select(Focused ? rows[value].Node : content);
        }
        OnLooksChanged();
    }

    public void Hide()
    {
        if (blocker.Exists()) DestroyBlocker(blocker);
        if (list.Exists()) DestroyList(list);
        Forget();
        if (ActiveAndEnabled) Selection.Select(Node);
        OnLooksChanged();
    }

    void Forget()
    {
        rows.Clear();
        list = blocker = null;
    }

    // ---- for subclasses with a list, a shade or an exit of their own

    protected virtual Node CreateList(Node template) => template.Clone(template.Parent);
    protected virtual Toggle CreateRow(Toggle pattern) => pattern.Node.Clone(pattern.Node.Parent).Get<Toggle>()!;

    /// <summary>Lies under the list and over all the rest; a press on it closes the list.</summary>
    protected virtual Node CreateBlocker(Node top)
    {
        var node = new Node("Blocker", top).Stretch();
        node.Add<HitArea>();
        node.Add<Backdrop>().Clicked = Hide;
        return node;
    }

    protected virtual void DestroyBlocker(Node blocker) => blocker.Destroy();

    /// <summary>May let the list play its exit first; the control has already forgotten it.</summary>
    protected virtual void DestroyList(Node list) => list.Destroy();

    void AddRows(Node list)
    {
        if (list.GetInChildren<Toggle>(inactive: true) is not { } pattern)
            throw new InvalidOperationException($"{this}: the list has no toggle as the pattern of its rows.");
        var (content, height) = (pattern.Node.Parent!, pattern.Node.Height);
        for (var i = 0; i < options.Count; i++)
        {
            var (row, place) = (CreateRow(pattern), i);
            row.Name = $"Item {i}: {options[i].Text}";
            row.Node.Active = true;
            row.Node.AnchoredPosition -= new Vector2(0, i * height);
            row.SetWithoutEvent(i == value);
            row.Changed = _ =>
            {
                try { Value = place; }
                finally { Hide(); }
            };
            Fill?.Invoke(row.Node, options[i]);
            rows.Add(row);
        }
        pattern.Node.DestroyNow();
        if (content.Get<LayoutGroup>() == null && content != list) content.Height = options.Count * height;
    }

    /// <summary>A list that would reach over the edge opens to the other side of the control.</summary>
    void KeepInside(Node list, Node top)
    {
        var (box, screen, own) = (list.WorldBounds, top.WorldBounds, Node.WorldBounds);
        var mirrored = own.Top + own.Bottom - box.Top - box.Bottom;
        var over = box.Bottom < screen.Bottom || box.Top > screen.Top;
        if (over && box.Bottom + mirrored >= screen.Bottom && box.Top + mirrored <= screen.Top)
            list.WorldPosition += new Vector2(0, mirrored);
    }

    protected override void OnDisable()
    {
        list.Live()?.Destroy();
        blocker.Live()?.Destroy();
        Forget();
        base.OnDisable();
    }
}
