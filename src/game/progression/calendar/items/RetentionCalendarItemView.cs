using Orb.Common.Util;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using State = Orb.Bingo.RetentionCalendar.RetentionCalendarItemState;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>What all gifts share: a title, their award or a check mark, a button, and how they move.</summary>
public abstract class RetentionCalendarBaseItemView<TModel> : View<TModel> where TModel : RetentionCalendarBaseItemModel
{
    protected Animator animator = null!;
    protected Label titleText = null!;
    protected Node checkMark = null!;
    protected Button? claimButton;

    public event Action? ClaimButtonClicked, Appeared;

    protected abstract string ItemTypeLabel { get; }

    protected override void OnApplyModel(TModel? model) => claimButton?.AddOnClickListenerSafe(ClaimClick);
    protected override void OnEnable() => Appeared?.Invoke();

    void ClaimClick()
    {
        SetClaimable(false);
        ClaimButtonClicked?.Invoke();
    }

    public void SetClaimable(bool claimable)
    {
        if (claimButton != null) claimButton.Interactable = claimable;
    }

    public void Show(State state, bool claimable)
    {
        titleText.Text = $"{Text(ItemTypeLabel)} {Model!.Index}";
        checkMark.Active = state == State.Claimed;
        if (claimButton != null) claimButton.Node.Active = claimable;
        SetClaimable(claimable);
        Dress(state);
    }

    /// <summary>Draws the item as its state wants it.</summary>
    protected abstract void Dress(State state);

    /// <returns>Seconds; 0 for what doesn't move.</returns>
    public double SetTrigger(string name)
    {
        animator.Trigger(name);
        return LengthOf(name);
    }

    public double LengthOf(string name) => animator.ClipLength(name);

    /// <summary>What moves grows out of its foot.</summary>
    protected static Node Body(Node root, float foot) => new Node("Body", root) { Pivot = new(.5f, foot) }.Stretch();

    /// <param name="now">How much larger it is while it can be claimed.</param>
    protected void Animate(Node body, float now)
    {
        animator = Node.Add<Animator>();
        animator.State(nameof(State.FurtherUpcoming));
        animator.State(nameof(State.None));
        animator.State(nameof(State.FirstUpcoming), .4).Scale(body, Ease.InOutSine, (.2, 1.06f), (.4, 1));
        animator.State(nameof(State.BeforeClaimed), .4).Scale(body, now, Ease.OutBack);
        animator.State(nameof(State.Claimed), .6).Scale(body, Ease.InOutSine, (.2, now * 1.08f), (.6, 1));
        animator.State("Hide", .2).Fade(body, 0);
        animator.State("NextWeekUpcoming", .35).Fade(body, 1, time: .1).Scale(body, Ease.OutBack, (0, .7f), (.35, 1));
    }
}

/// <summary>A bathing cabin with a gift behind its door; 158 × 290.</summary>
public class RetentionCalendarDayItemView : RetentionCalendarBaseItemView<RetentionCalendarBaseItemModel>
{
    public const float Width = 158, Height = 290;
    const float Foot = 280, Scale = .98f;

    static readonly (SKColor Wall, SKColor Roof)[] paint =
    [
        (Hue.Hex(0x54C4B0), Hue.Hex(0x17706B)), (Hue.Hex(0xFF8C7C), Hue.Hex(0xA3303A)),
        (Hue.Hex(0xFFCB5C), Hue.Hex(0xB0621A)),
        (Hue.Hex(0x74BFEA), Hue.Hex(0x205F99)), (Hue.Hex(0xF09CC2), Hue.Hex(0x8E3566)),
        (Hue.Hex(0x9BD37A), Hue.Hex(0x2E7D4A)),
    ];

    Still cabin = null!;
    PictureLook reward = null!;
    Node tooltip = null!;

    protected override string ItemTypeLabel => "LB_DAY";

    [ViewTemplate("RetentionCalendarDayItem")]
    static Node Build()
    {
        var root = new Node("RetentionCalendarDayItem") { SizeDelta = new(Width, Height) };
        var view = root.Add<RetentionCalendarDayItemView>();
        var body = Body(root, 1 - Foot / Height);
        view.cabin = Kit.Piece(body, "Cabin", static (_, _) => { });
        view.titleText = CabinLooks.Title(body, Width / 2, Foot - 167, 82, 18);
        view.reward = Kit.Icon(body, "gift", shadow: true, name: "Reward");
        view.checkMark = Kit.Icon(body, "check", shadow: true, name: "CheckMark").Centred(Width / 2, Foot - 76, 64)
            .Node;
        view.tooltip = CabinLooks.Tooltip(body, Width / 2, Foot - 30);
        view.claimButton = CabinLooks.Claim(body, Width / 2, Foot - 32);
        view.Animate(body, 1.12f);
        return root;
    }

    protected override void Dress(State state)
    {
        var (wall, roof) = paint[(Model!.Index - 1) % RetentionCalendar.DaysOfWeek % paint.Length];
        var day = CabinLooks.Of(state);
        cabin.Show((c, r) => DayCabin.Draw(c, r.MidX, Foot, Scale, "", day, wall, roof), 30, ("day cabin", day, wall));
        titleText.Ink = CabinLooks.InkOf(state);
        reward.Node.Active = state != State.Claimed;
        reward.Centred(Width / 2, Foot - (state == State.BeforeClaimed ? 98 : 80),
            state == State.BeforeClaimed ? 66 : 50);
        tooltip.Active = state == State.FirstUpcoming;
    }
}

/// <summary>The award of a week as a towel on the line; 152 × 146.</summary>
public class RetentionCalendarWeekItemView : RetentionCalendarBaseItemView<RetentionCalendarWeekItemModel>
{
    public const float Width = 152, Height = 146;

    static readonly SKColor[] tones = [Hue.Hex(0x2FB66A), Hue.Hex(0xFFB12E), Hue.Hex(0x3F9FDB), Hue.Hex(0xF2604F)];

    protected Still ground = null!;
    protected PictureLook iconImage = null!;
    protected Label awardLabel = null!, awardAmountText = null!;

    protected override string ItemTypeLabel => "LB_WEEK";

    [ViewTemplate("RetentionCalendarWeekItem")]
    static Node BuildTowel()
    {
        var root = new Node("RetentionCalendarWeekItem") { SizeDelta = new(Width, Height) };
        var view = root.Add<RetentionCalendarWeekItemView>();
        var body = Body(root, 1);
        view.ground = Kit.Piece(body, "Towel", static (_, _) => { });
        view.titleText = Kit.Text(body, "", Fonts.Strong, SKColors.White, name: "Title").At(28, 12, Width - 56, 34);
        view.iconImage = Kit.Icon(body, "", name: "Icon").Centred(Width / 2, 66, 40);
        view.checkMark = Kit.Icon(body, "check", shadow: true, name: "CheckMark").Centred(Width / 2 + 20, 70, 34).Node;
        view.awardAmountText = Kit.Text(body, "", Fonts.Strong, Hue.Ink, name: "Amount").At(8, 86, Width - 16, 20);
        view.awardLabel = Kit.Text(body, "", Fonts.Small, Hue.InkSoft, name: "Award").At(6, 104, Width - 12, 17);
        view.Animate(body, 1);
        return root;
    }

    public virtual void SetAward(string label, string icon, string? amount, string? value) => (awardLabel.Text, iconImage.Source,
        awardAmountText.Text) = (label, icon, string.Join("  ", new[] { amount, value }.Where(n => n != null)));

    protected override void Dress(State state)
    {
        var tone = tones[(Model!.Index - 1) % tones.Length];
        var next = state == State.FurtherUpcoming;
        ground.Show((c, _) => Towel(c, tone, next), 12, ("towel", tone, next));
        titleText.Ink = Model.Index == 2
            ? ButtonHue.Orange.Text
            : new Ink(SKColors.White, Edge: tone.Darker(.6f), EdgeWidth: 2);
        iconImage.Node.GetOrAdd<CanvasGroup>().Alpha = state == State.Claimed ? .5f : 1;
    }

    static void Towel(SKCanvas c, SKColor tone, bool next)
    {
        var t = Brush.Rect(0, 10, Width, Height - 10);
        if (next) c.Glow(t, 6, 1, 10, Hue.Sun.A(.7f));
        c.Shadow(t, 6, 4, 8, .35f);
        c.Round(t, 6, Hue.Paper0, Hue.Paper100);
        c.Save();
        c.ClipRound(t, 6);
        c.Round(new SKRect(t.Left, t.Top, t.Right, t.Top + 36), 0, tone.Lighter(.12f), tone);
        c.Round(new SKRect(t.Left, t.Bottom - 20, t.Right, t.Bottom - 12), 0, tone);
        c.Round(new SKRect(t.Left, t.Bottom - 8, t.Right, t.Bottom - 4), 0, tone);
        c.Restore();
        c.Rim(t, 6, next ? 3 : 1.5f, next ? Hue.Sun : SKColors.White.A(.6f), next ? Hue.Brass : Hue.Paper300);
        foreach (var x in new[] { t.Left + 20, t.Right - 20 })
        {
            c.Round(Brush.Rect(x - 5, t.Top - 9, 10, 24), 3, Hue.Hex(0x7A4A2A));
            c.Round(Brush.Rect(x - 3.5f, t.Top - 7.5f, 7, 21), 2, Hue.Hex(0xF4C592), Hue.Hex(0xC98A52));
            c.Line(x, t.Top - 6, x, t.Top + 12, 1, Hue.Hex(0x7A4A2A));
        }
    }
}

/// <summary>The award of the current week in a great cabin; 262 × 310.</summary>
public class RetentionCalendarCurrentWeekItemView : RetentionCalendarWeekItemView
{
    public new const float Width = 262, Height = 310;
    const float Foot = 300, Scale = 1.06f;

    Node award = null!, tooltip = null!;
    VoucherLook voucher = null!;

    [ViewTemplate("RetentionCalendarCurrentWeekItem")]
    static Node Build()
    {
        var root = new Node("RetentionCalendarCurrentWeekItem") { SizeDelta = new(Width, Height) };
        var view = root.Add<RetentionCalendarCurrentWeekItemView>();
        var body = Body(root, 1 - Foot / Height);
        view.ground = Kit.Piece(body, "Cabin", static (_, _) => { });
        view.titleText = CabinLooks.Title(body, Width / 2, Foot - 204, 100, 20);
        view.award = Kit.Group(body, "Award");
        view.iconImage = Kit.Icon(view.award, "", shadow: true, name: "Icon").Centred(74, 30, 54);
        var ink = new Ink(Hue.Cream, Edge: Hue.Sea950, EdgeWidth: 2.5f);
        view.awardAmountText = Kit.Text(view.award, "", Fonts.Heading, ink, name: "Amount").At(0, 58, 148, 24);
        view.awardLabel = Kit.Text(view.award, "", Fonts.Strong, ink, name: "Label").At(0, 80, 148, 22);
        view.voucher = Kit.Voucher(view.award, "", -7).At(6, 0, 136, 76);
        view.checkMark = Kit.Icon(body, "check", shadow: true, name: "CheckMark").Centred(Width / 2, Foot - 82, 90)
            .Node;
        view.tooltip = CabinLooks.Tooltip(body, Width / 2, Foot - 22);
        view.claimButton = CabinLooks.Claim(body, Width / 2, Foot - 30);
        view.Animate(body, 1.05f);
        return root;
    }

    /// <summary>Free cards are a golden ticket with their price.</summary>
    public override void SetAward(string label, string icon, string? amount, string? value)
    {
        var ticket = amount != null && value != null;
        base.SetAward(ticket ? $"{label} {value}" : label, icon, amount, value);
        (voucher.Text, voucher.Node.Active) = (amount ?? "", ticket);
        iconImage.Node.Active = awardAmountText.Node.Active = !ticket;
    }

    protected override void Dress(State state)
    {
        var day = CabinLooks.Of(state);
        ground.Show(
            (c, r) => DayCabin.Draw(c, r.MidX, Foot, Scale, "", day, Hue.Hex(0xFFE0A0), Hue.Hex(0xB0621A), grand: true),
            30,
            ("week cabin", day));
        titleText.Ink = CabinLooks.InkOf(state);
        award.Active = state != State.Claimed;
        award.At(Width / 2 - 74, Foot - (state == State.FurtherUpcoming ? 138 : 157), 148, 102);
        tooltip.Active = state == State.FirstUpcoming;
    }
}

static class CabinLooks
{
    public static Day Of(State state) => state switch
    {
        State.Claimed => Day.Claimed,
        State.BeforeClaimed => Day.Now,
        State.FirstUpcoming => Day.Next,
        _ => Day.Later,
    };

    public static Ink InkOf(State state) => state switch
    {
        State.Claimed => Hue.Hex(0x14521C),
        State.BeforeClaimed => ButtonHue.Orange.Text,
        _ => Hue.Ink,
    };

    public static Label Title(Node body, float x, float y, float width, float size)
        => Kit.Text(body, "", Fonts.Heading.At(size), Hue.Ink, name: "Title").At(x - width / 2, y - 15, width, 30);

    public static Button Claim(Node body, float x, float y)
    {
        var button = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Claim").At(x - 62, y - 25, 124, 50);
        button.Caption().Localize("LB_CLAIM");
        return button;
    }

    public static Node Tooltip(Node body, float x, float y)
    {
        var plate = Kit.Sea(body, "Tooltip", 10).At(x - 66, y - 21, 132, 42);
        var words = Kit.Paragraph(plate, "", Fonts.Small, Hue.Cream, Align.Center).Inside(6, 3, 6, 3);
        words.Upright = Upright.Middle;
        words.Localize("LB_RETENTION_CALENDAR_COME_BACK_TOMORROW");
        return plate;
    }
}

public interface IRetentionCalendarItemFactory
{
    RetentionCalendarDayItemView CreateDayItem(Node parent);
    RetentionCalendarWeekItemView CreateWeekItem(Node parent, bool current);
}

public class RetentionCalendarItemFactory(Container container)
    : Framework.Core.Factories.Factory(container), IRetentionCalendarItemFactory
{
    public RetentionCalendarDayItemView CreateDayItem(Node parent)
        => CreateObject<RetentionCalendarDayItemView>("RetentionCalendarDayItem", parent);

    public RetentionCalendarWeekItemView CreateWeekItem(Node parent, bool current)
        => CreateObject<RetentionCalendarWeekItemView>(
            current ? "RetentionCalendarCurrentWeekItem" : "RetentionCalendarWeekItem", parent);
}
