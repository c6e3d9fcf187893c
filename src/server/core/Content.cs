using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orb.Server;

/// <summary>
/// What the operator decides: rooms, rules, prices, levels, settings and texts. It lies in the JSON files of the
/// content folder; amounts of coins stand there in whole coins.
/// </summary>
public sealed class Content
{
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true, Converters = { new JsonStringEnumConverter() },
    };

    const string English = "en";

    readonly string folder;
    readonly Dictionary<string, Dictionary<string, string>> languages = new(StringComparer.OrdinalIgnoreCase);

    public Content(string folder)
    {
        this.folder = folder;
        Parameters = Read<Dictionary<string, string>>("parameters");
        ReadLanguages();
        Rules = Read<RulesData>("rules");
        Rooms = Read<List<RoomData>>("rooms");
        Levels = Read<LevelsData>("levels");
        Bots = Read<BotsData>("bots");
        Achievements = Read<List<AchievementData>>("achievements");
        Items = Read<List<ItemData>>("items");
        Patterns = Read<List<string>>("patterns");
        Products = Read<List<ProductData>>("products");
        Calendar = Read<CalendarPlan>("calendar");
    }

    public string Folder => folder;

    /// <summary>Nothing comes up by itself: no gifts, no offers.</summary>
    public bool Quiet { get; init; }

    /// <summary>New players are shown how everything goes.</summary>
    public bool Tutorials { get; init; } = true;

    /// <summary>Shows begin by the clock.</summary>
    public bool Shows { get; init; } = true;

    /// <summary>Settings of the client. {http}, {https} and {host} stand for the server's own addresses.</summary>
    public Dictionary<string, string> Parameters { get; }

    /// <summary>
    /// All texts by key, or by number where a number names them, in one of the client's languages. What it lacks is English.
    /// </summary>
    public IReadOnlyDictionary<string, string> TextsIn(string? language) => languages[Known(language)];

    /// <summary>English for one that nobody speaks here.</summary>
    public string Known(string? language) => language != null && languages.ContainsKey(language) ? language : English;

    /// <summary>English lies beneath the others.</summary>
    void ReadLanguages()
    {
        var english = languages[English] = TextsOf(English, []);
        foreach (string other in Directory.GetDirectories(Path.Combine(folder, "localization")).Select(d => Path.GetFileName(d)))
            if (other != English)
                languages[other] = TextsOf(other, english);
    }

    /// <summary>Those of the server's own things, and the client's.</summary>
    Dictionary<string, string> TextsOf(string language, Dictionary<string, string> beneath)
    {
        var texts = new Dictionary<string, string>(beneath);
        foreach (string file in Directory.GetFiles(folder, $"texts.{language}.json")
            .Concat(Directory.GetFiles(Path.Combine(folder, "localization", language), "*.json").Order(StringComparer.Ordinal)))
            foreach (var (key, text) in Read<Dictionary<string, string>>(Path.ChangeExtension(Path.GetRelativePath(folder, file), null)))
                texts[key] = text;
        return texts;
    }

    public RulesData Rules { get; }
    public List<RoomData> Rooms { get; }
    public LevelsData Levels { get; }
    public BotsData Bots { get; }
    public List<AchievementData> Achievements { get; }
    public List<ItemData> Items { get; }
    public List<string> Patterns { get; }
    public List<ProductData> Products { get; }

    /// <summary>Without days there is none.</summary>
    public CalendarPlan Calendar { get; }

    /// <summary>For trials: how many seconds each sale and each result take, and how many milliseconds each ball.</summary>
    public void Shorten(int sale, int ball, int result = 1)
    {
        for (int i = 0; i < Rooms.Count; i++) Rooms[i] = Rooms[i] with { BuyingTime = sale };
        for (int i = 0; i < Rules.RuleSets.Count; i++) Rules.RuleSets[i] = Rules.RuleSets[i] with { BallTime = ball };
        Parameters["NEXT_ROUND_COOLDOWN"] = result.ToString();
    }

    /// <summary>Reads one file of the folder; later features add theirs this way.</summary>
    public T Read<T>(string name)
    {
        string file = Path.Combine(folder, name + ".json");
        try { return JsonSerializer.Deserialize<T>(System.IO.File.ReadAllBytes(file), json)!; }
        catch (JsonException e) { throw new InvalidDataException($"{file}: {e.Message}", e); }
    }

    /// <summary>A file that clients may have, or none. The name comes from outside, and leads nowhere else.</summary>
    public string? File(string part, string name)
    {
        string root = Path.GetFullPath(Path.Combine(folder, part)) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(Path.Combine(root, name));
        return file.StartsWith(root, StringComparison.Ordinal) && System.IO.File.Exists(file) ? file : null;
    }
}

/// <summary>Numbers of texts name groups and rule sets.</summary>
/// <param name="FirstBall">What a bet on the first ball pays, times its stake, by the number of balls.</param>
public sealed record RulesData(List<GroupData> Groups, Dictionary<int, int> FirstBall, List<RuleSetData> RuleSets);

public sealed record GroupData(int Id, int Name, int Description, int SortWeight);

/// <param name="Prizes">All that the game mode has, if it names none.</param>
/// <param name="BallTime">Milliseconds between two balls.</param>
/// <param name="MinPlayers">Without this many players with cards, no ball is drawn.</param>
/// <param name="ExtraCards">Large screens have more places and greater numbers to buy at once.</param>
public sealed record RuleSetData(
    int Id,
    int Group,
    int Name,
    int Description,
    bool Auto,
    int Price,
    int BallTime,
    HashSet<Prize>? Prizes = null,
    int MaxCards = 10,
    int MinPlayers = 1,
    bool ExtraCards = false)
{
    public bool NinetyBall => Group == 5;
    public bool Has(Prize prize) => Prizes?.Contains(prize) ?? (prize >= Prize.Line1 == NinetyBall && prize != Prize.Consolation);
    public bool HasDiagonals => Has(Prize.DiagonalDown) || Has(Prize.DiagonalUp);
}

/// <summary>What can be won in a round, with the numbers that clients know. The smaller prizes go first.</summary>
public enum Prize
{
    Row = 4, Column = 8, DiagonalDown = 64, DiagonalUp = 128, Pattern = 2, Bingo = 1, Consolation = 32, Line1 = 2000, Line2 = 2001,
    Line3 = 2002
}

/// <param name="Port">The port that the room would like; it gets another one if this is taken.</param>
/// <param name="Popularity">How much it draws the rooms' own players.</param>
/// <param name="FreeCards">For how many cards bought there are how many free ones.</param>
/// <param name="GreyOut">Cards without a number to daub are grey.</param>
/// <param name="Consolation">After the full card there is a prize for the next one.</param>
/// <param name="Party">Everybody gathers for a minute before the first ball.</param>
/// <param name="Theme">The number of its scenery among the bundles, below "game/themes"; 0 for the game's own.</param>
/// <param name="Lang">What is spoken there. Players see the rooms of the language that they have chosen.</param>
/// <param name="VisibleLanguages">Who else sees it: languages, with commas between them.</param>
public sealed record RoomData(
    int Port,
    string Name,
    int RuleSet,
    double Popularity = 1,
    int BuyingTime = 30,
    long JackpotLimit = 0,
    int MaxPlayers = 250,
    long MinBalance = -1,
    long MaxBalance = 0,
    int MinLevel = 1,
    int MaxLevel = 0,
    bool Maintenance = false,
    bool Full = false,
    bool Vip = false,
    bool SuperVip = false,
    int[]? FreeCards = null,
    bool GreyOut = false,
    bool Consolation = false,
    bool Party = false,
    int Theme = 0,
    string Lang = "en",
    string VisibleLanguages = "");

/// <param name="StartCoins">What a new player brings.</param>
/// <param name="MemberFactor">Members get this many times the gifts.</param>
/// <param name="SuperMemberFactor">Super members get this many times the hourly gift.</param>
public sealed record LevelsData(long StartCoins, double MemberFactor, double SuperMemberFactor, List<LevelData> Levels)
{
    /// <summary>From which level on there is the board game.</summary>
    public int BoardGame { get; set; } = 1;

    /// <summary>From which level on players take part in the regatta.</summary>
    public int Regatta { get; set; } = 1;
}

/// <param name="Points">Experience at which the level begins, in hundreds.</param>
/// <param name="Gift">Coins for reaching it.</param>
/// <param name="HourlyGift">Coins of the hourly gift from then on.</param>
/// <param name="MaxPrice">The most expensive card that the player may buy.</param>
public sealed record LevelData(int Level, long Points, long Gift, long HourlyGift, long MaxPrice);

public sealed record BotsData(List<HabitData> Habits, List<string> StatusTexts, List<PeopleData> People);

/// <param name="Faces">Numbers of pictures that suit these names.</param>
public sealed record PeopleData(int[] Faces, List<string> Names);

/// <param name="Share">How many of the names have this habit, against the others.</param>
/// <param name="Cards">Fewest and most cards of a round.</param>
/// <param name="Stay">Fewest and most minutes in one room.</param>
/// <param name="Rest">Fewest and most minutes away.</param>
/// <param name="Level">Lowest and highest level.</param>
/// <param name="MaxPrice">The most expensive cards that they play.</param>
public sealed record HabitData(string Name, int Share, int[] Cards, int[] Stay, int[] Rest, int[] Level, int MaxPrice, int Membership = 0);

/// <param name="Name">The number of its text; the next number is its description.</param>
/// <param name="Statistic">What is counted, up to <paramref name="Target"/>.</param>
public sealed record AchievementData(int Id, int Name, int Statistic, int Target);

/// <param name="Name">The number of its text.</param>
/// <param name="Asset">What the client calls its picture.</param>
/// <param name="Level">The level from which it can be had.</param>
/// <param name="Price">In coins; 0 with booklets alone.</param>
/// <param name="Before">In coins, while there is a sale.</param>
/// <param name="Section">Of the shop; 0: not sold.</param>
/// <param name="For">1 members, 2 super members.</param>
/// <param name="Store">What the store calls it, if it is sold for money.</param>
/// <param name="Event">Sold during an event.</param>
/// <param name="Claim">Costs nothing, but the player has to fetch it.</param>
/// <param name="Collection">The reward of a collection; there is no other way to it.</param>
public sealed record ItemData(
    int Id,
    int Type,
    int Name,
    string Asset,
    int Price,
    int Level,
    int Section = 0,
    int Booklets = 0,
    int Before = 0,
    int For = 0,
    string? Store = null,
    bool Event = false,
    bool Claim = false,
    bool Collection = false)
{
    /// <summary>Everybody has it from the start.</summary>
    public bool Common => Price == 0 && Booklets == 0 && Store == null && !Claim && !Collection;
}
