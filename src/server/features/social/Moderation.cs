namespace Orb.Server;

/// <summary>What the operator's own people may do to players.</summary>
public sealed class Moderation(Game game) : Feature(game)
{
    const int TenYears = 10 * 365 * 24 * 60, MaxReason = 200;

    static readonly string[] rights =
    [
        "PERMISSION_VIEW_CHAT_MULTIPLE_ROOMS", "GRANT_PERMISSION_ADMINCHAT", "PERMISSION_BAN", "GRANT_PERMISSION_SILENCE",
        "PERMISSION_BAN_STEALTH_MODE", "PERMISSION_SLOTS_CAN_SET_STOPS"
    ];

    public override void Register(Answers on)
    {
        on.Staff<CReqBan>(Protocol.C_REQ_BAN, Ban);
        on.Staff<Msg>(Protocol.C_SHOW_CHAT_SELECTOR, (player, _) => player.Send(Rooms()));
    }

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (player == null || player.Account.Staff == Staff.None) return;
        foreach (string right in rights) values[right] = "true";
        values["GRANT_PERMISSION_BAN_MAXDURATION"] = LongestOffered.ToString();
        // Beside his lines in the chat stands the sign of his group.
        values["MY_ADMIN_GROUP_ID"] = player.Account.Staff.HasFlag(Staff.Admin) ? "2" : "1";
    }

    /// <summary>In minutes, of those that the staff can choose.</summary>
    int LongestOffered => Content.Parameters["BAN_DURATION"].Split(',')
        .Max(entry => int.TryParse(entry.Split(':')[^1], out int minutes) ? minutes : 0);

    /// <summary>Only the operator's employees may go beyond what is offered.</summary>
    int Longest(Player by) => by.Account.Staff.HasFlag(Staff.Employee) ? TenYears : LongestOffered;

    /// <summary>The rooms whose chats the staff can follow: for each game its id, the number of its name, and its rooms.</summary>
    com.orbalt.client.nio.Message Rooms()
    {
        const int bingo = Protocol.GAME_ID_BINGO;
        var chats = Game.Rooms.SelectMany(Chats).ToList();
        return new(Protocol.S_SHOW_CHAT_SELECTOR, [1, bingo.ToString(), bingo, chats.Count, .. chats.SelectMany(c => c)]);
    }

    /// <summary>Where several rooms play together, each language talks apart.</summary>
    IEnumerable<object[]> Chats(Room room) => !room.Data.Party
        ? [["en", room.Data.Name, room.Port]]
        : Content.Parameters["LANGUAGELOBBY_LANG_LIST"].Split(',')
            .Select(l => new object[] { l, $"{room.Data.Name} ({l.ToUpperInvariant()})", room.Port });

    void Ban(Player by, CReqBan m)
    {
        if (m.duration <= 0 || Accounts.Find(m.playerName) is not { Staff: Staff.None } account) return;
        if (!m.ban)
        {
            Game.Feature<Silences>().Add(account, Math.Min(m.duration, Longest(by)) * 60_000L, m.reason, m.stealthMode, m.lang);
            if (!m.stealthMode)
                by.Room!.Send(new SPlayerBanned { playerName = account.Name, duration = m.duration, reason = m.reason ?? "" });
            return;
        }
        var answer = new AckBan { adminId = by.Id, userId = account.Id, userName = account.Name, alreadyBanned = account.Banned };
        if (!account.Banned)
        {
            int minutes = Math.Min(m.duration, Longest(by));
            string reason = m.reason?[..Math.Min(m.reason.Length, MaxReason)] ?? "";
            Accounts.Ban(account, Clock.Seconds + minutes * 60L, reason);
            if (!m.stealthMode)
                by.Room!.Send(new SPlayerBanned { ban = true, playerName = account.Name, duration = minutes, reason = reason });
            if (Game.Players.GetValueOrDefault(account.Id) is { } player)
            {
                player.Send(new Msg.Int(Protocol.S_BANNED_2, account.Id));
                Game.Feature<Sessions>().Leave(player.Connection);
            }
        }
        by.Send(answer);
    }
}
