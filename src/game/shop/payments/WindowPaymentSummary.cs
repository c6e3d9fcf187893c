using Orb.Bingo.Coins;
using Orb.Bingo.IAP;
using Orb.Common.Gift;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop;

public class WindowPaymentSummaryParameters : IWindowParameters
{
    public OrbaltProduct product { get; set; } = null!;
}

public class WindowPaymentSummaryModel : ParameterizedWindowModel<WindowPaymentSummaryParameters>;

/// <summary>How the coins of an offer add up.</summary>
[WindowLayer(WindowLayer.Notification)]
public class WindowPaymentSummaryController : WindowController<WindowPaymentSummaryView, WindowPaymentSummaryModel>
{
    [Inject] readonly IShopManagerBase _shopManager = null!;

    protected override void OnApplyView(WindowPaymentSummaryView view) => view.OnShowMembership += ShowMembership;

    void ShowMembership()
    {
        _shopManager.ShowShop(ShopTab.Membership);
        Close();
    }
}

public class WindowPaymentSummaryView : WindowView<WindowPaymentSummaryModel>
{
    const float Width = 412, Row = 50, Step = 56;

    sealed class Line(Node panel, Label label, Label percentage, Caption amount)
    {
        public Node Panel => panel;

        public void Show(Bonus? bonus)
        {
            (percentage.Text, amount.Text) = (bonus == null ? "" : $"+{bonus.Percentage}%", bonus == null ? "0" : Money(bonus.Amount));
            label.Ink = bonus == null ? Hue.InkSoft.A(.75f) : Hue.Ink;
        }

        public void Show(long coins) => amount.Text = Money(coins);
    }

    Line _coins = null!, _package = null!, _vip = null!, _sale = null!, _total = null!;
    Button _membership = null!;

    public event Action? OnShowMembership;

    [ViewTemplate("PaymentDialog/PaymentSummaryView")]
    static Node Build()
    {
        var view = Build<WindowPaymentSummaryView>("", Width + 48, 460);
        var body = view.Look.Content;
        view._coins = Add(body, "coins", "LB_COINS", 0);
        view._package = Add(body, "chest", "LB_PAYMENT_SUMMARY_PACKAGE_BONUS", 1);
        view._vip = Add(body, "vip", "LB_PAYMENT_SUMMARY_VIP_BONUS", 2);
        view._sale = Add(body, "tag", "LB_PAYMENT_SUMMARY_SALE_BONUS", 3);
        view._total = Add(body, "coin", "LB_TOTAL_COINS", 0, own: true);
        view._membership = Kit.Button(body, "", ButtonHue.Orange, () => view.OnShowMembership?.Invoke(), icon: "vip", name: "Membership");
        view._membership.Caption().Localize("LB_BECOME_A_VIP");
        return view.Node;
    }

    static Line Add(Node body, string icon, string text, int index, bool own = false)
    {
        var row = Kit.Row(body, index, Row, own: own, name: text).Node;
        Kit.Icon(row, icon).Centred(30, Row / 2, 32);
        var label = Kit.Text(row, "", Fonts.Strong, Hue.Ink, Align.Left, "Label").At(58, 0, 150, Row);
        // Some are written for the middle of a line.
        label.Text = GiftSheet.Capital(Text(text));
        var percentage = Kit.Text(row, "", Fonts.Strong, Hue.Ink, Align.Right, "Percentage").At(206, 0, 68, Row);
        return new Line(row, label, percentage,
            Kit.Caption(row, "coin", "", Fonts.Heading, Hue.Ink, Align.Right, 24, 6, "Amount").At(276, 0, 122, Row));
    }

    static string Money(long amount) => CoinsExtensions.MoneyToString(amount * 100);

    protected override void OnApplyModel(WindowPaymentSummaryModel model)
    {
        var product = model.Parameters.product;
        Look.Title = Text("LB_PAYMENT_SUMMARY_TITLE");
        _coins.Show(product.OriginalAmount);
        _package.Show(product.TierBonus);
        _vip.Show(product.VipOrSuperVipBonus);
        _sale.Show(product.CampaignOrTierCampaignBonus);
        _total.Show(product.TotalAmount);
        (_package.Panel.Active, _sale.Panel.Active) = (product.TierBonus != null, product.CampaignOrTierCampaignBonus != null);
        var y = 0f;
        foreach (var line in new[] { _coins, _package, _vip, _sale, _total })
        {
            if (!line.Panel.Active) continue;
            line.Panel.At(0, y, Width, Row);
            y += Step;
        }
        _membership.At(Width * .15f, y + 10, Width * .7f, 52);
        Look.Node.SizeDelta = new(Width + 48, y + 154);
    }

    [ViewSample("PaymentDialog/PaymentSummaryView")]
    static void Sample(Node node) => Show(node, new WindowPaymentSummaryParameters
    {
        product = new()
        {
            OriginalAmount = 600_000, TotalAmount = 810_000, TierBonus = new(10, 60_000, 660_000),
            CampaignOrTierCampaignBonus = new(25, 150_000, 810_000)
        },
    });
}
