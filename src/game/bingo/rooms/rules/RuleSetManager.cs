using Orb.Bingo.Winners;

namespace Orb.Bingo.Room.RuleSet;

public class SRuleSetsSync : Message, IMessageSync
{
    public List<SRuleSets.ClassicBingoRuleSet>? ClassicBingoRuleSets;
    public List<SRuleSets.NinetyBallRuleSet>? Bingo90BallRuleSets;
    public List<SRuleSets.Group>? groups;
}

public class SRuleSetsHandler() : PlatformSyncHandler<SRuleSetsSync, SRuleSets>(BingoProtocol.S_RULE_SETS)
{
    protected override void Fill(SRuleSetsSync to, SRuleSets from) =>
        (to.ClassicBingoRuleSets, to.Bingo90BallRuleSets, to.groups) = (from.classicBingoRuleSets, from.ninetyBallRuleSets, from.groups);
}

public class RuleSetManager : IRuleSetManager
{
    readonly IMessageSubscriber messageSubscriber;
    readonly Dictionary<int, SRuleSets.RuleSet> ruleSets = [];
    List<SRuleSets.Group> groups = [];

    public RuleSetManager(IMessageSubscriber messageSubscriber)
    {
        this.messageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<SRuleSetsSync>(Take);
    }

    void Take(SRuleSetsSync message)
    {
        ruleSets.Clear();
        foreach (var rules in message.ClassicBingoRuleSets ?? []) ruleSets.TryAdd(rules.ruleSetId, rules);
        foreach (var rules in message.Bingo90BallRuleSets ?? []) ruleSets.TryAdd(rules.ruleSetId, rules);
        groups = message.groups ?? [];
    }

    public SRuleSets.RuleSet? GetRuleSet(int ruleSetId) => ruleSets.GetValueOrDefault(ruleSetId);

    public int PlayedAsClassic { get; set; }

    public GameMode GetGameMode(int ruleSetId)
    {
        if (ruleSetId == PlayedAsClassic || ruleSetId == 0 || GetRuleSet(ruleSetId) is not { } rules) return GameMode.Classic;
        return Enum.IsDefined((GameMode)rules.groupId) ? (GameMode)rules.groupId : GameMode.Unknown;
    }

    public SRuleSets.Group? GetRuleSetGroup(int ruleSetId)
        => GetRuleSet(ruleSetId) is { } rules ? groups.Find(g => g.groupId == rules.groupId) : null;

    public BingoPrizeType GetSinglePrizeBingoPrizeType(int ruleSetId) => (GetRuleSet(ruleSetId) as SRuleSets.ClassicBingoRuleSet) switch
    {
        { bingoEnabled: true } => BingoPrizeType.Bingo,
        { patternEnabled: true } => BingoPrizeType.Pattern,
        { diagonalEnabled: true, diagonalSplittingEnabled: false } => BingoPrizeType.DiagonalX,
        { diagonalEnabled: true, diagonalRLEnabled: false, diagonalLREnabled: true } => BingoPrizeType.DiagonalLR,
        { diagonalEnabled: true } => BingoPrizeType.DiagonalRL,
        { verticalEnabled: true } => BingoPrizeType.Vertical,
        { horizontalEnabled: true } => BingoPrizeType.Horizontal,
        _ => BingoPrizeType.None
    };

    public bool IsPatternEnabled(int ruleSetId) => GetRuleSet(ruleSetId) switch
    {
        null => true,
        SRuleSets.ClassicBingoRuleSet classic => classic.patternEnabled,
        _ => false
    };
    public List<int> GetRuleSetIdsByGameMode(GameMode gameMode) => [.. ruleSets.Keys.Where(id => GetGameMode(id) == gameMode)];

    public void Dispose() => messageSubscriber.UnsubscribeAll(this);
}

public class RuleSetInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<RuleSetManager>();
}
