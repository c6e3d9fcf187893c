using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client;
using Orb.Common.Client.content.header;
using Orb.Common.Guest.Registration;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.Gift.Hourly;

public class WindowTimedGiftParameters : IWindowParameters
{
    public HourlyGift Gift { get; set; } = null!;
}

public class WindowTimedGiftModel : ParameterizedWindowModel<WindowTimedGiftParameters>;

/// <summary>The coins are in the account already; the window tells of them, and when there are more.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowHourlyGiftController : WindowController<WindowHourlyGiftView, WindowTimedGiftModel>
{
    [Inject] readonly IGiftManager _giftManager = null!;
    [Inject] readonly IHourlyGiftManager _hourlyGiftManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IGuestRegistrationManager _guestRegistrationManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly HourlyGiftConfig _config = null!;
    GiftTimer? _timer;

    protected override void OnApplyView(WindowHourlyGiftView view)
    {
        base.OnApplyView(view);
        view.ShowBonus(Model.Parameters.Gift.BonusReason, _config);
        if ((_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) != 0) view.HideAdvice();
        _timer = new(view.Timer.Node, _membershipManager, _hourlyGiftManager, _guestRegistrationManager, withSeconds: true);
        _hourlyGiftManager.UpdateTimer();
        _giftManager.OpenedGiftCounter++;
    }

    protected override void OnCloseView(WindowHourlyGiftView view)
    {
        view.SendCoins();
        base.OnCloseView(view);
        _timer?.Dispose();
        _giftManager.OpenedGiftCounter--;
        var signal = _signalSender.GetSignal<BonusClaimedSignal>();
        signal.GiftType = "hourlygift";
        _signalSender.Send(signal);
    }
}

public class WindowHourlyGiftView : WindowView<WindowTimedGiftModel>
{
    const float Inner = 268;

    Node _ribbon = null!, _tip = null!;
    Label _bonusPercentagetLabel = null!, _claimLabel = null!, _firstlineLabel = null!, _orLabel = null!, _secondlineLabel = null!;
    Caption _bonusCoinsAmountText = null!;
    Button _claimButton = null!;
    Particles _confetti = null!;

    public GiftTimerViewPhone Timer { get; private set; } = null!;

    [ViewTemplate("HourlyGiftView")]
    static Node Build()
    {
        var view = Build<WindowHourlyGiftView>("", GiftSheet.Width, GiftSheet.Height);
        var body = view.Look.Content;
        var stage = Kit.Piece(body, "Stage", Scene, 24, "hourly gift").At(-6, 0, Inner + 12, 246).Node;
        view._confetti = Kit.Confetti(stage);
        view._ribbon = Kit.Piece(stage, "Ribbon", static (c, r) => Orb.Game.Kit.Recipes.Panel.Sign(c, r, 13, bolts: false), 16, "ribbon")
            .At(10, 8, 164, 40).Node;
        Kit.Icon(view._ribbon, "vip").At(8, 5, 30, 30);
        view._bonusPercentagetLabel = Kit.Text(view._ribbon, "", Fonts.Button, Hue.SunLight).Inside(38, 0, 8);
        view._bonusCoinsAmountText = Kit.Prize(body);
        view._bonusCoinsAmountText.Node.Parent!.At((Inner - 204) / 2, 196, 204, 70);
        view._claimLabel = Kit.Paragraph(body, "", Fonts.Heading.At(20), Hue.Ink, Align.Center, "Claim").At(0, 272, Inner, 44);
        view._claimLabel.Upright = Upright.Middle;

        view._tip = Kit.Piece(body, "Tip", static (c, r) =>
        {
            c.Round(r, 14, Hue.Hex(0xD6F3F2), Hue.Hex(0xA9DEE3));
            c.Rim(r, 14, 1.6f, SKColors.White, Hue.Sea400.A(.6f));
            c.Line(r.Left + 16, r.MidY, r.MidX - 30, r.MidY, 1.6f, Hue.Sea600.A(.6f));
            c.Line(r.MidX + 30, r.MidY, r.Right - 16, r.MidY, 1.6f, Hue.Sea600.A(.6f));
        }, 0, "gift tip").At(-4, 318, Inner + 8, 124).Node;
        Kit.Icon(view._tip, "vip").Centred(38, 30, 42);
        view._firstlineLabel = Line(8);
        view._orLabel = Kit.Text(view._tip, "", Fonts.Small, Hue.Sea700).At((Inner + 8) / 2 - 26, 52, 52, 20);
        Kit.Icon(view._tip, "clock").Centred(38, 94, 40);
        view._secondlineLabel = Line(72);

        view.Timer = GiftTimerViewPhone.Board(body).At(-4, 454, Inner + 8, 66);
        view._claimButton = Kit.Button(body, "", ButtonHue.Green, view.InitiateWindowClosing, size: 24, name: "Claim")
            .At(4, 542, Inner - 8, 60);
        return view.Node;

        Label Line(float y)
        {
            var line = Kit.Paragraph(view._tip, "", Fonts.Strong.At(15), Hue.Ink).At(66, y, Inner - 70, 44);
            line.Upright = Upright.Middle;
            return line;
        }
    }

    static void Scene(SKCanvas canvas, SKRect box) => Orb.Game.Kit.Recipes.Stage.Draw(canvas, box, () =>
    {
        Orb.Game.Kit.Recipes.Stage.Beams(canvas, box.MidX, box.Top + 104, 190, 16, Hue.Hex(0xFFF4C4).A(.6f));
        canvas.Icon("gift", box.MidX, box.Top + 104, 158, shadow: true);
        foreach (var (x, y, size) in new[] { (-96f, 70f, 34f), (98f, 70f, 38f), (-84f, 148f, 42f), (92f, 150f, 30f) })
            canvas.Icon("coin", box.MidX + x, box.Top + y, size, shadow: true);
    }, top: Hue.Hex(0xF5776A), bottom: Hue.Hex(0x9A2140));

    protected override void OnApplyModel(WindowTimedGiftModel model)
    {
        Look.Title = Text("LB_FREE_GIFT").ToUpper();
        _claimButton.SetText(Cry(Text("LB_CLAIM")));
        _claimLabel.Text = Text("LB_CLAIM_GIFT_TEXT");
        (_firstlineLabel.Text, _orLabel.Text, _secondlineLabel.Text) = (Text("LB_GIFT_WINDOW_BANNER_TITLE"), Text("LB_OR").ToUpper(),
            Text("LB_GIFT_WINDOW_BANNER_SUBTITLE"));
        _bonusCoinsAmountText.Text = CoinsExtensions.MoneyToString(model.Parameters.Gift.Credits);
        _ribbon.Active = false;
    }

    static string Cry(string word)
        => LocalizationManager.Instance.CurrentCulture?.TwoLetterISOLanguageName switch
        {
            "fr" => word + "\u202F!",
            "es" => $"¡{word}!",
            _ => word + "!"
        };

    /// <summary>Members see what their membership has added; super members need no advice any more.</summary>
    internal void ShowBonus(HourlyGift.SGiftBonusReason reason, HourlyGiftConfig config)
    {
        _ribbon.Active = reason is HourlyGift.SGiftBonusReason.vip or HourlyGift.SGiftBonusReason.supervip;
        ShowAdvice(reason != HourlyGift.SGiftBonusReason.supervip);
        if (_ribbon.Active)
            _bonusPercentagetLabel.Text =
                $"+{(_tip.Active ? config.HourlyGiftVipBonuse : config.HourlyGiftSVipBonuse)}% {Text("LB_BONUS")}";
    }

    /// <summary>It asks to become a member.</summary>
    internal void HideAdvice() => ShowAdvice(false);

    /// <summary>Without it, the line above has its room.</summary>
    void ShowAdvice(bool shown)
    {
        _tip.Active = shown;
        _claimLabel.At(0, shown ? 272 : 338, Inner, 44);
    }

    internal void SendCoins() => GiftCoins.Fly(_bonusCoinsAmountText.Node);
    protected override void OnShowEndEvent() => _confetti.Celebrate();

    [ViewSample("HourlyGiftView")]
    static void Sample(Node node)
    {
        Show(node, new WindowTimedGiftParameters { Gift = new(0, 1_500_000, HourlyGiftType.Timed, HourlyGift.SGiftBonusReason.vip) });
        node.Get<WindowHourlyGiftView>()!.ShowBonus(HourlyGift.SGiftBonusReason.vip, new());
        node.Get<WindowHourlyGiftView>()!.Timer.SetTime("00", "59", "42");
    }
}

public class WindowHourlyGiftErrorParameters : IWindowParameters
{
    public HourlyGiftError Gift { get; set; } = null!;
}

public class WindowHourlyGiftErrorModel : ParameterizedWindowModel<WindowHourlyGiftErrorParameters>;

/// <summary>Why there is no gift this time.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowHourlyGiftErrorController : WindowController<WindowHourlyGiftErrorView, WindowHourlyGiftErrorModel>
{
    [Inject] readonly IGiftManager _giftManager = null!;

    protected override void OnApplyView(WindowHourlyGiftErrorView view)
    {
        base.OnApplyView(view);
        view.ShowReason(Reason(Model.Parameters.Gift, id => Env.GetString("LB_" + id) ?? ""));
        _giftManager.OpenedGiftCounter++;
    }

    protected override void OnCloseView(WindowHourlyGiftErrorView view)
    {
        base.OnCloseView(view);
        _giftManager.OpenedGiftCounter--;
    }

    /// <param name="textOf">A text of the server by its number.</param>
    public static string Reason(HourlyGiftError error, Func<string, string> textOf)
    {
        var text = error.ErrorLangId == 0 ? "" : textOf(error.ErrorLangId.ToString());
        foreach (var (name, value) in error.ErrorVars)
            text = error.ErrorLangId == 0 ? value.Value : text.Replace($"%{name}%", value.IsLangId ? textOf(value.Value) : value.Value);
        return text;
    }
}

public class WindowHourlyGiftErrorView : WindowView<WindowHourlyGiftErrorModel>
{
    const float Inner = 372;

    Label _errorTextTitle = null!, _errorText = null!;
    Button _thanksBtn = null!;

    [ViewTemplate("HourlyGiftErrorWindow")]
    static Node Build()
    {
        var view = Build<WindowHourlyGiftErrorView>("", Inner + 48, 320);
        var body = view.Look.Content;
        Kit.Icon(body, "clock", shadow: true).At(0, 18, 92, 92);
        view._errorTextTitle = Kit.Paragraph(body, "", Fonts.Heading.At(23), Hue.Ink, name: "Title").At(112, 6, Inner - 112, 34);
        view._errorText = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(112, 44, Inner - 112, 100);
        view._thanksBtn = Kit.Button(body, "", ButtonHue.Green, view.InitiateWindowClosing, size: 22, name: "Thanks")
            .At(66, 164, Inner - 132, 56);
        return view.Node;
    }

    protected override void OnApplyModel(WindowHourlyGiftErrorModel model)
    {
        Look.Title = Text("LB_GIFT_WINDOW_DAILY_GIFT");
        _errorTextTitle.Text = Text("LB_GIFT_WINDOW_ERROR_TITLE_CONTAINER");
        _thanksBtn.SetText(Text("LB_OK"));
    }

    internal void ShowReason(string text) => _errorText.Text = text;

    [ViewSample("HourlyGiftErrorWindow")]
    static void Sample(Node node)
    {
        Show(node, new WindowHourlyGiftErrorParameters { Gift = new() });
        node.Get<WindowHourlyGiftErrorView>()!.ShowReason(Text("LB_SERVER_GIFT_REFUSED_TEXT"));
    }
}
