namespace Orb.Server;

/// <summary>Somebody in a clan, or who would like to be.</summary>
/// <param name="Id">Of this membership; whoever comes back gets another one.</param>
public sealed class Mate(long id, int userId, sbyte rank)
{
    public const sbyte Leader = 0, Member = 8, Applicant = 9;

    public long Id => id;
    public int UserId => userId;
    public sbyte Rank { get; internal set; } = rank;
    public bool Belongs => Rank != Applicant;
}

/// <summary>A clan with its people, those included who still wait for its leader's word.</summary>
public sealed class Crew(long id)
{
    public long Id => id;
    public string Name { get; internal set; } = "";
    public string Description { get; internal set; } = "";
    public sbyte Badge { get; internal set; }
    public int Region { get; internal set; }
    public Clan.Type Type { get; internal set; }

    /// <summary>In the order in which they came.</summary>
    public List<Mate> People { get; } = [];

    public Mate? Leader => People.Find(m => m.Rank == Mate.Leader);
    public Mate? Find(int userId) => People.Find(m => m.UserId == userId);
    public Mate? Find(long membership) => People.Find(m => m.Id == membership);
    public bool IsLedBy(int userId) => Leader?.UserId == userId;
}

/// <summary>What others see of somebody's clan.</summary>
public sealed record ClanSign(long Id, string Name, sbyte Badge);
