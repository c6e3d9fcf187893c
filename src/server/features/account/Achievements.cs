using com.orbalt.util.support;

namespace Orb.Server;

/// <summary>What there is to achieve, how far a player has come, and which of it he shows.</summary>
public sealed class Achievements(Game game) : Feature(game)
{
    const int ShownAtMost = 6;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS achievements (
            account INTEGER NOT NULL REFERENCES accounts (id), id INTEGER NOT NULL, time INTEGER NOT NULL, PRIMARY KEY (account, id)) WITHOUT ROWID;
        """;

    public override void Register(Answers on) => on.Player<Msg.Str>(Protocol.C_SET_SHOWCASE, Show);

    public override void Loaded(Player player)
    {
        player.Send(new SAchievementInfoPack { achievs = [.. Content.Achievements.Select(Describe)] });
        player.Send(new SAddAchievs { uid = player.Id, achievs = Unlocked(player.Account) });
        player.Send(Progress(player));
    }

    SAchievProgress Progress(Player player) => new()
    {
        uid = player.Id,
        data = Content.Achievements.ToDictionary(a => a.Id, a => new Achievement.Progress
        {
            statId = a.Statistic, value = (int)Math.Min(a.Target, Ledger.Statistic(player.Account, a.Statistic)), endValue = a.Target,
        }),
    };

    static Achievement Describe(AchievementData data) => new()
    {
        id = data.Id, name = data.Name, description = data.Name + 1, objective = data.Name + 1, games = BitSet.Of(Protocol.GAME_ID_BINGO),
        imageSmall = data.Id, imageMedium = data.Id, imageLarge = data.Id, visibleUntil = int.MaxValue,
    };

    Dictionary<int, int> Unlocked(Account account) =>
        Db.Rows("SELECT id, time FROM achievements WHERE account = @0", r => (Id: r.GetInt32(0), Time: r.GetInt32(1)), account.Id)
            .ToDictionary(a => a.Id, a => a.Time);

    /// <summary>A statistic has changed: whoever has reached something hears of it, once.</summary>
    public void Check(Account account)
    {
        int now = (int)Clock.Seconds;
        var reached = Content.Achievements.Where(a => Ledger.Statistic(account, a.Statistic) >= a.Target)
            .Where(a => Db.Run("INSERT OR IGNORE INTO achievements VALUES (@0, @1, @2)", account.Id, a.Id, now) > 0).Select(a => a.Id)
            .ToArray();
        if (Game.Players.GetValueOrDefault(account.Id) is not { } player) return;
        player.Send(Progress(player));
        if (reached.Length > 0)
            player.Room!.Send(new SAchievUnlocked { uid = account.Id, aid = reached, index = [.. reached.Select(_ => now)] });
    }

    void Show(Player player, Msg.Str m)
    {
        var own = Unlocked(player.Account);
        string[] shown = (m.Value ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (shown.Length > ShownAtMost || !shown.All(s => s == "-1" || int.TryParse(s, out int id) && own.ContainsKey(id))) return;
        Accounts.SetShowcase(player.Account, string.Join(',', shown));
        player.Room!.Send(new SUpdatePlayerShowcase { uid = player.Id, showcase = player.Account.Showcase });
    }
}
