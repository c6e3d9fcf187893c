using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Framework.Purchasing.Store;

public class WindowStoreParameters : IWindowParameters
{
    public IProductMetadata Product { get; init; } = ProductMetadata.Empty;

    /// <summary>One of the two comes, once.</summary>
    public event Action? Paid;
    public event Action<StoreFailure>? Refused;

    public void Answer(StoreFailure? refusal)
    {
        var (paid, refused) = (Paid, Refused);
        (Paid, Refused) = (null, null);
        if (refusal is { } reason) refused?.Invoke(reason);
        else paid?.Invoke();
    }
}

public class WindowStoreModel : ParameterizedWindowModel<WindowStoreParameters>;

/// <summary>Where the store asks for the money.</summary>
[WindowLayer(WindowLayer.Store)]
public class WindowStoreController : WindowController<WindowStoreView, WindowStoreModel>
{
    protected override void OnApplyView(WindowStoreView view) => view.Answered += Answer;

    /// <summary>Whatever closes the window otherwise, the player hasn't paid.</summary>
    protected override void OnCloseView(WindowStoreView view) => Model.Parameters.Answer(StoreFailure.UserCancelled);

    void Answer(StoreFailure? refusal)
    {
        Model.Parameters.Answer(refusal);
        Close();
    }
}

public class WindowStoreView : WindowView<WindowStoreModel>
{
    const float Width = 452;

    Label product = null!, price = null!;
    Button pay = null!;

    /// <summary>With the reason why nothing is paid; null when it is.</summary>
    public event Action<StoreFailure?>? Answered;

    [ViewTemplate("Store/StoreSheet")]
    static Node Build()
    {
        var view = Build<WindowStoreView>("", Width + 48, 356, close: false);
        var body = view.Look.Content;
        var slip = Kit.Paper(body, "Slip").At(0, 0, Width, 94);
        view.product = Kit.Text(slip, "", Fonts.Heading, Hue.Ink, Align.Left, name: "Product").At(20, 10, Width - 40, 30);
        view.price = Kit.Text(slip, "", Fonts.Amount, Hue.Ink, Align.Left, name: "Price").At(20, 44, Width - 40, 38);
        Kit.Paragraph(body, "", Fonts.Body, Hue.InkSoft, Align.Center, "Note").At(0, 104, Width, 48).Localize("LB_STORE_NO_MONEY");
        view.pay = Kit.Button(body, "", ButtonHue.Green, () => view.Answered?.Invoke(null), name: "Pay").At(0, 162, Width, 54);
        view.CloseWindowButton = Kit.Button(body, "", ButtonHue.Gray, name: "Cancel").At(0, 226, (Width - 12) / 2, 46);
        view.CloseWindowButton.Caption().Localize("LB_CANCEL");
        Kit.Button(body, "", ButtonHue.Red, () => view.Answered?.Invoke(StoreFailure.PaymentDeclined), name: "Decline")
            .At((Width + 12) / 2, 226, (Width - 12) / 2, 46).Caption().Localize("LB_STORE_DECLINE");
        return view.Node;
    }

    protected override void OnApplyModel(WindowStoreModel model)
    {
        Look.Title = Text("LB_STORE_TITLE");
        var offer = model.Parameters.Product;
        (product.Text, price.Text) = (offer.LocalizedTitle, offer.LocalizedPriceString);
        pay.SetText(Text("LB_STORE_PAY"));
    }

    [ViewSample("Store/StoreSheet")]
    static void Sample(Node node) => Show(node,
        new WindowStoreParameters
        {
            Product = new ProductMetadata("€4.99", Text("LB_SHOP_COINS", new KeyValuePair("coins", "13,000")),
                "", "EUR", 4.99m)
        });
}
