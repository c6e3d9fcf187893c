using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Collections;

public class CollectionsConfig : Config
{
    [Config(Name = "ENABLE_BINGO_COLLECTIONS")]
    public bool Enable { get; set; }
}

public class CollectionsUserConfig : PropertyUserConfig
{
    /// <summary>Ids, parted by commas.</summary>
    [UserConfigProperty("USER_CFG_CERTAIN_COLLECTIONS_READ", false, false)]
    public ReactiveProperty<string> VisitedCollections { get; } = new("");
}
