namespace Orb.Server;

/// <param name="Steps">What the client shows in each, by its own names.</param>
/// <param name="FinishCount">How often a player gets to its end; 0 sets no limit.</param>
public sealed record TutorialData(int Id, string Trigger, List<Dictionary<string, string>> Steps, int FinishCount = 0);

/// <summary>How new players are shown around. The client does the showing; the server says what there is, and to whom.</summary>
public sealed class Tutorials(Game game) : Feature(game)
{
    static readonly string[] switches = ["ENABLE_CLASSIC_GAME_TUTORIAL", "ENABLE_TUTORIAL", "ENABLE_CARDS_LAYOUT_TUTORIAL"];

    const short EveryPlatform = 255, Bingo = 20;

    readonly List<TutorialData> tutorials = game.Content.Read<List<TutorialData>>("tutorials");

    /// <summary>The wide presentation has no such game, and stores the second alone.</summary>
    static readonly string[] afterFirstGame = ["USER_CFG_CLASSIC_GAME_TUTORIAL_COMPLETED", "USER_CFG_TUTORIAL_START_COUNT"];

    /// <summary>He has neither played nor left the explained first game, nor any other, and nothing was explained to him since.</summary>
    public bool IsBeforeFirstGame(Account account) => Content.Tutorials && Ledger.Statistic(account, Protocol.STAT_PLAYED_ROUNDS) == 0
        && !Accounts.Settings(account).Keys.Any(afterFirstGame.Contains);

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (Content.Tutorials) return;
        foreach (string name in switches) values[name] = "false";
    }

    /// <summary>The client takes it as the sign that the player's own counts have come.</summary>
    public override void Loaded(Player player) => player.Send(new STutorials
    {
        tutorials = Content.Tutorials ? [.. tutorials.Select(Describe)] : [],
        tutorialGroups = tutorials.ToDictionary(t => t.Id, t => new TutorialGroup { id = t.Id, gameId = Bingo }),
    });

    static Tutorial Describe(TutorialData data) => new()
    {
        id = data.Id, groupId = data.Id, platform = EveryPlatform, trigger = data.Trigger, finishCount = (sbyte)data.FinishCount,
        steps =
        [
            .. data.Steps.Select((settings, i) => new TutorialStep
            {
                id = i + 1, order = (sbyte)(i + 1), settings = settings.ToDictionary(s => s.Key, s => (string?)s.Value),
            })
        ],
    };
}
