using Orb.Framework.Configs.Configs;

namespace Orb.Common.Client.gui;

public class UtilsConfig : Config
{
    /// <summary>Amounts of money show no cents anywhere.</summary>
    [Config(Name = "FORCE_REMOVE_CENTS")]
    public bool ForceRemoveCents { get; set; }
}
