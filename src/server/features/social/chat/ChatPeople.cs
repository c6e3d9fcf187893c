using System.Text.RegularExpressions;

namespace Orb.Server;

/// <summary>What the server's own players say in one language. Lines that belong together are parted by "|".</summary>
/// <param name="Answers">The first whose words occur in what was said.</param>
public sealed record ChatterData(
    string[] Hello,
    string[] Sale,
    string[] End,
    string[] Idle,
    AnswerData[] Answers,
    string[] Else,
    string[] Staff,
    string[] News);

public sealed record AnswerData(string[] Words, string[] Lines);

/// <summary>
/// Lets the server's own players talk where somebody listens: they greet, comment on the rounds, answer when spoken to, and one of
/// the crew comes when he is called. On a quiet server they only answer.
/// </summary>
public sealed partial class ChatPeople(Game game) : Feature(game)
{
    const string Crew = "Captain_Bo";
    static readonly TimeSpan NewsEvery = TimeSpan.FromMinutes(20), TalkEvery = TimeSpan.FromSeconds(35);

    readonly Dictionary<string, ChatterData> chatter = game.Content.Read<Dictionary<string, ChatterData>>("chatter");
    readonly Random random = new();

    /// <summary>What was said last in each language, so that nobody repeats it at once.</summary>
    readonly Queue<string> lately = new();
    int news;

    ChatServer Chat => Game.Feature<ChatServer>();

    public override void Start()
    {
        Chat.Said += Hear;
        Chat.Told += Answer;
        Chat.StaffWanted += Come;
        if (Content.Quiet) return;
        Game.Feature<Rounds>().BuyingStarted += room => Comment(room, c => c.Sale, .35);
        Game.Feature<Rounds>().Ended += room => Comment(room, c => c.End, .5, room.Round.Wins.SelectMany(w => w.Winners));
        Game.Thread.Every(TalkEvery, () =>
        {
            foreach (var room in Game.Rooms) Comment(room, c => c.Idle, .5);
        });
        Game.Thread.Every(NewsEvery, () =>
        {
            news++;
            Chat.Announce(l => Spoken(l).News[news % Spoken(l).News.Length]);
        });
    }

    public override void Loaded(Player player)
    {
        if (Content.Quiet) return;
        // The chat connects while the client loads.
        After(6, () =>
        {
            if (player.Room is { } room && Game.Players.ContainsValue(player) && Someone(room) is { } bot)
                Say(bot.Name, Chat.ChannelOf(player), Pick(Of(player).Hello), player.Name);
        });
    }

    ChatterData Spoken(string? language) => chatter[Content.Known(language)];

    /// <summary>As the room speaks; where all languages meet, as the player does.</summary>
    ChatterData Of(Player player)
        => Spoken(player.Room is { Data: { VisibleLanguages: "", Lang: var language } } ? language : player.Connection.Language);

    Bot? Someone(Room room, IEnumerable<Winner>? except = null)
    {
        var bots = room.Occupants.Values.OfType<Bot>().ExceptBy((except ?? []).Select(w => w.Id), b => b.Id).ToList();
        return bots.Count > 0 ? bots[random.Next(bots.Count)] : null;
    }

    void After(double seconds, Action action) => Game.Thread.After(TimeSpan.FromSeconds(seconds), action);

    string Pick(string[] lines)
    {
        var fresh = lines.Where(l => !lately.Contains(l)).ToArray();
        string line = fresh.Length > 0 ? fresh[random.Next(fresh.Length)] : lines[random.Next(lines.Length)];
        lately.Enqueue(line);
        if (lately.Count > 12) lately.Dequeue();
        return line;
    }

    /// <summary>As quickly as one types.</summary>
    void Say(string nick, string channel, string lines, string? name = null) => Type(lines, name, line => Chat.Say(nick, channel, line));

    void Type(string lines, string? name, Action<string> send)
    {
        double at = 1 + random.NextDouble() * 2;
        foreach (string line in lines.Replace("{name}", name).Replace("{help}", Game.Addresses.Letters + "help").Split('|'))
        {
            at += .6 + line.Length * .045;
            After(at, () => send(line));
        }
    }

    /// <param name="silent">For them, it would be the wrong thing to say.</param>
    void Comment(Room room, Func<ChatterData, string[]> about, double chance, IEnumerable<Winner>? silent = null)
    {
        if (random.NextDouble() > chance || room.Players.ToList() is not { Count: > 0 } players || Someone(room, silent) is not { } bot)
            return;
        var listener = players[random.Next(players.Count)];
        Say(bot.Name, Chat.ChannelOf(listener), Pick(about(Of(listener))));
    }

    // ---- answers

    string Reply(ChatterData says, string text)
    {
        var words = Word().Matches(text.ToLowerInvariant()).Select(w => w.Value).ToHashSet();
        return Pick(says.Answers.FirstOrDefault(a => a.Words.Any(words.Contains))?.Lines ?? says.Else);
    }

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();

    /// <summary>Whoever is named answers; a greeting is returned by anybody.</summary>
    void Hear(Account from, string channel, string text)
    {
        var language = LanguageChannel().Match(channel);
        var says = !language.Success && Game.Players.GetValueOrDefault(from.Id) is { } player ? Of(player) : Spoken(language.Groups[1].Value);
        var bots = ((language.Success ? null : Game.Players.GetValueOrDefault(from.Id)?.Room)?.Occupants.Values.OfType<Bot>()
            ?? Game.Rooms.SelectMany(r => r.Occupants.Values.OfType<Bot>())).ToList();
        // A clan is among itself.
        if (Game.Feature<Crews>().Of(from.Id) is { } crew && channel == ChatServer.ChannelOf(crew))
            bots = [.. crew.People.Select(m => Game.Feature<Bots>().Find(m.UserId)).OfType<Bot>().Where(b => b.Room != null)];
        if (bots.Count == 0) return;
        var named = bots.Find(b => text.Contains(b.Name, StringComparison.OrdinalIgnoreCase));
        bool spoken = named != null || text.Contains('?')
            || says.Answers.Any(a => a.Words.Any(w => text.Contains(w, StringComparison.OrdinalIgnoreCase)));
        if (!spoken && (Content.Quiet || random.Next(4) > 0)) return;
        Say((named ?? bots[random.Next(bots.Count)]).Name, channel, Reply(says, text), from.Name);
    }

    [GeneratedRegex(@"^#orb\.(?:lang|live)\.([a-z]{2})$")]
    private static partial Regex LanguageChannel();

    void Answer(Account from, string nick, string text)
    {
        if (Game.Feature<Bots>().Find(nick) is not { } bot) return;
        Type(Reply(Spoken(Game.Players.GetValueOrDefault(from.Id)?.Connection.Language), text), from.Name,
            line => Chat.Whisper(bot.Name, from, line));
    }

    /// <summary>Somebody of the crew comes to the player's room.</summary>
    void Come(Account from)
    {
        if (Game.Players.GetValueOrDefault(from.Id) is not { Room: not null } player) return;
        Type(Pick(Of(player).Staff), from.Name,
            line => Chat.Say(Crew, Chat.ChannelOf(player), $"\u0001ADMINSAY 2_adminIconSegment# {line}\u0001"));
    }
}
