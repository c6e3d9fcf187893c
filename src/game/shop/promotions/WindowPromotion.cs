using System.Collections;
using Orb.Bingo.IAP;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Notice = Orb.Common.Client.Notice;

namespace Orb.Common.Promotions;

public class WindowPromotionParameters : IWindowParameters
{
    public Promotion Promotion { get; set; } = null!;

    /// <summary>None when it couldn't be fetched.</summary>
    public Sprite? Image { get; set; }

    /// <summary>The player doesn't want it.</summary>
    public Action? OnDeclineStatus { get; set; }
}

public class WindowPromotionModel : ParameterizedWindowModel<WindowPromotionParameters>;

/// <summary>Sells one offer, and tells the operator how it went.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowPromotionController : WindowController<WindowPromotionView, WindowPromotionModel>, IPromotionWindow
{
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IIAPManagerMobile _IAPManager = null!;
    [Inject] readonly IPromotionsManager _promotionsManager = null!;

    /// <summary>The store has the player's order.</summary>
    bool _buying;

    /// <summary>Closed, or given up before anybody has seen it.</summary>
    public event Action<WindowPromotionController>? Gone;

    public bool IsPurchased { get; private set; }
    Promotion Promotion => Model.Parameters.Promotion;

    protected override void OnApplyView(WindowPromotionView view)
    {
        _IAPManager.PurchaseCompleted += OnPurchaseCompleted;
        _IAPManager.PurchaseFailed += OnPurchaseFailed;
        view.GetLocalPrice = _IAPManager.GetLocalPrice;
        view.OnStarted += Start;
        view.OnClose += Decline;
        view.OnProceed += Proceed;
    }

    protected override void OnCloseView(WindowPromotionView view)
    {
        _IAPManager.PurchaseCompleted -= OnPurchaseCompleted;
        _IAPManager.PurchaseFailed -= OnPurchaseFailed;
        _signalSender.SendEmpty<PromotionClosedSignal>();
    }

    protected override void OnDispose() => Gone?.Invoke(this);

    void Start()
    {
        if (Promotion.remainingTime > 0) View?.StartRoutine(CountDown());
    }

    IEnumerator CountDown()
    {
        while (true)
        {
            var left = Promotion.CalculateRemainingTime();
            View!.ShowTime(TimeSpan.FromMilliseconds(Math.Max(0, left)));
            // Whoever pays just now should see how it ends.
            if (left < 0 && !_buying) break;
            yield return Wait.RealSeconds(1);
        }
        Close();
    }

    void Decline()
    {
        Model.Parameters.OnDeclineStatus?.Invoke();
        Report("decline");
        Close();
    }

    void Proceed()
    {
        if (_buying) return;
        _buying = true;
        Report("forward");
        _IAPManager.Purchase(Promotion.pricepointID ?? "", Promotion.id, triggeredByShop: false);
    }

    void OnPurchaseCompleted(OrbaltProduct? product, Promotion? promotion)
    {
        if (promotion?.id != Promotion.id) return;
        IsPurchased = true;
        Close();
        Report("buy");
    }

    void OnPurchaseFailed(IProduct? product, string error)
    {
        // The store doesn't know the product: nobody else tells the player.
        var unknown = product == null && _buying;
        if (!unknown && (product == null || product.Definition.Id != Promotion.pricepointID)) return;
        Close();
        Report("abort");
        if (unknown) Notice.Open(null, Text("LB_OFFER_NOT_AVAILABLE"), 260, Notice.Ok());
    }

    void Report(string status) => _promotionsManager.SendSetStatusSignal(Promotion.id, status, Promotion.trackingTag);
}

public class WindowPromotionView : WindowView<WindowPromotionModel>
{
    const float Inner = 268, Width = Inner + 48, Height = 690, PictureHeight = 388;
    const double PriceRetry = .5;

    PhotoLook picture = null!;
    PictureLook substitute = null!;
    Button proceedButton = null!;
    OfferPriceLook facts = null!;
    TimeSignLook timer = null!;

    public event Action? OnClose, OnProceed, OnStarted;
    internal Func<string?, string?> GetLocalPrice = static _ => null;

    [ViewTemplate("PersonalPromotionWindow")]
    static Node Build()
    {
        var view = Build<WindowPromotionView>("", Width, Height);
        var body = view.Look.Content;
        view.picture = Kit.Photo(body, name: "Picture").At(-6, 0, Inner + 12, PictureHeight);
        view.substitute = Kit.Art(view.picture.Node, "coins-4").Centred(Inner / 2 + 6, PictureHeight / 2 - 10, 240);
        view.facts = Kit.OfferPrice(body).At(-10, PictureHeight - 36, Inner + 20, 146);
        view.proceedButton = Kit.Button(body, "", ButtonHue.Green, size: 24, name: "Buy").At(4, 542, Inner - 8, 60);
        view.timer = Kit.TimeSign(view.Look.Node.Find("Frame")!);
        view.timer.Node.Dock(.5f, 1, 0, 16, 208, 52);
        view.timer.Node.Active = false;
        return view.Node;
    }

    protected override void OnApplyModel(WindowPromotionModel model)
    {
        var (offer, image) = (model.Parameters.Promotion, model.Parameters.Image);
        (facts.Price, facts.Content, facts.Icon) = (offer.price, offer.virtualCurrency, IconOf(offer.type));
        facts.Stake = offer.type == Promotion.EType.Cards ? offer.stake.ToString() : "";
        facts.Node.Active = offer.type != Promotion.EType.None;
        // In the place of the countdown, if there is none.
        Look.Title = offer.headerButtonText ?? "";
        proceedButton.SetText(offer.layoutSettings?.buttonText is { Length: > 0 } words ? words : Text("LB_OFFER_BUY"));
        picture.Sprite = image;
        substitute.Node.Active = image == null;
        proceedButton.Clicked = () => OnProceed?.Invoke();
    }

    public static string IconOf(Promotion.EType type) => type switch
    {
        Promotion.EType.Coins => "coin",
        Promotion.EType.Cards => "card",
        Promotion.EType.WofSpins => "wheel",
        Promotion.EType.Vip => "vip",
        Promotion.EType.SVip => "crown",
        _ => "",
    };

    protected override void OnStartEvent()
    {
        if (!TryPrice()) StartRoutine(AskForPrice());
        OnStarted?.Invoke();
    }

    protected override void CloseButtonClickHandler() => OnClose?.Invoke();

    /// <summary>Without a digit it is no price yet: the store hasn't told it.</summary>
    bool TryPrice()
    {
        var offer = Model.Parameters.Promotion;
        if (offer.type == Promotion.EType.None || facts.Price.Any(char.IsAsciiDigit)) return true;
        facts.Price = offer.layoutSettings?.PriceWith(GetLocalPrice(offer.pricepointID)) ?? "";
        return facts.Price.Any(char.IsAsciiDigit);
    }

    IEnumerator AskForPrice()
    {
        do yield return Wait.RealSeconds(PriceRetry);
        while (!TryPrice());
    }

    public void ShowTime(TimeSpan left)
    {
        Look.Title = "";
        timer.Node.Active = true;
        timer.Show(left);
    }

    [ViewSample("PersonalPromotionWindow")]
    static void Sample(Node node)
    {
        var offer = new Promotion
        {
            type = Promotion.EType.Cards, price = "€4.99", virtualCurrency = "10 " + Text("LB_SHOP_BINGO_CARDS"), stake = 100,
            remainingTime = 100_000,
            layoutSettings = new() { buttonText = Text("LB_OFFER_BUY") },
        };
        offer.Start();
        Show(node, new WindowPromotionParameters { Promotion = offer });
        node.Get<WindowPromotionView>()!.ShowTime(TimeSpan.FromHours(26.24));
    }
}
