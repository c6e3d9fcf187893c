using System.Numerics;
using Orb.Framework.ToastNotifications.Swipe;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Toast;

/// <summary>The parts of the template that all notices share. It is as tall as what it shows.</summary>
public class ToastViewElements : Component
{
    /// <summary>The notice, and the room that it keeps from the edge of the screen and from the next one.</summary>
    const float Width = 320, Least = 62, Margin = 12, Gap = 10;
    const float Padding = 14, IconSize = 44, IconWidth = 64, ButtonHeight = 40;

    bool iconPlaceTaken;

    public Label Title { get; private set; } = null!;
    public Label Description { get; private set; } = null!;
    public Button CloseButton { get; private set; } = null!;
    public Button ToastButton { get; private set; } = null!;
    public Node ButtonsContainer { get; private set; } = null!;
    public Button GreenButton { get; private set; } = null!;
    public Button RedButton { get; private set; } = null!;
    public Caption GreenButtonText => GreenButton.Caption();
    public Caption RedButtonText => RedButton.Caption();
    public Picture Icon { get; private set; } = null!;
    public Picture IconRaw { get; private set; } = null!;
    public Node IconContainer { get; private set; } = null!;

    [ViewTemplate(ToastFactory.DefaultToastPath)]
    static Node Build()
    {
        var root = new Node("ToastCommon")
        { AnchorMin = Vector2.One, AnchorMax = Vector2.One, Pivot = Vector2.One, SizeDelta = new(Width + Margin, Least + Gap) };
        var all = root.Add<ToastViewElements>();
        root.Add<BasicToastMoveController>();
        root.Add<DefaultSwipeController>();

        var toast = Kit.Piece(root, "Notice", static (c, r) => Orb.Game.Kit.Recipes.Controls.Toast(c, r), 24, "toast")
            .Inside(right: Margin, bottom: Gap);
        toast.HitTarget = true;
        all.ToastButton = toast.Node.Add<Button>();
        all.IconContainer = new Node("Icon", toast.Node).Place(12, 9, IconSize, IconSize);
        all.Icon = Kit.Icon(all.IconContainer, "", shadow: true);
        all.IconRaw = new Node("Picture", all.IconContainer).Stretch().Add<Picture>();
        all.IconRaw.KeepAspect = true;
        all.Title = Kit.Text(toast.Node, "", Fonts.Strong, Hue.SunLight, Align.Left, "Title");
        all.Description = Kit.Paragraph(toast.Node, "", Fonts.Label.At(14), Hue.Cream, name: "Description");
        all.Description.Rich = true;
        all.ButtonsContainer = Kit.Group(toast.Node, "Buttons");
        all.GreenButton = Kit.Button(all.ButtonsContainer, "", ButtonHue.Green, size: 16, name: "Green");
        all.RedButton = Kit.Button(all.ButtonsContainer, "", ButtonHue.Red, size: 16, name: "Red");
        all.CloseButton = Cross(toast.Node);
        return root;
    }

    /// <summary>Small and quiet: a notice goes by itself.</summary>
    static Button Cross(Node toast)
    {
        var node = new Node("Dismiss", toast).Dock(1, 1, -2, -2, 32, 32);
        node.Add<HitArea>();
        var button = node.Add<Button>();
        var sign = Kit.Piece(node, "Cross", static (c, r) =>
        {
            c.Line(r.Left, r.Top, r.Right, r.Bottom, 2.5f, Hue.CreamSoft);
            c.Line(r.Left, r.Bottom, r.Right, r.Top, 2.5f, Hue.CreamSoft);
        }, 4, "toast cross").Centred(16, 16, 9);
        button.LooksChanged += b
            => sign.Tint = b.State is ControlState.Normal or ControlState.Disabled ? SKColors.White.WithAlpha(170) : SKColors.White;
        return button;
    }

    public void SetIcon(Sprite? sprite) => Show(Icon, sprite);
    public void SetIconRaw(SKImage? image) => Show(IconRaw, image == null ? null : new Sprite("toast", image));

    public Node TakeIconPlace()
    {
        iconPlaceTaken = IconContainer.Active = true;
        Arrange();
        return IconContainer;
    }

    void Show(Picture picture, Sprite? sprite)
    {
        picture.Sprite = sprite;
        picture.Node.Active = sprite != null;
        IconContainer.Active = iconPlaceTaken || Icon.Sprite != null || IconRaw.Sprite != null;
    }

    [ViewSample(ToastFactory.DefaultToastPath)]
    static void Sample(Node node)
    {
        var all = node.Get<ToastViewElements>()!;
        (node.Active, node.AnchoredPosition) = (true, new(0, -80));
        (all.Title.Text, all.Description.Text) =
            (Text("LB_LIVEBINGO_NOTIFICATION_TITLE"), Text("LB_LIVEBINGO_NOTIFICATION_DEFAULT_MESSAGE"));
        all.SetIcon(Pictures.Get("icons/live"));
        all.SetIconRaw(null);
        (all.GreenButtonText.Text, all.RedButtonText.Text) =
            (Text("LB_LIVEBINGO_NOTIFICATION_WATCH_BUTTON_TEXT"), Text("LB_ROOM_UNLOCK_LATER"));
        all.Arrange();
    }

    /// <summary>Gives everything its place after a change.</summary>
    public void Arrange()
    {
        var left = IconContainer.Active ? IconWidth : Padding + 2;
        var width = Width - left - Padding;
        var text = Description.Text == "" ? 0 : MathF.Ceiling(Description.PreferredSize(width).Y);
        var words = 21 + (text > 0 ? 6 + text : 0);
        var top = Math.Max(Least, words + 20);
        Title.At(left, (top - words) / 2, width - 16, 21);
        Description.At(left, (top - words) / 2 + 27, width, text);
        IconContainer.Place(12, (top - IconSize) / 2, IconSize, IconSize);
        var buttons = new[] { GreenButton, RedButton }.Where(b => b.Node.Active).ToArray();
        if (ButtonsContainer.Active) ButtonsContainer.Place(Padding, top - 2, Width - 2 * Padding, ButtonHeight);
        for (var i = 0; i < buttons.Length; i++)
        {
            var each = (Width - 2 * Padding - 10 * (buttons.Length - 1)) / buttons.Length;
            buttons[i].At(i * (each + 10), 0, each, ButtonHeight);
        }
        Node.SizeDelta = new(Width + Margin, top + (ButtonsContainer.Active ? ButtonHeight + 10 : 0) + Gap);
    }
}
