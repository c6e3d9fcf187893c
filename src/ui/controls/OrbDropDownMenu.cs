using System.Numerics;

namespace Orb.Common.Client.gui.ugui;

public enum PopupLocation { SCREEN_BOTTOM_CENTER, SCREEN_CENTER_CENTER, SCREEN_TOP_CENTER }

public enum AnimationType { MOVE_FROM_BOTTOM, MOVE_FROM_TOP }

/// <summary>
/// A drop-down whose list slides in as a sheet of the screen. The list's template carries an <see cref="OrbDropDownTemplate"/> that says
/// how.
/// </summary>
public class OrbDropDownMenu : DropDown
{
    [NotCopied] OrbDropDownTemplate? dropDown;

    protected override Node CreateList(Node template)
    {
        var list = base.CreateList(template);
        dropDown = list.Get<OrbDropDownTemplate>()
            ?? throw new InvalidOperationException($"{this}: the list has no {nameof(OrbDropDownTemplate)}.");
        dropDown.Prepare(Hide);
        return list;
    }

    // The list hangs on the canvas by now.
    protected override Node CreateBlocker(Node top)
    {
        dropDown!.UpdateUI(top);
        return base.CreateBlocker(top);
    }

    protected override void DestroyList(Node list) => dropDown!.RunHideAnimation(list.Destroy);
}

/// <summary>Place, measures and motion of the list of an <see cref="OrbDropDownMenu"/>, in units of the canvas.</summary>
public class OrbDropDownTemplate : Component
{
    Vector2 outside;

    public PopupLocation PopupLocation { get; set; }

    /// <summary>
    /// As large as the canvas but for the margins; otherwise as <see cref="Width"/> and <see cref="Height"/> say. Never higher than its
    /// rows.
    /// </summary>
    public bool HorizontalStretch { get; set; }
    public bool VerticalStretch { get; set; }
    public int Width { get; set; } = 500;
    public int Height { get; set; } = 400;
    public Padding Padding { get; set; }

    public int ItemHeight { get; set; } = 54;
    public int ItemsSpacing { get; set; }

    /// <summary>A thin line in each row but the last; it is called "separator".</summary>
    public bool UseSeparator { get; set; } = true;
    public int SeparatorHeight { get; set; } = 2;

    /// <summary>Stands below the sheet.</summary>
    public Button? CloseButton { get; set; }
    public bool UseCloseButton { get; set; } = true;
    public int CloseButtonHeight { get; set; } = 52;
    public int CloseButtonAfterSpace { get; set; } = 12;

    public AnimationType AnimationType { get; set; }
    public double Duration { get; set; } = .3;
    public Ease Ease { get; set; } = Ease.OutQuad;

    float BelowSheet => UseCloseButton && CloseButton.Exists() ? CloseButtonHeight + CloseButtonAfterSpace : 0;

    /// <summary>Before the rows are made.</summary>
    internal void Prepare(Action close)
    {
        if (Node.GetInChildren<Toggle>(inactive: true)?.Node is { } pattern)
        {
            pattern.Height = ItemHeight + ItemsSpacing;
            if (pattern.Find("Item Background") is { } ground) ground.Height = ItemHeight;
            if (pattern.Find("separator") is { } line) line.Height = SeparatorHeight;
        }
        if (!CloseButton.Exists()) return;
        CloseButton.Clicked += close;
        CloseButton.Node.Active = UseCloseButton;
    }

    internal void UpdateUI(Node canvas)
    {
        var rows = Node.All<Toggle>();
        for (var i = 0; i < rows.Count; i++)
            if (rows[i].Node.Find("separator") is { } line)
                line.Active = UseSeparator && i < rows.Count - 1;

        var (screen, below, scroll) = (canvas.Size, BelowSheet, Node.GetInChildren<ScrollView>());
        // What the sheet has around its rows.
        var frame = Node.Height - (scroll?.Viewport.Height ?? Node.Height);
        var size = new Vector2(HorizontalStretch ? screen.X - Padding.Left - Padding.Right : Width,
            VerticalStretch ? screen.Y - Padding.Top - Padding.Bottom : Height);
        size.Y = MathF.Min(size.Y - below, rows.Count * (ItemHeight + ItemsSpacing) + frame);
        var place = new Vector2(HorizontalStretch ? (Padding.Left - Padding.Right) / 2 : 0, PopupLocation switch
        {
            PopupLocation.SCREEN_TOP_CENTER => (screen.Y - size.Y) / 2 - Padding.Top,
            PopupLocation.SCREEN_BOTTOM_CENTER => (size.Y - screen.Y) / 2 + Padding.Bottom + below,
            _ => below / 2 + (VerticalStretch ? (Padding.Bottom - Padding.Top) / 2 : 0),
        });
        Node.AnchorMin = new(.5f);
        Node.AnchorMax = new(.5f);
        Node.Pivot = new(.5f);
        Node.SizeDelta = size;
        if (below > 0)
        {
            var button = CloseButton!.Node;
            (button.AnchorMin, button.AnchorMax, button.Pivot) = (button.AnchorMin with { Y = 0 }, button.AnchorMax with { Y = 0 },
                button.Pivot with { Y = 1 });
            (button.Height, button.AnchoredPosition) = (CloseButtonHeight, button.AnchoredPosition with { Y = -CloseButtonAfterSpace });
        }
        if (scroll != null) scroll.VerticalPosition = 1;
        outside = place with
        {
            Y = AnimationType == AnimationType.MOVE_FROM_TOP ? (screen.Y + size.Y) / 2 + below : -(screen.Y + size.Y) / 2
        };
        Node.AnchoredPosition = outside;
        Slide(place);
    }

    internal void RunHideAnimation(Action completion) => Slide(outside).OnComplete(completion);

    Tween Slide(Vector2 to)
    {
        Tween.Kill(this);
        return Node.MoveTo(to, Duration).Ease(Ease).Tag(this);
    }
}
