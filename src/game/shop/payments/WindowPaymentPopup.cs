using System.Collections;
using Orb.Bingo.IAP;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.Purchasing.Store;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop;

public class PurchaseProcessFinishedSignal : Signal
{
    public string productId { get; set; } = "";
    public override void Clear() => productId = "";
}

public class WindowPaymentPopupParameters : IWindowParameters
{
    public IProduct Product { get; set; } = null!;
}

public class WindowPaymentPopupModel : ParameterizedWindowModel<WindowPaymentPopupParameters>;

/// <summary>Accompanies a purchase until it has ended one way or the other.</summary>
[WindowLayer(WindowLayer.Tooltip)]
public class WindowPaymentPopupController : WindowController<WindowPaymentPopupView, WindowPaymentPopupModel>
{
    public enum EStatus : byte { Information = 0, Confirmation = 1 }

    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IIAPManagerMobile _IAPManager = null!;
    [Inject] readonly ShopConfig _config = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly IAppStore _store = null!;
    Routine? _wait;

    public bool IsFor(IProduct? product) => product != null && product.Definition.Id == Model.Parameters.Product.Definition.Id;

    protected override void OnApplyView(WindowPaymentPopupView view)
    {
        _IAPManager.PurchaseCompleted += OnPurchaseCompleted;
        _IAPManager.PurchaseFailed += OnPurchaseFailed;
        _IAPManager.PurchaseVerified += OnPurchaseVerified;
        Show(EStatus.Information, "LB_PAYMENTPOPUP_PROCESSING");
        _wait = Routines.Run(WaitForAnswer());
    }

    protected override void OnCloseView(WindowPaymentPopupView view)
    {
        OrbLog.Log(LogType.Shop, LogLevel.Info, "WindowPaymentPopupController: OnClose()");
        _wait?.Stop();
        _IAPManager.PurchaseCompleted -= OnPurchaseCompleted;
        _IAPManager.PurchaseFailed -= OnPurchaseFailed;
        _IAPManager.PurchaseVerified -= OnPurchaseVerified;
    }

    protected override void OnViewDestroyed() => _signalSender.SendEmpty<PurchaseProcessFinishedSignal>();

    IEnumerator WaitForAnswer()
    {
        yield return Wait.While(() => _store.IsAsking);
        yield return Wait.RealSeconds(Math.Max(0, _config.PaymentTimeOut));
        OnTimeOut();
    }

    void Show(EStatus status, string key)
    {
        if (status == EStatus.Confirmation) _wait?.Stop();
        View?.SetStatus(_localizationManager.GetTextValue(key), status == EStatus.Confirmation);
    }

    void OnPurchaseCompleted(OrbaltProduct product, Promotion? promotion)
    {
        if (!IsFor(product)) return;
        _wait?.Stop();
        Close();
    }

    void OnPurchaseFailed(IProduct? product, string reason)
    {
        if (!IsFor(product)) return;
        var key = "LB_PURCHASE_FAILED_" + reason;
        Show(EStatus.Confirmation, _localizationManager.GetTextValue(key) == key ? "LB_PAYMENTPOPUP_FAILED" : key);
    }

    void OnPurchaseVerified(bool success, string transactionId)
    {
        if (!success) Show(EStatus.Confirmation, "LB_PAYMENTPOPUP_INVALID");
    }

    void OnTimeOut()
    {
        Env.GetClient().AddMsg(new CMobilePaymentDebugData("-1", "[PurchaseProduct] Time Out"));
        if (_IAPManager.TryForceVerification())
        {
            _wait = Routines.Run(WaitForAnswer());
            return;
        }
        _IAPManager.ResetForceVerification();
        Show(EStatus.Confirmation, "LB_PAYMENTPOPUP_TIMEOUT");
    }
}

public class WindowPaymentPopupView : WindowView<WindowPaymentPopupModel>
{
    const float Width = 404, Height = 250;

    Label _statusLabel = null!;
    Node _letters = null!;
    Button _okButton = null!;

    [ViewTemplate("PaymentDialog/PaymentPopupView")]
    static Node Build()
    {
        var view = Build<WindowPaymentPopupView>("", Width + 48, Height, close: false);
        var body = view.Look.Content;
        view._letters = HoppingLetters.Build(body);
        view._letters.Dock(.5f, 1, 0, -44, view._letters.SizeDelta.X, view._letters.SizeDelta.Y);
        view._statusLabel = Kit.Paragraph(body, "", Fonts.Strong, Hue.Ink, Align.Center, "Status");
        view._statusLabel.Upright = Upright.Middle;
        view.CloseWindowButton = view._okButton = Kit.Button(body, "", name: "Ok").At(Width * .2f, 108, Width * .6f, 52);
        return view.Node;
    }

    protected override void OnApplyModel(WindowPaymentPopupModel model)
    {
        Look.Title = Text("LB_TITLE_PLEASE_WAIT");
        _okButton.SetText(Text("LB_OK"));
        SetStatus("", false);
    }

    /// <param name="final">The player has read it when he presses the button.</param>
    public void SetStatus(string text, bool final)
    {
        _statusLabel.Text = text;
        (_okButton.Node.Active, _letters.Active) = (final, !final);
        if (final)
        {
            Look.Title = Text("LB_STORE_TITLE");
            _statusLabel.At(0, 0, Width, 98);
        }
        else _statusLabel.At(0, 114, Width, 40);
    }

    protected override bool Closes(Key key) => _okButton.Node.Active && key is Key.Escape or Key.Enter;

    [ViewSample("PaymentDialog/PaymentPopupView")]
    static void Sample(Node node)
    {
        Show(node, new WindowPaymentPopupParameters());
        node.Get<WindowPaymentPopupView>()!.SetStatus(Text("LB_PAYMENTPOPUP_PROCESSING"), false);
    }
}
