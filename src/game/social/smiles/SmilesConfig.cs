using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Common.Smiles;

/// <summary>Which smiles the operator offers, by category.</summary>
public class SmilesConfig : Config
{
    [Config(Name = "CHAT_SMILES_ON")] public bool Enabled { get; set; } = true;
    [Config(Name = "CHAT_ANIMATED_SMILES_ON")] public bool EnabledAnimatedSmiles { get; set; } = true;
    [Config(Name = "SMILES_POPUP_SMILES_N")] public List<int> NormalSmiles { get; set; } = [.. Enumerable.Range(1, 54)];
    [Config(Name = "SMILES_POPUP_SMILES_F")] public List<int> FeaturedSmiles { get; set; } = [];
    [Config(Name = "SMILES_POPUP_SMILES_V")]
    public List<int> VipSmiles { get; set; } =
        [.. Enumerable.Range(68, 12), .. Enumerable.Range(81, 4), 97, .. Enumerable.Range(48, 11)];
    [Config(Name = "SMILES_POPUP_SMILES_S")] public List<int> SpecialSmiles { get; set; } = [60, 97, 1, 2, 3];
    [Config(Name = "SMILES_POPUP_SMILES_E")] public List<int> EventSmiles { get; set; } = [82, 83, 84, 97];
}

/// <summary>How the player wants his smiles.</summary>
[method: Inject]
public class SmilesUserConfig(SmilesConfig? smilesConfig) : PropertyUserConfig
{
    /// <summary>Only to read the defaults from.</summary>
    public SmilesUserConfig() : this(null) { }

    [UserConfigProperty("USER_CFG_CHAT_SMILES_ON", false, false)] public ReactiveProperty<bool> ChatSmilesEnabled { get; } = new(true);
    [UserConfigProperty("USER_CFG_CHAT_ANIMATED_SMILES_ON", false, false)]
    public ReactiveProperty<bool> AnimatedSmilesOn { get; } =
        new(true);

    /// <summary>His favourites stand above the input; only large screens have the room.</summary>
    [UserConfigProperty("USER_CFG_MOSTUSED_SMILES", false, false)] public ReactiveProperty<bool> MostUsedSmileEnabled { get; } = new(false);

    /// <summary>He has sent them away before.</summary>
    [UserConfigProperty("USER_CFG_MOSTUSED_DISABLED_FIRST", false, false)]
    public ReactiveProperty<bool> MostUsedSmileDisabledFirst { get; } = new(false);

    public bool CanDisplaySmiles => ChatSmilesEnabled.Value && smilesConfig?.Enabled == true;
    public bool CanDisplayAnimatedSmiles => AnimatedSmilesOn.Value && smilesConfig?.EnabledAnimatedSmiles == true;
}
