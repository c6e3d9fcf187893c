namespace Orb.Server;

/// <summary>Keeps all clans. Nobody is in two of them, nor waits at one while he belongs to another.</summary>
public sealed class Crews(Game game) : Feature(game)
{
    readonly Dictionary<int, Crew> crewOf = [];
    List<Crew>? all;

    /// <summary>Bots are kept by name: their numbers follow their place in the list.</summary>
    public override string Tables => """
        CREATE TABLE IF NOT EXISTS clans (
            id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, description TEXT NOT NULL, badge INTEGER NOT NULL,
            region INTEGER NOT NULL, type INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS clansmen (
            id INTEGER PRIMARY KEY AUTOINCREMENT, clan INTEGER NOT NULL, account INTEGER NOT NULL, bot TEXT NOT NULL DEFAULT '',
            rank INTEGER NOT NULL, UNIQUE (account, bot));
        """;

    /// <summary>Before the player list tells others of the player.</summary>
    public override int Order => -55;

    Bots Bots => Game.Feature<Bots>();

    public override void SignedIn(Player player) => Sign(Of(player.Id), player.Id);

    /// <summary>Read when somebody first asks: the server's own players are there by then.</summary>
    public IReadOnlyList<Crew> All => all ??= Load();

    public Crew? Find(long id) => All.FirstOrDefault(c => c.Id == id);
    public Crew? Find(string name) => All.FirstOrDefault(c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The clan of a player or bot, also one to which he has only applied.</summary>
    public Crew? Of(int userId) => All.Count == 0 ? null : crewOf.GetValueOrDefault(userId);

    /// <summary>None for applicants.</summary>
    public ClanSign? SignOf(int userId)
        => Of(userId) is { } crew && crew.Find(userId)!.Belongs ? new(crew.Id, crew.Name, crew.Badge) : null;

    List<Crew> Load()
    {
        // Damage may have taken clans and left their people, who could be in no other.
        Db.Run("DELETE FROM clansmen WHERE clan NOT IN (SELECT id FROM clans)");
        var crews = Db.Rows("SELECT id, name, description, badge, region, type FROM clans ORDER BY id", r => new Crew(r.GetInt64(0))
        {
            Name = r.GetString(1), Description = r.GetString(2), Badge = (sbyte)r.GetInt32(3), Region = r.GetInt32(4),
            Type = (Clan.Type)r.GetInt32(5),
        });
        var byId = crews.ToDictionary(c => c.Id);
        foreach (var (clan, id, account, bot, rank) in Db.Rows("SELECT clan, id, account, bot, rank FROM clansmen ORDER BY id",
            r => (r.GetInt64(0), r.GetInt64(1), r.GetInt32(2), r.GetString(3), (sbyte)r.GetInt32(4))))
            // A bot that there is no more is left out.
            if ((account > 0 ? account : Bots.Find(bot)?.Id ?? 0) is > 0 and var userId && byId.TryGetValue(clan, out var crew))
                Add(crew, new(id, userId, rank));
        return crews;
    }

    void Add(Crew crew, Mate mate)
    {
        crew.People.Add(mate);
        crewOf[mate.UserId] = crew;
        Sign(crew, mate.UserId);
    }

    /// <summary>What the room's player list says of him.</summary>
    void Sign(Crew? crew, int userId)
    {
        var occupant = (Occupant?)Game.Players.GetValueOrDefault(userId) ?? Bots.Find(userId);
        if (occupant != null) occupant.Clan = crew?.Find(userId) is { Belongs: true } ? new(crew.Id, crew.Name, crew.Badge) : null;
    }

    // ---- changes: the database first

    public Crew Found(string name, string description, sbyte badge, int region, Clan.Type type, int leader)
    {
        var (crew, mate) = Db.Transaction(() =>
        {
            Db.Run("INSERT INTO clans (name, description, badge, region, type) VALUES (@0, @1, @2, @3, @4)", name, description, badge,
                region, (int)type);
            var made = new Crew(Db.Value<long>("SELECT last_insert_rowid()"))
            { Name = name, Description = description, Badge = badge, Region = region, Type = type };
            return (made, Write(made, leader, Mate.Leader));
        });
        all!.Add(crew);
        Add(crew, mate);
        return crew;
    }

    public Mate Enter(Crew crew, int userId, sbyte rank)
    {
        var mate = Write(crew, userId, rank);
        Add(crew, mate);
        return mate;
    }

    Mate Write(Crew crew, int userId, sbyte rank)
    {
        var bot = Bots.Find(userId);
        Db.Run("INSERT INTO clansmen (clan, account, bot, rank) VALUES (@0, @1, @2, @3)", crew.Id, bot == null ? userId : 0,
            bot?.Name ?? "", rank);
        return new(Db.Value<long>("SELECT last_insert_rowid()"), userId, rank);
    }

    public void SetRank(Crew crew, Mate mate, sbyte rank)
    {
        Db.Run("UPDATE clansmen SET rank = @1 WHERE id = @0", mate.Id, rank);
        mate.Rank = rank;
        Sign(crew, mate.UserId);
    }

    /// <summary>The former leader stays as a member.</summary>
    public void HandOver(Crew crew, Mate to)
    {
        var before = crew.Leader;
        Db.Transaction(() =>
        {
            Db.Run("UPDATE clansmen SET rank = @1 WHERE clan = @0 AND rank = @2", crew.Id, Mate.Member, Mate.Leader);
            Db.Run("UPDATE clansmen SET rank = @1 WHERE id = @0", to.Id, Mate.Leader);
        });
        if (before != null) before.Rank = Mate.Member;
        to.Rank = Mate.Leader;
    }

    public void Leave(Crew crew, Mate mate)
    {
        Db.Run("DELETE FROM clansmen WHERE id = @0", mate.Id);
        crew.People.Remove(mate);
        crewOf.Remove(mate.UserId);
        Sign(null, mate.UserId);
    }

    public void Change(Crew crew, string name, string description, sbyte badge, int region, Clan.Type type)
    {
        Db.Run("UPDATE clans SET name = @1, description = @2, badge = @3, region = @4, type = @5 WHERE id = @0", crew.Id, name, description,
            badge, region, (int)type);
        crew.Name = name;
        crew.Description = description;
        crew.Badge = badge;
        crew.Region = region;
        crew.Type = type;
        foreach (var mate in crew.People) Sign(crew, mate.UserId);
    }

    public void End(Crew crew)
    {
        Db.Transaction(() =>
        {
            Db.Run("DELETE FROM clansmen WHERE clan = @0", crew.Id);
            Db.Run("DELETE FROM clans WHERE id = @0", crew.Id);
        });
        all!.Remove(crew);
        foreach (var mate in crew.People)
        {
            crewOf.Remove(mate.UserId);
            Sign(null, mate.UserId);
        }
    }
}
