namespace Orb.Server;

/// <summary>How new players are shown around. The client does the showing; the server says what there is, and to whom.</summary>
public sealed class Tutorials(Game game) : Feature(game)
{
    static readonly string[] switches = ["ENABLE_CLASSIC_GAME_TUTORIAL", "ENABLE_TUTORIAL", "ENABLE_CARDS_LAYOUT_TUTORIAL"];

    const string FirstGameOver = "USER_CFG_CLASSIC_GAME_TUTORIAL_COMPLETED";

    /// <summary>He has neither played nor left the explained first game, nor any other.</summary>
    public bool IsBeforeFirstGame(Account account) => Content.Tutorials && Ledger.Statistic(account, Protocol.STAT_PLAYED_ROUNDS) == 0
        && !Accounts.Settings(account).ContainsKey(FirstGameOver);

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (Content.Tutorials) return;
        foreach (string name in switches) values[name] = "false";
    }
}
