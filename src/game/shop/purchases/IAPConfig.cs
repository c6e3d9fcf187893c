using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.IAP;

public class IAPConfig : Config
{
    /// <summary>The catalogue is fetched again with every change of rooms.</summary>
    [Config(Name = "ENABLE_INGAME_PRODUCTS_ROOMJUMP_REFETCH")] public bool EnableInGameProductsRoomJumpRefetch { get; set; }

    /// <summary>Where the catalogue lies; the words in brackets are filled in.</summary>
    [Config(Name = "PRODUCT_URL")]
    public string ProductsUrl { get; set; } =
        "https://localhost/scripts/payment/inapp/getproducts.php?userId=<uid>&paymentType=<payType>&game=<gameId>&clientVersion=<clientVersion>&lang=<lang>";
}
