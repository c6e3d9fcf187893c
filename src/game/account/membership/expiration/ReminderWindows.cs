using Orb.Bingo.Shop;
using Orb.Bingo.Timer;
using Orb.Common.Util;
using Orb.Framework.Core.Timers;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.CurrentUser.Membership.Expiration;

public abstract class ReminderParameters : IWindowParameters
{
    /// <summary>Otherwise the player is, or was, a super VIP.</summary>
    public bool Vip { get; init; }
}

public class WindowMembershipExpiringParameters : ReminderParameters
{
    /// <summary>In Unix seconds.</summary>
    public long ExpirationTime { get; init; }
}

public class WindowMembershipExpiredParameters : ReminderParameters;

public class WindowMembershipExpiringModel : ParameterizedWindowModel<WindowMembershipExpiringParameters>;

public class WindowMembershipExpiredModel : ParameterizedWindowModel<WindowMembershipExpiredParameters>;

/// <summary>Leads on to the shop, if there is one.</summary>
[WindowLayer(WindowLayer.PopUp)]
public abstract class ReminderController<TView, TModel, TParameters> : WindowController<TView, TModel>
    where TView : ReminderView<TModel, TParameters>
    where TModel : ParameterizedWindowModel<TParameters>, new()
    where TParameters : ReminderParameters
{
    [Inject] readonly IShopManagerBase _shopManager = null!;

    protected override void OnApplyView(TView view) => view.ShopButtonClicked += OpenShop;

    protected virtual void OpenShop() => _shopManager.ShowShop(ShopTab.Membership);
}

/// <summary>The membership ends soon.</summary>
public class WindowMembershipExpiringController : ReminderController<WindowMembershipExpiringView, WindowMembershipExpiringModel,
    WindowMembershipExpiringParameters>;

/// <summary>The membership is over.</summary>
public class WindowMembershipExpiredController : ReminderController<WindowMembershipExpiredView, WindowMembershipExpiredModel,
    WindowMembershipExpiredParameters>
{
    [Inject] readonly MembershipConfig _config = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(WindowMembershipExpiredView view)
    {
        base.OnApplyView(view);
        var (enabled, text) = Model.Parameters.Vip
            ? (_config.VipReminderAdvantagesEnabled, "LB_VIP_ADVANTAGE_")
            : (_config.SVipReminderAdvantagesEnabled, "LB_S_VIP_ADVANTAGE_");
        view.List([.. enabled.Select(advantage => _localizationManager.GetTextValue(text + advantage))]);
    }

    protected override void OpenShop()
    {
        // What lies above a window goes with it.
        Close();
        base.OpenShop();
    }
}

/// <summary>The badge of the membership on a stage, what there is to say, and the ways on.</summary>
public abstract class ReminderView<TModel, TParameters> : WindowView<TModel> where TModel : ParameterizedWindowModel<TParameters>, new()
    where TParameters : ReminderParameters
{
    protected const float Width = 412, TextTop = 164;

    float height;
    Label precedingText = null!, followingText = null!;
    Button shopButton = null!;
    Node vipIcon = null!, svipIcon = null!;

    public event Action? ShopButtonClicked;

    /// <summary>Keys of the first line, for VIPs and super VIPs.</summary>
    protected abstract (string Vip, string SVip) Words { get; }

    protected static T BuildReminder<T>(float height) where T : ReminderView<TModel, TParameters>, new()
    {
        var view = Build<T>("", Width + 48, height, close: false);
        view.height = height;
        var body = view.Look.Content;
        var stage = Kit.Piece(body, "Stage", static (c, r) =>
                Stage.Draw(c, r, () => Lounge.Curtains(c, r), top: Hue.Hex(0x2B86A8), bottom: Hue.Hex(0x0B2C4A)), 24, "lounge")
            .At(0, 0, Width, 150).Node;
        view.vipIcon = Kit.Icon(stage, "vip", shadow: true).Centred(Width / 2, 75, 100).Node;
        view.svipIcon = Kit.Icon(stage, "crown", shadow: true).Centred(Width / 2, 75, 108).Node;
        view.precedingText = Kit.Text(body, "", Fonts.Strong, Hue.Ink).At(0, TextTop, Width, 26);
        view.followingText = Kit.Text(body, "", Fonts.Body, Hue.InkSoft);
        view.followingText.Node.Dock(.5f, 0, 0, 66, Width, 26);
        view.shopButton = Kit.Button(body, "", ButtonHue.Orange, name: "Shop");
        view.shopButton.Node.Dock(0, 0, 0, -2, 200, 54);
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Gray, name: "Continue");
        view.CloseWindowButton.Node.Dock(1, 0, 0, -2, 200, 54);
        return view;
    }

    protected override void OnApplyModel(TModel model)
    {
        var (texts, vip) = (LocalizationManager.Instance, model.Parameters.Vip);
        Look.Title = texts.GetTextValue("LB_MEMBERSHIP_REMINDER_TITLE");
        precedingText.Text = texts.GetTextValue(vip ? Words.Vip : Words.SVip);
        followingText.Text = texts.GetTextValue("LB_MEMBERSHIP_REMINDER_RENEW_NOW");
        shopButton.SetText(texts.GetTextValue("LB_MEMBERSHIP_REMINDER_SHOP_BUTTON_LABEL"));
        CloseWindowButton!.SetText(texts.GetTextValue("LB_MEMBERSHIP_REMINDER_CONTINUE_BUTTON_LABEL"));
        (vipIcon.Active, svipIcon.Active) = (vip, !vip);
        shopButton.Clicked = () => ShopButtonClicked?.Invoke();
    }

    protected void Grow(float by) => Look.Node.SizeDelta = new(Width + 48, height += by);
}

public class WindowMembershipExpiringView : ReminderView<WindowMembershipExpiringModel, WindowMembershipExpiringParameters>
{
    Label timerText = null!;

    [ViewTemplate("Membership/MembershipExpiringDialog")]
    static Node Build()
    {
        var view = BuildReminder<WindowMembershipExpiringView>(426);
        view.timerText = Kit.Text(view.Look.Content, "", Fonts.Amount.At(40), Hue.Ink, name: "Timer").At(0, TextTop + 28, Width, 46);
        return view.Node;
    }

    protected override (string, string) Words => ("LB_MEMBERSHIP_REMINDER_VIP_EXPIRING_IN", "LB_MEMBERSHIP_REMINDER_SVIP_EXPIRING_IN");

    protected override void OnApplyModel(WindowMembershipExpiringModel model)
    {
        base.OnApplyModel(model);
        timerText.Text = Math.Max(0, model.Parameters.ExpirationTime - Epoch.Device.GetUtcNow().ToUnixTimeSeconds()).ConvertToNotatedTime();
    }

    [ViewSample("Membership/MembershipExpiringDialog")]
    static void Sample(Node node) => Show(node,
        new WindowMembershipExpiringParameters { Vip = true, ExpirationTime = Epoch.Device.GetUtcNow().ToUnixTimeSeconds() + 98_000 });
}

public class WindowMembershipExpiredView : ReminderView<WindowMembershipExpiredModel, WindowMembershipExpiredParameters>
{
    const float Line = 26;

    Label listHeader = null!;
    Node listContent = null!;

    [ViewTemplate("Membership/MembershipExpiredDialog")]
    static Node Build()
    {
        var view = BuildReminder<WindowMembershipExpiredView>(432);
        view.listHeader = Kit.Text(view.Look.Content, "", Fonts.Label, Hue.InkSoft).At(0, TextTop + 32, Width, 22);
        view.listContent = Kit.Paper(view.Look.Content, "Advantages").At(0, TextTop + 60, Width, Line);
        return view.Node;
    }

    protected override (string, string) Words => ("LB_MEMBERSHIP_REMINDER_VIP_HAS_EXPIRED", "LB_MEMBERSHIP_REMINDER_SVIP_HAS_EXPIRED");

    protected override void OnApplyModel(WindowMembershipExpiredModel model)
    {
        base.OnApplyModel(model);
        listHeader.Text = Text("LB_MEMBERSHIP_REMINDER_YOU_WILL_LOSE");
    }

    /// <summary>The window is as tall as the list.</summary>
    public void List(IReadOnlyList<string> advantages)
    {
        var left = (Width - advantages.Select(text => Kit.Measure(text, Fonts.Strong)).DefaultIfEmpty().Max() - 28) / 2;
        listContent.At(0, TextTop + 60, Width, advantages.Count * Line + 16);
        for (var i = 0; i < advantages.Count; i++)
        {
            Kit.Icon(listContent, "star").At(left, i * Line + 10, 20, 20);
            Kit.Text(listContent, advantages[i], Fonts.Strong, Hue.Ink, Align.Left).At(left + 28, i * Line + 8, Width - left - 28, 24);
        }
        Grow(advantages.Count * Line);
    }

    [ViewSample("Membership/MembershipExpiredDialog")]
    static void Sample(Node node)
    {
        Show(node, new WindowMembershipExpiredParameters());
        node.Get<WindowMembershipExpiredView>()!.List([.. Enumerable.Range(1, 5).Select(n => Text("LB_S_VIP_ADVANTAGE_" + n))]);
    }
}
