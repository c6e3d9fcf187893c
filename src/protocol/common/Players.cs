namespace com.orbalt.common.nio.cmd;

public class SPlayerList() : Msg(Protocol.S_PLAYER_LIST, 6)
{
    public List<Entry>? players;

    public override void Fields(Codec c)
    {
        c.List(ref players);
        if (!c.Since(3)) return;
        c.Supplement(ref players, 3);
        if (!c.Since(4)) return;
        c.Supplement(ref players, 4);
        if (!c.Since(5)) return;
        c.Supplement(ref players, 5);
        if (!c.Since(6)) return;
        c.Supplement(ref players, 6);
    }

    public class Entry : IRecord
    {
        public int uid, status, game, avatarVersion, energy, gems, tokens, avatarFrame;
        public string? name, icon, personalStatusMsg, showcase, clanName;
        public long rating, balance, exp, clanId, stamps, booklets;
        public bool vip, admin, employee, svip, guest;
        public sbyte levelProgressionSegment, clanAvatarId;
        public long[]? activeGameItems;

        string? IRecord.LogOrder => "uid status name rating balance vip admin employee svip icon guest game exp "
            + "personalStatusMsg showcase avatarVersion energy gems tokens stamps booklets";

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref uid); c.F(ref status); c.F(ref name); c.F(ref rating); c.F(ref balance); c.F(ref vip); c.F(ref admin);
                c.F(ref employee); c.F(ref svip); c.F(ref icon); c.F(ref guest); c.F(ref game); c.F(ref exp);
                c.F(ref personalStatusMsg); c.F(ref showcase); c.F(ref avatarVersion); c.F(ref energy); c.F(ref gems); c.F(ref tokens);
            }
            if (c.In(3)) c.F(ref levelProgressionSegment);
            if (c.In(4)) c.F(ref avatarFrame);
            if (c.In(5))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
            if (c.In(6))
            {
                c.F(ref stamps); c.F(ref booklets); c.F(ref activeGameItems);
            }
        }
    }
}

public class SAddPlayer() : Msg(Protocol.S_ADD_PLAYER, 6)
{
    public SPlayerList.Entry? info;

    public override void Fields(Codec c)
    {
        c.Record(ref info);
        if (!c.Since(3)) return;
        c.Supplement(info, 3);
        if (!c.Since(4)) return;
        c.Supplement(info, 4);
        if (!c.Since(5)) return;
        c.Supplement(info, 5);
        if (!c.Since(6)) return;
        c.Supplement(info, 6);
    }
}

public class SUpdatePlayers() : Msg(Protocol.S_UPDATE_PLAYERS, 2)
{
    public List<User>? users;

    public override void Fields(Codec c)
    {
        c.List(ref users, int16: true);
        if (!c.Since(2)) return;
        c.Supplement(ref users, 2, int16: true);
    }

    public class User : IRecord
    {
        public int uid, status, energyNextRecoveryInSec;
        public long rating, balance, experience, energy, gems, tokens, stamps, booklets;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref uid); c.F(ref status); c.F(ref rating); c.F(ref balance); c.F(ref experience);
            }
            if (c.In(2))
            {
                c.F(ref energy); c.F(ref energyNextRecoveryInSec); c.F(ref gems); c.F(ref tokens); c.F(ref stamps); c.F(ref booklets);
            }
        }
    }
}

public class SUpdatePlayerRating() : Msg(Protocol.S_UPDATE_PLAYER_RATING, 3)
{
    public int uid, energy, gems, tokens, energyBonusNum, energyNextRecoveryInSec;
    public long rating, balance, experience, stamps, booklets;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref rating); c.F(ref balance); c.F(ref experience); c.F(ref energy); c.F(ref gems); c.F(ref tokens);
        c.F(ref energyBonusNum); c.F(ref energyNextRecoveryInSec);
        if (!c.Since(3)) return;
        c.F(ref stamps); c.F(ref booklets);
    }
}

public class SUpdatePlayerStatus() : Msg(Protocol.S_UPDATE_PLAYER_STATUS, 1)
{
    public int uid, status, personalStatus;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref status);
        if (!c.Since(1)) return;
        c.F(ref personalStatus);
    }
}

public class SUpdatePlayerStatusMsg() : Msg(Protocol.S_UPDATE_PLAYER_STATUS_MSG)
{
    public int uid;
    public string? statusMsg;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref statusMsg);
    }
}

public class SUpdatePlayerVIPStatus() : Msg(Protocol.S_UPDATE_PLAYER_VIP_STATUS)
{
    public int uid;
    public bool vip, svip;
    public string? icon;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref vip); c.F(ref svip); c.F(ref icon);
    }
}

public class SUpdatePlayerGame() : Msg(Protocol.S_UPDATE_PLAYER_GAME)
{
    public int uid, gameId;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref gameId);
    }
}

public class SUpdatePlayerShowcase() : Msg(Protocol.S_UPDATE_PLAYER_SHOWCASE)
{
    public int uid;
    public string? showcase;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref showcase);
    }
}

public class SUpdatePlayerShowcaseAcc() : Msg(Protocol.S_UPDATE_PLAYER_SHOWCASE_ACC)
{
    public List<Entry>? entries;

    public override void Fields(Codec c) => c.List(ref entries);

    public class Entry : IRecord
    {
        public int uid;
        public string? showcase;

        public void Fields(Codec c)
        {
            c.F(ref uid); c.Ascii(ref showcase);
        }
    }
}

public class SUpdatePlayerAvatar() : Msg(Protocol.S_UPDATE_PLAYER_AVATAR)
{
    public int uid, avatarVersion;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref avatarVersion);
    }
}

public class SUpdatePlayerAvatarFrame() : Msg(Protocol.S_UPDATE_PLAYER_AVATAR_FRAME)
{
    public int uid, avatarFrame;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref avatarFrame);
    }
}

public class SUpdatePlayerClan() : Msg(Protocol.S_UPDATE_PLAYER_CLAN)
{
    public int uid;
    public long clanId;
    public string? clanName;
    public sbyte clanAvatarId;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
    }
}

public class SUpdatePlayerActiveGameItems() : Msg(Protocol.S_UPDATE_PLAYER_ACTIVE_GAME_ITEMS)
{
    public long uid;
    public long[]? activeGameItems;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref activeGameItems);
    }
}

public class SStatistics() : Msg(Protocol.S_STATISTICS)
{
    public int uid;
    public bool newVersion;
    public string? showcase;
    public Dictionary<int, string?>? stats;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref newVersion); c.F(ref showcase); c.Map(ref stats, Item.Int32, Item.String);
    }
}

public class SLpsData() : Msg(Protocol.S_LPS_DATA, 1)
{
    public Dictionary<sbyte, Segment>? segments;

    public override void Fields(Codec c) => c.Map(ref segments, Item.Int8, Item.Record<Segment>());
}

public class SChangeUserName() : Msg(Protocol.S_CHANGE_USER_NAME)
{
    public int userId;
    public string? nameNew;

    public override void Fields(Codec c)
    {
        c.F(ref userId); c.F(ref nameNew);
    }
}

public class SIsPlayerOnline() : Msg(Protocol.S_IS_PLAYER_ONLINE)
{
    public string? name;
    public bool online, exist;

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref online); c.F(ref exist);
    }
}

public class SGrats() : Msg(Protocol.S_GRATS)
{
    public int sender, recipient;

    public override void Fields(Codec c)
    {
        c.F(ref sender); c.F(ref recipient);
    }
}

public class CGesture() : Msg(Protocol.C_GESTURE)
{
    public int gestureId, targetId;

    public override void Fields(Codec c)
    {
        c.F(ref gestureId); c.F(ref targetId);
    }
}

public class SGesture() : ResultMsg(Protocol.S_GESTURE)
{
    public long playerId, gestureId, targetId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref playerId); c.F(ref gestureId); c.F(ref targetId);
    }
}
