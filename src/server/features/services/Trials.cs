using System.Globalization;
using System.IO.Compression;
using System.Text;

namespace Orb.Server;

/// <summary>Console commands that make happen what rarely does by itself. Without a player's name they mean everybody.</summary>
public sealed class Trials(Game game) : Feature(game)
{
    public override void Register(Answers on)
    {
        on.Console("help", "help: lists the commands",
            _ => string.Join('\n', Game.Answers.Commands.Values.Select(c => c.Help).Append("refuse [off]: takes no new connections")));
        on.Console("players", "players: who has signed in, and where",
            _ => Lines(Game.Players.Values.Select(p => $"{p.Id} {p.Name}, {p.Room!.Data.Name} ({p.Room.Port})")));
        on.Console("rooms", "rooms: the rooms and their rounds",
            _ => Lines(Game.Rooms.Select(r
                => $"{r.Port} {r.Data.Name}: {r.Occupants.Count} players, {r.Phase}, next round in {r.NextStart - Clock.Seconds} s")));

        on.Console("log", "log [off]: shows every message", words =>
        {
            OrbLog.SetMinLogLevel(ServerLog.Traffic, words.Length == 0 ? LogLevel.Trace : LogLevel.Info);
            return "Pings are among them.";
        });

        ForConnections(on, "drop", "", "closes the socket", (c, _) => c.Drop("a trial"));
        ForConnections(on, "mute", "[off]", "answers no pings, or answers them again", (c, a) => c.Muted = a.FirstOrDefault() != "off");
        ForConnections(on, "ping", "", "pings the client", (c, _) => c.Send(new Msg.LongM(Protocol.S_PING, Clock.Milliseconds)));
        ForConnections(on, "batch", "", "sends two settings in a batch", (c, _) => c.Send(new SBatchMsg
        {
            msgs = [new SParam { key = "BATCH_1", value = "1" }, new SParam { key = "BATCH_2", value = "2" }],
        }));
        ForConnections(on, "gzip", "", "sends a message in compressed pieces",
            (c, _) => SendCompressed(c, new SParam { key = "GZIP", value = new string('x', 5000) }));
        ForConnections(on, "param", "KEY VALUE", "sends a setting",
            (c, a) => c.Send(new SParam { key = a[0], value = string.Join(' ', a.Skip(1)) }));
        ForConnections(on, "shutdown", "MINUTES [TEXT]", "announces the end",
            (c, a) => c.Send(new SShutdownIn { time = Number(a), comment = string.Join(' ', a.Skip(1)) }));
        ForConnections(on, "reconnect", "", "asks for a reconnection", (c, _) => c.Send(new Msg(Protocol.S_REQ_RECONNECT)));
        ForConnections(on, "kicked", "TEXT", "says that the player was kicked",
            (c, a) => c.Send(new Msg.Str(Protocol.S_KICKED, string.Join(' ', a))));
        ForConnections(on, "banned", "[NUMBER]", "says that the player is banned",
            (c, a) => c.Send(new Msg.Int(Protocol.S_BANNED_2, a.Length == 0 ? 1 : Number(a))));
        ForConnections(on, "bank", "lost|restored", "the connection to the bank", (c, a) =>
            c.Send(new Msg(a[0] == "lost" ? Protocol.S_LOST_CONNECTION_TO_BANK : Protocol.S_RESTORED_CONNECTION_TO_BANK)));
        ForConnections(on, "js", "CALL", "has the client run a call of its web page", (c, a) =>
            c.Send(new SCallJS { jsf = Convert.ToBase64String(Encoding.UTF8.GetBytes(string.Join(' ', a))) }));
        ForConnections(on, "web", "COMMAND", "sends a web command, as {\"action\":\"reloadGifts\"}",
            (c, a) => c.Send(new SWebCommand { cmd = string.Join(' ', a) }));

        ForPlayers(on, "problem", "[SECONDS]", "says that another one at the table has lost his connection, and how long his seat is kept",
            (p, a) => Game.Feature<Seats>().Lose(p, a.Length == 0 ? 30 : Number(a)));
        ForPlayers(on, "resume", "", "the game goes on after such a problem", (p, _) => Game.Feature<Seats>().GoOn(p));
        ForPlayers(on, "kick", "", "sends the player away for good", (p, _) => Game.Feature<Sessions>().Replace(p, forGood: true));
        ForPlayers(on, "elsewhere", "", "has the player sign in elsewhere", (p, _) => Game.Feature<Sessions>().Replace(p));
        ForPlayers(on, "coins", "NUMBER", "gives or takes coins", (p, a) => Give(p, Unit.Coins, Number(a) * Ledger.Coin));
        ForPlayers(on, "experience", "NUMBER", "gives experience", (p, a) => Give(p, Unit.Experience, Number(a)));
        ForPlayers(on, "stamps", "NUMBER", "gives or takes stamps", (p, a) => Give(p, Unit.Stamps, Number(a)));
        ForPlayers(on, "item", "ID", "gives a dauber, frame or card skin and has the player use it", (p, a) =>
        {
            Game.Feature<Items>().Give(p.Account, Number(a));
            Game.Feature<Items>().Activate(p, Number(a));
        });
        ForPlayers(on, "voucher", "PRICE [NUMBER]", "gives or takes free bingo cards", (p, a) =>
        {
            var (vouchers, price) = (Game.Feature<Vouchers>(), Number(a) * Ledger.Coin);
            if (!vouchers.Change(p.Account, VoucherType.stake_all, price, a.Length > 1 ? int.Parse(a[1]) : 1))
                throw new ArgumentException($"{p.Name} hasn't that many.");
            vouchers.Tell(p, VoucherType.stake_all, price);
        });
        ForPlayers(on, "member", "0|1|2 [DAYS]", "none, member or super member; 0.001 days are a minute and a half", SetMembership);
        ForPlayers(on, "staff", "none|admin|employee", "gives or takes rights, from the next sign-in on",
            (p, a) => Accounts.SetStaff(p.Account, Enum.Parse<Staff>(a[0], true)));
        ForPlayers(on, "ban", "MINUTES [REASON]", "refuses the player from the next sign-in on",
            (p, a) => Accounts.Ban(p.Account, Clock.Seconds + Number(a) * 60, string.Join(' ', a.Skip(1))));
        ForPlayers(on, "silence", "SECONDS [REASON]", "lets the player write nothing in the chat",
            (p, a) => Game.Feature<Silences>().Add(p.Account, Number(a) * 1000L, string.Join(' ', a.Skip(1))));
        ForPlayers(on, "unsilence", "", "ends the silence", (p, _) => Game.Feature<Silences>().End(p.Account));
        ForPlayers(on, "statistic", "ID VALUE", "sets a statistic", (p, a) =>
        {
            Ledger.SetStatistic(p.Account, Number(a), long.Parse(a[1]));
            Game.Feature<PlayerList>().TellStatistics(p, p.Id);
            Game.Feature<Achievements>().Check(p.Account);
        });

        on.Console("refuse-login", "refuse-login REASON: the next sign-in fails, with a number from 0 to 11",
            a => $"The next sign-in fails with reason {Game.Feature<Sessions>().RefuseNext = Number(a)}.");
        on.Console("token", "token SECONDS: how long new access tokens are valid",
            a => $"{Game.Feature<Users>().TokenSeconds = Number(a)} seconds.");
        on.Console("forget-tokens", "forget-tokens: no access token is valid any more", _ =>
        {
            Game.Feature<Users>().ForgetTokens();
            return "Clients have to get new ones.";
        });
        on.Console("web-trouble",
            "web-trouble PATH before|after|silent|none: web requests to it are lost, or their answers, or nothing comes for long", a =>
            {
                if (!Game.Answers.Web.Exists(w => w.Path == a[0])) throw new ArgumentException("There is no path " + a[0]);
                return $"{a[0]}: {Game.WebTroubles[a[0]] = Enum.Parse<WebTrouble>(a[1], true)}";
            });
        on.Console("lag", "lag MILLISECONDS: everything the server says arrives that much later", a => $"{Outgoing.Lag = Number(a)} ms");
        on.Console("garble", "garble ID: the next message with this number arrives as rubbish, as 202 with the rooms",
            a => $"{Outgoing.Garbled = (short)Number(a)} will be rubbish.");
        on.Console("unban", "unban NAME: lets a banned player in again", a =>
        {
            if (Accounts.Find(a[0]) is not { } account) return "No such player.";
            Accounts.Ban(account, 0, null);
            return "Done.";
        });
    }

    static string Lines(IEnumerable<string> lines) => string.Join('\n', lines);
    static int Number(string[] words) => words.Length > 0 ? int.Parse(words[0]) : throw new FormatException("A number is missing.");

    /// <summary>A name, if the first word is one, picks a single client.</summary>
    void ForConnections(Answers on, string name, string arguments, string help, Action<Connection, string[]> action) => on.Console(name,
        Line(name, arguments, help), words =>
        {
            var (who, rest) = Pick(words, arguments);
            var connections = who != null ? [who.Connection] : Game.Connections.ToList();
            foreach (var connection in connections) action(connection, rest);
            return $"{connections.Count} clients.";
        });

    void ForPlayers(Answers on, string name, string arguments, string help, Action<Player, string[]> action) => on.Console(name,
        Line(name, arguments, help), words =>
        {
            var (who, rest) = Pick(words, arguments);
            var players = who != null ? [who] : Game.Players.Values.ToList();
            foreach (var player in players) action(player, rest);
            return $"{players.Count} players.";
        });

    static string Line(string name, string arguments, string help) => $"{name} [PLAYER]{(arguments == "" ? "" : " " + arguments)}: {help}";

    /// <summary>A misspelt name mustn't mean everybody.</summary>
    (Player?, string[]) Pick(string[] words, string arguments)
    {
        if (words.Length > 0 && Game.Players.Values.FirstOrDefault(p => p.Name.Equals(words[0], StringComparison.OrdinalIgnoreCase)) is
            { } player) return (player, words[1..]);
        return words.Length == 0 || arguments != "" ? (null, words) : throw new ArgumentException($"There is no player {words[0]}.");
    }

    void Give(Player player, Unit unit, long amount)
    {
        if (Ledger.Book(player.Account, "console:" + Guid.NewGuid(), [(unit, amount)]) == Booked.NotEnough)
            throw new ArgumentException($"{player.Name} hasn't that much.");
        Game.Feature<PlayerList>().TellBalances(player);
    }

    void SetMembership(Player player, string[] words)
    {
        double days = words.Length > 1 ? double.Parse(words[1], CultureInfo.InvariantCulture) : 30;
        Game.Feature<Memberships>().Set(player, Number(words), Clock.Seconds + (long)Math.Ceiling(days * 86400));
    }

    public static void SendCompressed(Connection to, Msg msg, int pieceSize = 1000)
    {
        byte[] frame = Frames.Write(msg);
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.NoCompression)) gzip.Write(frame);
        byte[] bytes = packed.ToArray();
        for (int at = 0; at < bytes.Length; at += pieceSize)
            to.Send(new SCompressedMsg
            {
                msgId = msg.MessageId, data = bytes[at..Math.Min(at + pieceSize, bytes.Length)], pos = at, totalLength = bytes.Length,
                totalUncompressedLength = frame.Length,
            });
    }
}
