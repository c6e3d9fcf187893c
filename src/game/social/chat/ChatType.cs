namespace Orb.Common.Chat;

/// <summary>The kinds of places to talk. Compared as objects.</summary>
public sealed class ChatType(string? icon, ChatType.Types type)
{
    public enum Types
    {
        LOBBY = 0, GAME = 1, GAMEINFO = 2, LANG = 3, VIP = 4, ADMIN = 5, TOURNAMENT = 6, LOBBY_EXT = 7, PRIVAT = 8, TUTORIAL = 9, CLAN = 10,
        LIVEBINGO = 11
    }

    public static readonly ChatType
        LOBBY = new("icon_chat_playerlist.png", Types.LOBBY), GAME = new("icon_playgames_smallextra.png", Types.GAME),
        GAMEINFO = new("icon_chat_small_gameinfo.png", Types.GAMEINFO),
        LANG = new("icon_chat_small_language.png", Types.LANG), VIP = new("icon_chat_small_vip.png", Types.VIP),
        ADMIN = new("icon_chat_small_admin", Types.ADMIN),
        TOURNAMENT = new("icon_chat_small_td.png", Types.TOURNAMENT), LOBBY_EXT = new(null, Types.LOBBY_EXT),
        PRIVAT = new(null, Types.PRIVAT), TUTORIAL = new(null, Types.TUTORIAL),
        CLAN = new(null, Types.CLAN), LIVEBINGO = new(null, Types.LIVEBINGO);

    public readonly string? icon = icon;
    public readonly Types type = type;

    public string Type => type.ToString();


    /// <summary>Joined on the chat server.</summary>
    public bool isIRCChannel => type is not (Types.PRIVAT or Types.GAMEINFO);

    public override string ToString() => Type + "#channel_type#";
}

/// <summary>A player who was sent away from a channel, until it is known whether he exists.</summary>
public sealed record KickedMsg(string Channel, string Nick, string Reason);
