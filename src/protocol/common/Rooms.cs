namespace com.orbalt.common.nio.cmd;

/// <summary>The rooms by their ports, or what changed about them: a room is in a map only when that property is sent.</summary>
public class SUpdateRoomList() : Msg(Protocol.S_UPDATE_ROOM_LIST)
{
    public Dictionary<short, string?>? address, serverVersion, name, shortName, lang, settings, visibleLanguages;
    public Dictionary<short, sbyte>? gameId, themeId, mode;
    public Dictionary<short, int>? joinPrice, type, startTime;
    public Dictionary<short, long>? jackpot, jackpotLimit, minBalance, maxBalance;
    public Dictionary<short, short>? players, maxPlayers, minLevel, maxLevel;
    public Dictionary<short, bool>? visible, maintenance;
    public HashSet<short>? deleted;

    /// <summary>The maps hold all rooms there are, not changes alone.</summary>
    public bool full;

    public override void Fields(Codec c)
    {
        c.Map(ref address, Item.Int16, Item.Ascii); c.Map(ref gameId, Item.Int16, Item.Int8);
        c.Map(ref serverVersion, Item.Int16, Item.Ascii); c.Map(ref name, Item.Int16, Item.String);
        c.Map(ref shortName, Item.Int16, Item.String); c.Map(ref lang, Item.Int16, Item.Ascii);
        c.Map(ref themeId, Item.Int16, Item.Int8); c.Map(ref joinPrice, Item.Int16, Item.Int32);
        c.Map(ref type, Item.Int16, Item.Int32); c.Map(ref jackpot, Item.Int16, Item.Int64);
        c.Map(ref jackpotLimit, Item.Int16, Item.Int64); c.Map(ref players, Item.Int16, Item.Int16);
        c.Map(ref visible, Item.Int16, Item.Bool); c.Map(ref maintenance, Item.Int16, Item.Bool); c.Set(ref deleted, Item.Int16);
        c.F(ref full);
        if (!c.Since(1)) return;
        c.Map(ref maxPlayers, Item.Int16, Item.Int16);
        if (!c.Since(2)) return;
        c.Map(ref startTime, Item.Int16, Item.Int32); c.Map(ref settings, Item.Int16, Item.String);
        if (!c.Since(3)) return;
        c.Map(ref minBalance, Item.Int16, Item.Int64); c.Map(ref minLevel, Item.Int16, Item.Int16);
        if (!c.Since(4)) return;
        c.Map(ref maxBalance, Item.Int16, Item.Int64); c.Map(ref maxLevel, Item.Int16, Item.Int16);
        if (!c.Since(5)) return;
        c.Map(ref visibleLanguages, Item.Int16, Item.Ascii);
        if (!c.Since(6)) return;
        c.Map(ref mode, Item.Int16, Item.Int8);
    }
}

public class SBingoRoomRoundTime() : Msg(Protocol.S_BINGO_ROOM_ROUND_TIME)
{
    public short port;
    public int startTime;
    public string? settings;

    public override void Fields(Codec c)
    {
        c.F(ref port); c.F(ref startTime); c.F(ref settings);
    }
}

public class SAddGame() : Msg(Protocol.S_ADD_GAME)
{
    public int gameId, maxPlayers, status, ruleVariant;
    public string? creator;
    public long gsid, settings;
    public string?[]? players;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref maxPlayers); c.F(ref status); c.F(ref ruleVariant); c.F(ref creator); c.F(ref gsid);
        c.F(ref settings); c.Ascii(ref players);
    }
}

public class SUpdateGame() : Msg(Protocol.S_UPDATE_GAME)
{
    public int gameId, key;
    public string? value;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref key); c.F(ref value);
    }
}

public class SRemoteGame() : Msg(Protocol.S_REMOTE_GAME, 5)
{
    public int port, gameID, mode, roundStartTime;
    public long stake, roundEndTime;
    public List<PlayerInfo>? players;
    public string? reconnectData;

    public override void Fields(Codec c)
    {
        c.F(ref port); c.F(ref gameID); c.F(ref mode); c.F(ref stake); c.F(ref roundStartTime); c.List(ref players, full: true);
        c.Ascii(ref reconnectData);
        if (!c.Since(1)) return;
        c.Supplement(ref players, 1);
        if (!c.Since(2)) return;
        c.Supplement(ref players, 2);
        if (!c.Since(3)) return;
        c.Supplement(ref players, 3);
        if (!c.Since(4)) return;
        c.Supplement(ref players, 4);
        if (!c.Since(5)) return;
        c.Supplement(ref players, 5);
        c.F(ref roundEndTime);
    }

    public class PlayerInfo : IRecord
    {
        public int uid, avatarVersion, avatarFrame;
        public string? name, icon, clanName;
        public bool leftGame;
        public long clanId, knockoutTournamentId;
        public sbyte clanAvatarId;
        public long[]? activeGameItems;

        string? IRecord.LogOrder => "uid name icon avatarVersion avatarFrame activeGameItems";

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref uid); c.F(ref name); c.F(ref icon); c.F(ref avatarVersion);
            }
            if (c.In(1)) c.F(ref avatarFrame);
            if (c.In(2)) c.F(ref leftGame);
            if (c.In(3))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
            if (c.In(4)) c.F(ref activeGameItems);
            if (c.In(5)) c.F(ref knockoutTournamentId);
        }
    }
}

public class SRestoreGame() : Msg(Protocol.S_RESTORE_GAME)
{
    public int gameId, whoMoveUID;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref whoMoveUID);
    }
}

public class SNextRound() : Msg(Protocol.S_NEXT_ROUND)
{
    public string? name;
    public bool want;

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref want);
    }
}

public class SGameFinishedNotify() : Msg(Protocol.S_GAME_FINISHED_NOTIFY, 1)
{
    public long roundId, money;
    public int xp, place, gameId;

    public override void Fields(Codec c)
    {
        c.F(ref roundId); c.F(ref money); c.F(ref xp); c.F(ref place); c.F(ref gameId);
    }
}

public class SJoinOffer() : Msg(Protocol.S_JOIN_OFFER)
{
    public int uid, gameId;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref gameId);
    }
}

public class SJoinMakeApproval() : Msg(Protocol.S_JOIN_MAKE_APPROVAL)
{
    public int uid, pos;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref pos);
    }
}

public class SUnqueue() : Msg(Protocol.S_UNQUEUE)
{
    public sbyte mode, suggestedMode;
    public int bet, players, suggestedBet, suggestedPlayers;

    public override void Fields(Codec c)
    {
        c.F(ref mode); c.F(ref bet); c.F(ref players); c.F(ref suggestedMode); c.F(ref suggestedBet); c.F(ref suggestedPlayers);
    }
}

public class CJoin() : Msg(Protocol.C_JOIN)
{
    public int gameId, pos;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref pos);
    }
}

public class CJoinAccept() : Msg(Protocol.C_JOIN_ACCEPT)
{
    public int uid, pos;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref pos);
    }
}

public class CAcceptJoinOffer() : Msg(Protocol.C_ACCEPT_JOIN_OFFER)
{
    public int uid, gameId;
    public bool accept;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref gameId); c.F(ref accept);
    }
}

public class CSwitchPlayers() : Msg(Protocol.C_SWITCH_PLAYERS)
{
    public int pos1, pos2;

    public override void Fields(Codec c)
    {
        c.F(ref pos1); c.F(ref pos2);
    }
}

public class CEnqueue() : Msg(Protocol.C_ENQUEUE, 6)
{
    public sbyte mode;
    public int bet, players, maxSearchTimePlayerLang, maxSearchTimeAcceptableLangs;
    public string? acceptableLangs;
    public long[]? invitees;

    public override void Fields(Codec c)
    {
        c.F(ref mode); c.F(ref bet); c.F(ref players);
        if (!c.Since(1)) return;
        c.Ascii(ref acceptableLangs);
        if (!c.Since(2)) return;
        c.F(ref maxSearchTimePlayerLang); c.F(ref maxSearchTimeAcceptableLangs);
        if (!c.Since(6)) return;
        c.F(ref invitees);
    }
}

public class CGetSuggestedRoom() : Msg(Protocol.C_GET_SUGGESTED_ROOM, 2)
{
    public string? gameVersion, userName, lang;
    public int lastSavedRoom;

    public override void Fields(Codec c)
    {
        c.F(ref gameVersion); c.F(ref userName);
        if (!c.Since(1)) return;
        c.F(ref lastSavedRoom);
        if (!c.Since(2)) return;
        c.F(ref lang);
    }
}

public class CCommunityGameMove() : Msg(507)
{
    public int roundNo, move;

    public override void Fields(Codec c)
    {
        c.F(ref roundNo); c.F(ref move);
    }
}

