using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Shop;

public class ShopConfig : Config
{
    /// <summary>Which of the two shop windows opens.</summary>
    [Config(Name = "ENABLE_FULL_SCREEN_SHOP")]
    public bool EnableFullScreenShop { get; set; }
}
