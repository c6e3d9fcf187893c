namespace Orb.Server;

/// <summary>The clans that are there from the start, and how the race goes.</summary>
public sealed record ClansPlan(ClanRacePlan Race, List<ClanPlan> Clans);

/// <param name="People">How many of the server's own players are in it.</param>
public sealed record ClanPlan(string Name, string Description, sbyte Badge, int Region, Clan.Type Type, int People);

/// <summary>
/// The server's own players have clans, too. Their leaders decide on applications; others come into the players' clans and leave them. On a
/// quiet server they only answer, always with yes; a command has them do the rest.
/// </summary>
public sealed class ClanBots(Game game) : Feature(game)
{
    /// <summary>Minutes between two who come into a clan of players, and between two who leave it, on average.</summary>
    const int JoinEvery = 6, LeaveEvery = 90;

    readonly Random random = new();

    /// <summary>What the next one who applies hears, if a command has said so: yes, no, or nothing at all.</summary>
    (bool Answers, bool Yes)? told;

    Crews Crews => Game.Feature<Crews>();
    Clans Clans => Game.Feature<Clans>();
    Bots Bots => Game.Feature<Bots>();

    public override void Register(Answers on)
    {
        on.Console("clan",
            "clan BOT join CLAN | leave: one of the server's own players joins a clan, or applies to it, or leaves his own; clan PLAYER kick: he is put out of his",
            words =>
            {
                int id = words.Length < 2 ? 0 : Bots.Find(words[0])?.Id ?? Accounts.Find(words[0])?.Id ?? 0;
                if (id == 0) throw new ArgumentException("Who?");
                if (Crews.Of(id) is { } own)
                {
                    if (words[1] == "kick") Clans.Kick(own, own.Find(id)!);
                    else Clans.Part(own, own.Find(id)!);
                }
                if (words[1] is "leave" or "kick") return "Done.";
                if (words[1] != "join") throw new ArgumentException("What?");
                return Clans.Join(id, Crews.Find(string.Join(' ', words[2..]))) == 0 ? "Done." : "He can't.";
            });
        on.Console("application", "application yes | no | waits: the answer to the next player who applies to a clan of bots", words =>
        {
            told = (words[0] != "waits", words[0] == "yes");
            return "Done.";
        });
    }

    public override void Start()
    {
        if (Crews.All.Count == 0) FoundAll();
        foreach (var crew in Crews.All)
            foreach (var applicant in crew.People.Where(m => !m.Belongs))
                Asked(crew, applicant);
        if (!Content.Quiet) Game.Thread.Every(TimeSpan.FromMinutes(1), LiveOn);
    }

    void FoundAll()
    {
        var free = new Queue<Bot>(Bots.All.OrderBy(b => b.Name.Aggregate(7, (sum, c) => unchecked(sum * 131 + c))));
        Db.Transaction(() =>
        {
            foreach (var plan in Content.Read<ClansPlan>("clans").Clans)
            {
                if (!free.TryDequeue(out var leader)) break;
                var crew = Crews.Found(plan.Name, plan.Description, plan.Badge, plan.Region, plan.Type, leader.Id);
                for (int i = 1; i < plan.People && free.Count > 0; i++) Crews.Enter(crew, free.Dequeue().Id, Mate.Member);
            }
        });
    }

    /// <summary>Somebody has applied. Where a player leads, he decides.</summary>
    public void Asked(Crew crew, Mate applicant)
    {
        if (crew.Leader is not { } leader || Bots.Find(leader.UserId) == null) return;
        var (answers, yes) = told ?? (true, Content.Quiet || random.Next(5) > 0);
        told = null;
        if (!answers) return;
        Game.Thread.After(TimeSpan.FromSeconds(Content.Quiet ? 2 : 4 + random.NextDouble() * 10), () =>
        {
            if (crew.People.Contains(applicant) && !applicant.Belongs) Clans.Answer(crew, applicant, yes);
        });
    }

    /// <summary>Only where a player is there to see it.</summary>
    void LiveOn()
    {
        int most = int.Parse(Content.Parameters["CLAN_MAX_MEMBERS"]);
        foreach (var crew in Crews.All.Where(c => c.Leader is { } leader && Game.Players.ContainsKey(leader.UserId)).ToList())
        {
            var own = crew.People.Where(m => Bots.Find(m.UserId) != null).ToList();
            if (random.Next(JoinEvery) == 0 && crew.People.Count < most && crew.People.All(m => m.Belongs))
            {
                var free = Bots.All.Where(b => Crews.Of(b.Id) == null).ToList();
                if (free.Count > 0) Clans.Join(free[random.Next(free.Count)].Id, crew);
            }
            else if (own.Count > 0 && random.Next(LeaveEvery) == 0) Clans.Part(crew, own[random.Next(own.Count)]);
        }
    }
}
