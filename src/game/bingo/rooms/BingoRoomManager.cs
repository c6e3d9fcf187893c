using Orb.Bingo.Game;
using Orb.Bingo.Room.RuleSet;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Room;

public class BingoRoomConfig : Config
{
    /// <summary>How long a room card tells that a round has started, in seconds.</summary>
    [Config(Name = "IDLE_IN_ROUND_STARTED_SEC")] public int IdleInRoundStarted { get; set; } = 5;

    /// <summary>Rooms that count as classic in the presentations for large screens.</summary>
    [Config(Name = "MODE_MANIA_PORTS_FORCE_SHOW")] public string ModeManiaPortsForceShow { get; set; } = "";
}

public class BingoRoomManager(IMessageSubscriber messageSubscriber, IRuleSetManager ruleSetManager, BingoRoomConfig config)
    : RoomsManager<IBingoRoom>(messageSubscriber), IBingoRoomManager
{
    const int ExtraCards = 0x2;

    public bool IsExtraCards(IBingoRoom room) => Rules(room)?.extraCards ?? (room.Type & ExtraCards) != 0;
    public DaubingMode GetDaubingMode(IBingoRoom room)
        => Rules(room) is { } rules ? rules.autoscratch ? DaubingMode.AutoScratch : DaubingMode.Manual : room.DaubingMode;
    public bool IsSuperBingoActive(IBingoRoom room) => room.JackpotLimit > 0;

    public bool IsClassicRoom(IBingoRoom room) => ruleSetManager.GetGameMode(room.RuleSetId) == GameMode.Classic
        || Env.IsWebOrWindows && config.ModeManiaPortsForceShow.Contains($"{room.Port}", StringComparison.Ordinal);

    public override int GetCardPrice(IBingoRoom room) => Rules(room)?.cardPrice ?? base.GetCardPrice(room);
    public override int GetSortingWeight(IBingoRoom room) => ruleSetManager.GetRuleSetGroup(room.RuleSetId)?.sortWeight ?? 0;

    public override string GetRoomAssetName(IBingoRoom room)
    {
        var name = Rules(room) is { } rules ? rules.assetName : base.GetRoomAssetName(room);
        return string.IsNullOrEmpty(name) ? "0" : name;
    }

    protected override void SwitchRoom(IBingoRoom room)
        => Env.GetClient().SwitchRoom(room, forceReconnect: false, fast: true, DaubingMode.None, []);

    SRuleSets.RuleSet? Rules(IBingoRoom room) => ruleSetManager.GetRuleSet(room.RuleSetId);
}

public class RoomsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<RuleSetInstaller>();
        Container.Bind<BingoRoomFactory>();
        Container.Bind<BingoRoomManager>().Lazy();
    }
}
