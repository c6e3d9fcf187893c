using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.IAP;
using Orb.Bingo.Window.Reward;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop;

public class WindowReceivedPaymentParameters : IWindowParameters
{
    public OrbaltProduct Product { get; set; } = null!;

    /// <summary>The offer through which it was bought.</summary>
    public Promotion? Promotion { get; set; }
}

public class WindowReceivedPaymentModel : ParameterizedWindowModel<WindowReceivedPaymentParameters>;

/// <summary>Congratulates on a purchase.</summary>
[WindowLayer(WindowLayer.Notification)]
public class WindowReceivedPaymentController : RewardClaimWindowController<WindowReceivedPaymentView, WindowReceivedPaymentModel>
{
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;

    protected override void OnCloseView(WindowReceivedPaymentView view)
    {
        if (Model.Parameters.Product.Type is OrbaltPurchaseType.VIP or OrbaltPurchaseType.SuperVIP)
            _currentUserMembershipManager.CheckMembershipSubscription();
        base.OnCloseView(view);
    }

    protected override void OnViewDestroyed()
    {
        var signal = _signalSender.GetSignal<PurchaseProcessFinishedSignal>();
        signal.productId = Model.Parameters.Product.Definition.Id;
        _signalSender.Send(signal);
    }
}

public class WindowReceivedPaymentView : RewardClaimWindowView<WindowReceivedPaymentModel>
{
    const int COINS_SPRITE_INDEX = 1, SECONDARY_CURRENCY_SPRITE_INDEX = 4, BOOSTER_SPRITE_INDEX = 6, BINGO_CARD_SPRITE_INDEX = 12,
        WHEEL_SPRITE_INDEX = 13;

    [Inject(Optional = true)] readonly MembershipExpirationConfig _membershipExpirationConfig = new();
    MultiImage _iconImage = null!;
    Node _bonusProductObj = null!;
    Caption _bonusProductText = null!;

    [ViewTemplate("PaymentDialog/ReceivedPaymentView")]
    static Node Build()
    {
        var view = BuildReward<WindowReceivedPaymentView>();
        view._iconImage = Kit.Group(view.Stage, "Icon").At(82, 16, 180, 160).Add<MultiImage>();
        view._iconImage.KeepAspect = true;
        string[] names =
        [
            "art/coins-1", "art/coins-4", "art/coins-3", "art/coins-5", "art/symbol-eggs", "art/coins-2", "icons/booster", "icons/booster",
            "icons/booster", "icons/booster", "icons/crown", "icons/vip", "icons/ticket", "icons/wheel"
        ];
        view._iconImage.sprites = [.. names.Select(Pictures.Get)];
        view._bonusProductObj = Kit.Sign(view.Stage, "Bonus", bolts: false).At(82, 172, 180, 44);
        view._bonusProductText = Kit.Caption(view._bonusProductObj, "coin", "", Fonts.Amount.At(24), Hue.SunLight, iconSize: 30)
            .Inside(8, 0, 8);
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(WindowReceivedPaymentModel model)
    {
        var (product, promotion) = (model.Parameters.Product, model.Parameters.Promotion);
        Tell(Text("LB_CONGRATULATIONS"), "", Describe(product, promotion), Text("LB_OK"));
        _iconImage.SetSpriteIndex(product.Type switch
        {
            OrbaltPurchaseType.Coins => COINS_SPRITE_INDEX,
            OrbaltPurchaseType.SecondaryCurrency => SECONDARY_CURRENCY_SPRITE_INDEX,
            OrbaltPurchaseType.BingoCards => BINGO_CARD_SPRITE_INDEX,
            OrbaltPurchaseType.Deals => product.ProductImageId + BOOSTER_SPRITE_INDEX,
            OrbaltPurchaseType.WheelOfFortune => WHEEL_SPRITE_INDEX,
            _ => product.ProductImageId,
        });
        ShowBonus(product);
    }

    static string Describe(OrbaltProduct product, Promotion? promotion)
    {
        var offered = promotion?.layoutSettings?.virtualCurrency?.amount;
        return product.Type switch
        {
            OrbaltPurchaseType.Coins => $"{offered ?? Money(product.TotalAmount)} {Text("LB_COINS")}",
            OrbaltPurchaseType.SecondaryCurrency =>
                $"{offered ?? (product.TotalAmount * .01).ToString(CultureInfo.CurrentCulture)} {Text("LB_SECONDARY_CURRENCY")}",
            OrbaltPurchaseType.BingoCards =>
                $"{offered ?? product.TotalAmount.ToString(CultureInfo.InvariantCulture)} {Text("LB_SHOP_BINGO_CARDS")} "
                + $"({CoinsExtensions.MoneyToString((promotion?.stake ?? product.Stake) * 10_000L)})",
            OrbaltPurchaseType.Deals => Text("LB_SHOP_COINS", [new("coins", Money(product.TotalAmount))]),
            OrbaltPurchaseType.WheelOfFortune => Text("LB_SHOP_WHEEL_OF_FORTUNE"),
            _ => product.Text,
        };
    }

    /// <summary>The catalogue counts hundredths of a coin.</summary>
    static string Money(long amount) => CoinsExtensions.MoneyToString(amount * 100);

    void ShowBonus(OrbaltProduct product)
    {
        var enabled = _membershipExpirationConfig.EnableMembershipExtraCoins;
        OrbLog.Log(LogType.Shop, "ReceivedPayments: extraCoins enabled => {0}", enabled);
        var bonus = enabled ? product.BonusProducts?.FirstOrDefault() : null;
        OrbLog.Log(LogType.Shop, "ReceivedPayments: bonusProducts: {0}", bonus == null ? "Null!" : $"{bonus.Type} => {bonus.TotalAmount}");
        _bonusProductObj.Active = bonus?.Type == OrbaltPurchaseType.Coins;
        if (_bonusProductObj.Active) _bonusProductText.Text = "+" + Money(bonus!.TotalAmount);
    }

    [ViewSample("PaymentDialog/ReceivedPaymentView")]
    static void Sample(Node node)
    {
        var product = SampleProducts.Memberships(OrbaltPurchaseType.VIP)[1];
        product.SetProductImageIdentifier(OrbaltProduct.VipImage);
        node.Get<WindowReceivedPaymentView>()!._membershipExpirationConfig.EnableMembershipExtraCoins = true;
        Show(node, new WindowReceivedPaymentParameters { Product = product });
    }
}
