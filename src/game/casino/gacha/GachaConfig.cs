using Orb.Framework.Configs.Configs;

namespace Orb.Common.Gacha;

public class GachaConfig : Config
{
    [Config(Name = "ENABLE_GACHA")] public bool EnableGacha { get; set; } = true;
}
