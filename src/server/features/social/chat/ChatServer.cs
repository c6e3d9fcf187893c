using System.Net;
using System.Text.RegularExpressions;
using Orb.Common.Chat;

namespace Orb.Server;

/// <summary>
/// The chat, on a port of its own. Who speaks is known by the key that he got from the game; what he may say, and where, is
/// checked here. Others hear a line in the order in which it came; the speaker's own client shows it by itself.
/// </summary>
public sealed partial class ChatServer(Game game) : Feature(game)
{
    const string ServerName = "orb", TemporaryNick = "tmp_nick_";
    const int MaxConnections = 50, MaxChannels = 20, MaxWrongKeys = 5, LongestText = 250;
    static readonly TimeSpan Rounds = TimeSpan.FromSeconds(30), WarnAfter = TimeSpan.FromSeconds(1);

    /// <summary>Who has left the game for this long leaves the chat, too.</summary>
    static readonly long GoneAfter = (long)TimeSpan.FromMinutes(3).TotalMilliseconds;

    /// <summary>Made for each run, and told to players alone. It keeps strangers out; who somebody is tells his key.</summary>
    readonly string password = Secrets.New();

    readonly HashSet<ChatConnection> connections = [];
    readonly Dictionary<string, ChatConnection> nicks = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, HashSet<ChatConnection>> channels = new(StringComparer.Ordinal);
    readonly Dictionary<int, long> lastSeen = [];
    readonly Dictionary<int, Pace> paces = [];

    /// <summary>A player has said something aloud.</summary>
    public event Action<Account, string, string>? Said;

    /// <summary>A player has written to somebody who isn't in the chat himself: to one of the server's own people.</summary>
    public event Action<Account, string, string>? Told;

    /// <summary>A player calls for somebody of the staff.</summary>
    public event Action<Account>? StaffWanted;

    public override int Order => -60; // before the player list: the client connects as soon as it knows that it is signed in

    /// <summary>Names that mean something to clients.</summary>
    public static bool IsReserved(string name)
        => name.StartsWith(TemporaryNick, StringComparison.OrdinalIgnoreCase) || reserved.Contains(name);
    static readonly HashSet<string> reserved = new(["newsbot", "zived", ServerName], StringComparer.OrdinalIgnoreCase);

    public override void Register(Answers on)
    {
        on.Get("/users/{id:int}/irc/kill", request =>
        {
            if (Game.Feature<Users>().Owner(request) is not { } account || account.Id.ToString() != request.Route("id"))
                return Reply.Json(new { success = "false" }, 401);
            if (nicks.TryGetValue(account.Name, out var held)) Leave(held, "his name is needed");
            return Reply.Json(new { success = "true" });
        });
        on.Console("drop-chat", "drop-chat: all connections to the chat are lost", _ =>
        {
            var all = connections.ToList();
            foreach (var connection in all) Leave(connection, "the console wants it");
            return all.Count + " connections";
        });
    }

    public override void Start() => Game.Thread.Every(Rounds, LookAround);

    Dictionary<string, string> Address => new()
    {
        ["CHAT_SERVER"] = Game.Addresses.Host, ["CHAT_IRC_PORT"] = Game.Addresses.ChatPort.ToString(), ["CHAT_IRC_PASSWORD"] = password,
        ["CHAT_ENABLE_SSL"] = "true",
    };

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (player == null) return;
        foreach (var (key, value) in Address) values[key] = value;
    }

    /// <summary>A client that only comes back keeps its settings, and those of an earlier run lead nowhere.</summary>
    public override void SignedIn(Player player)
        => player.Send(new SBatchMsg { parameters = Address.ToDictionary(a => a.Key, a => (string?)a.Value) });

    // ---- connections

    internal async void Welcome(Stream stream, IPAddress from, int port)
    {
        var connection = new ChatConnection(stream, from);
        Game.Thread.Post(() =>
        {
            if (connections.Count(c => c.From.Equals(from)) >= MaxConnections) connection.Drop("too many from one address");
            connections.Add(connection);
        });
        await connection.Serve((c, line) => Game.Thread.Run(() => Handle(c, line)));
        Game.Thread.Post(() => Forget(connection));
    }

    internal void Close()
    {
        foreach (var connection in connections) connection.Drop("the server stops");
    }

    void Leave(ChatConnection connection, string reason)
    {
        connection.Drop(reason);
        Forget(connection);
    }

    void Forget(ChatConnection connection)
    {
        connections.Remove(connection);
        FreeNick(connection);
        foreach (string channel in connection.Channels) Part(connection, channel);
        connection.Channels.Clear();
        connection.Account = null;
    }

    void FreeNick(ChatConnection connection)
    {
        if (nicks.GetValueOrDefault(connection.Nick) == connection) nicks.Remove(connection.Nick);
    }

    void LookAround()
    {
        long now = Environment.TickCount64;
        foreach (int id in Game.Players.Keys) lastSeen[id] = now;
        foreach (var connection in connections.ToList())
            if (connection.Account is { } account && (account.Banned || now - lastSeen.GetValueOrDefault(account.Id, now) > GoneAfter))
                Leave(connection, "he has left the game");
            else connection.Send(ChatLine.Write(ServerName, "PING", ServerName)); // lost connections are noticed by this
        foreach (int id in lastSeen.Where(s => now - s.Value > GoneAfter).Select(s => s.Key).ToList())
        {
            lastSeen.Remove(id);
            paces.Remove(id);
        }
    }

    // ---- lines

    void Handle(ChatConnection from, string text)
    {
        if (from.Closed || ChatLine.Parse(text) is not { } line) return;
        if (Traffic.IsShown) Traffic.Show($"{from} > {(line.Command is "PASS" or "HASHAUTH" ? line.Command : text)}");
        switch (line.Command)
        {
            case "PASS": from.KnowsPassword = line[0] == password; break;
            case "NICK": ChangeNick(from, line[0]); break;
            case "USER": from.Introduced = true; break;
            case "HASHAUTH": Recognize(from, line[0]); break;
            case "QUIT": from.Drop("he says goodbye"); break;
        }
        if (!from.Welcomed && from.Introduced && from.Nick != "") Greet(from);
        if (from.Account is not { } account) return;
        switch (line.Command)
        {
            case "JOIN": Join(from, account, line[0]); break;
            case "PART":
                if (from.Channels.Remove(line[0])) Part(from, line[0]);
                break;
            case "WHOIS" when line[0].Equals(from.Nick, StringComparison.OrdinalIgnoreCase):
                Answer(from, "319", from.Nick, string.Join(' ', from.Channels)); break;
            case "PRIVMSG": Speak(from, account, line[0], line[1]); break;
            case "NOTICE":
                if (PingAnswer().IsMatch(line[1])) Tell(from, line[0], "NOTICE", line[1]);
                break;
        }
    }

    [GeneratedRegex("^\u0001PING [0-9A-Za-z ]{0,40}\u0001$")]
    private static partial Regex PingAnswer();

    static void Answer(ChatConnection to, string command, params string[] parameters)
        => to.Send(ChatLine.Write(ServerName, command, [to.Nick, .. parameters]));

    static string Mask(string nick) => nick + "!u@local";

    void Greet(ChatConnection to)
    {
        to.Welcomed = true;
        if (!to.KnowsPassword)
        {
            Answer(to, "464", "Wrong password");
            to.Finish();
            return;
        }
        Answer(to, "001", "Welcome");
        Answer(to, "700", "key");
    }

    /// <summary>Whoever hasn't shown his key yet may call himself anything: nobody hears him.</summary>
    void ChangeNick(ChatConnection from, string nick)
    {
        if (!Nick().IsMatch(nick) || from.Account is { } account && nick != account.Name && nick != TemporaryNick + account.Id)
        {
            from.Send(ChatLine.Write(ServerName, "432", from.Nick == "" ? "*" : from.Nick, "nick", "This isn't your name"));
            return;
        }
        if (nicks.TryGetValue(nick, out var holder) && holder != from)
        {
            from.Send(ChatLine.Write(ServerName, "433", "*", nick, "in use"));
            return;
        }
        if (from.Welcomed && from.Nick != nick) from.Send(ChatLine.Write(Mask(from.Nick), "NICK", nick));
        FreeNick(from);
        from.Nick = nick;
        if (from.Account != null) nicks[nick] = from;
    }

    [GeneratedRegex("^[A-Za-z][A-Za-z0-9_]{0,29}$")]
    private static partial Regex Nick();

    void Recognize(ChatConnection from, string key)
    {
        if (!from.Welcomed || !from.KnowsPassword || from.Account != null) return;
        if (Game.Feature<ChatKeys>().Owner(key)?.Account is not { Banned: false } account)
        {
            // Its key is perhaps that of the room before.
            if (++from.WrongKeys < MaxWrongKeys) Answer(from, "700", "key");
            else from.Drop("he has no key");
            return;
        }
        from.Account = account;
        lastSeen[account.Id] = Environment.TickCount64;
        string own = nicks.ContainsKey(account.Name) ? TemporaryNick + account.Id : account.Name;
        if (nicks.Remove(TemporaryNick + account.Id, out var earlier)) Leave(earlier, "he has come anew");
        ChangeNick(from, from.Nick == TemporaryNick + account.Id ? from.Nick : own);
        Answer(from, "376", "End");
    }

    // ---- channels

    /// <summary>The channel's language, or none where the player may not go.</summary>
    string? LanguageOf(string channel, Account account)
    {
        if (RoomChannel().Match(channel) is { Success: true } room)
            return Game.FindRoom(int.Parse(room.Groups[1].Value)) == null ? null :
                room.Groups[2] is { Success: true, Value: var own } ? own : "en";
        if (ClanChannel().Match(channel) is { Success: true } clan)
            return Game.Feature<Crews>().SignOf(account.Id)?.Id == long.Parse(clan.Groups[1].Value) ? "en" : null;
        if (LanguageChannel().Match(channel) is not { Success: true } other) return null;
        string language = other.Groups[2].Value == "" ? "en" : other.Groups[2].Value;
        return other.Groups[1].Value switch
        {
            "lang" or "live" => other.Groups[2].Value == "" ? null : language,
            "vip" => account.Vip || account.Staff != Staff.None ? language : null,
            _ => account.Staff != Staff.None ? language : null,
        };
    }

    [GeneratedRegex(@"^#orb\.(\d{1,5})(?:\.([a-z]{2})|\.lobby_\d)?(?:\.game\d{1,9}(?:\.snoop)?)?$")]
    private static partial Regex RoomChannel();

    [GeneratedRegex(@"^#orb\.clan\.(\d{1,18})$")]
    private static partial Regex ClanChannel();

    public static string ChannelOf(Crew crew) => $"#orb.clan.{crew.Id}";

    [GeneratedRegex(@"^#orb\.(lang|live|vip|admin|adminrequests)(?:\.([a-z]{2}))?$")]
    private static partial Regex LanguageChannel();

    void Join(ChatConnection from, Account account, string channel)
    {
        if (LanguageOf(channel, account) == null || from.Channels.Count >= MaxChannels)
        {
            Answer(from, "473", channel, "You can't join");
            return;
        }
        if (!from.Channels.Add(channel)) return;
        if (!channels.TryGetValue(channel, out var members)) channels[channel] = members = [];
        members.Add(from);
        from.Send(ChatLine.Write(Mask(from.Nick), "JOIN", channel));
    }

    void Part(ChatConnection from, string channel)
    {
        if (channels.TryGetValue(channel, out var members) && members.Remove(from) && members.Count == 0) channels.Remove(channel);
    }

    void Speak(ChatConnection from, Account account, string target, string text)
    {
        if (account.Banned)
        {
            Leave(from, "he is banned");
            return;
        }
        bool aloud = target.StartsWith('#'), requests = target.StartsWith("#orb.adminrequests", StringComparison.Ordinal);
        if (Allowed(text, account, aloud, requests) is not { } allowed) return;
        if (Game.Feature<Silences>().IsSilenced(account, aloud ? LanguageOf(target, account) : null)) return;
        if (!MaySpeak(from, account)) return;
        if (requests)
        {
            Send(target, from, Mask(from.Nick), "PRIVMSG", allowed);
            StaffWanted?.Invoke(account);
        }
        else if (!aloud) Whisper(from, account, target, allowed);
        else if (from.Channels.Contains(target))
        {
            Send(target, from, Mask(from.Nick), "PRIVMSG", allowed);
            Said?.Invoke(account, target, Plain(allowed));
        }
    }

    void Whisper(ChatConnection from, Account account, string target, string text)
    {
        if (!Tell(from, target, "PRIVMSG", text)) Told?.Invoke(account, target, Plain(text));
    }

    bool Tell(ChatConnection from, string nick, string command, string text)
    {
        if (!nicks.TryGetValue(nick, out var to)) return false;
        to.Send(ChatLine.Write(Mask(from.Nick), command, to.Nick, text));
        return true;
    }

    void Send(string channel, ChatConnection? except, string from, string command, string text)
    {
        if (!channels.TryGetValue(channel, out var members)) return;
        byte[] line = ChatLine.Write(from, command, channel, text);
        foreach (var member in members)
            if (member != except)
                member.Send(line);
    }

    // ---- what may be said

    /// <summary>Texts in a frame have a meaning for the clients: not everybody may use each of them.</summary>
    static string? Allowed(string text, Account account, bool aloud, bool requests)
    {
        if (!text.StartsWith('\u0001'))
            return ChatText.Clean(text, LongestText).Trim() is { Length: > 0 } plain && !requests ? plain : null;
        string[] parts = text.Trim('\u0001').Split(' ', 2);
        string word = parts[0].ToUpperInvariant(), said = ChatText.Clean(parts.ElementAtOrDefault(1) ?? "", LongestText).Trim();
        bool may = word switch
        {
            "ACTION" => !requests,
            "VIPMSG" => !requests && account.Vip,
            "ADMINMSG" or "ADMINSAY" or "ADMINSAYANNO" => !requests && account.Staff != Staff.None,
            "ADMINWANTED" => requests,
            "AFK" or "DECLINEMSG" or "PING" => !aloud,
            _ => false,
        };
        if (!may) return null;
        return said == "" && word != "DECLINEMSG" && word != "PING" ? null : $"\u0001{word}{(said == "" ? "" : " " + said)}\u0001";
    }

    /// <summary>The words alone.</summary>
    static string Plain(string text) => text.StartsWith('\u0001') ? text.Trim('\u0001').Split(' ', 2).ElementAtOrDefault(1) ?? "" : text;

    /// <summary>Quick enough for a quick talker, too slow for a flood.</summary>
    sealed class Pace
    {
        const double Lines = 8, PerSecond = .8;
        double credit = Lines;
        long last = Environment.TickCount64;

        /// <summary>He is about to hear that lines of his were dropped.</summary>
        public bool Warned { get; set; }

        public bool Allows()
        {
            long now = Environment.TickCount64;
            credit = Math.Min(Lines, credit + (now - last) * PerSecond / 1000);
            last = now;
            if (credit < 1) return false;
            credit--;
            return true;
        }
    }

    bool MaySpeak(ChatConnection from, Account account)
    {
        if (!paces.TryGetValue(account.Id, out var pace)) paces[account.Id] = pace = new Pace();
        if (pace.Allows()) return true;
        if (pace.Warned) return false;
        // It stands below the lines that it is about, however many follow at once.
        pace.Warned = true;
        Game.Thread.After(WarnAfter, () =>
        {
            pace.Warned = false;
            from.Send(ChatLine.Write(Mask("newsbot"), "NOTICE", from.Nick, Text(LanguageFor(account), "LB_SERVER_CHAT_TOO_FAST")));
        });
        return false;
    }

    string? LanguageFor(Account account) => Game.Players.GetValueOrDefault(account.Id)?.Connection.Language;

    // ---- for other features

    /// <summary>He has no right to be in a channel any more.</summary>
    public void PutOut(int account, string channel)
    {
        foreach (var connection in connections)
            if (connection.Account?.Id == account && connection.Channels.Remove(channel))
                Part(connection, channel);
    }

    public bool IsHere(string nick) => nicks.ContainsKey(nick);

    /// <summary>Where a player talks to his room: where several rooms play together, everybody does it in his language.</summary>
    public string ChannelOf(Player player)
    {
        string room = $"#orb.{player.Room!.Port}", own = $"{room}.{player.Connection.Language}";
        return channels.ContainsKey(own) ? own : room;
    }

    /// <summary>Somebody who has no client of his own says something in a channel.</summary>
    public void Say(string nick, string channel, string text) => Send(channel, null, Mask(nick), "PRIVMSG", text);

    /// <summary>The same, to one player alone.</summary>
    public void Whisper(string nick, Account to, string text)
    {
        if (nicks.TryGetValue(to.Name, out var client)) client.Send(ChatLine.Write(Mask(nick), "PRIVMSG", client.Nick, text));
    }

    /// <summary>A box in every tab of each player.</summary>
    public void Announce(Func<string?, string> text)
    {
        foreach (var connection in connections)
            if (connection.Account is { } account)
                connection.Send(ChatLine.Write(Mask("newsbot"), "NOTICE", connection.Nick, text(LanguageFor(account))));
    }
}
