using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

/// <summary>Everybody in the player's room.</summary>
public class ChannelLobby : Channel
{
    public ChannelLobby(TextPane textPane, string ircChannel) : base(ChatType.LOBBY, textPane) => IrcChannel = ircChannel;

    public override string Icon => "icon_playgames_smallextra";
    public override int Index => ChatManagerBase.LOBBY_TAB_INDEX;
}

/// <summary>Those at one table.</summary>
public class ChannelGame : Channel
{
    public ChannelGame(TextPane textPane, string ircChannel, bool isPlayer) : base(ChatType.GAME, textPane)
        => (IrcChannel, IsPlayer) = (ircChannel, isPlayer);

    /// <summary>False for one who only watches.</summary>
    public bool IsPlayer { get; }
    public override int Index => ChatManagerBase.GAME_TAB_INDEX;
}

/// <summary>Everybody who speaks a language, in whatever room.</summary>
public class ChannelLang : Channel
{
    public ChannelLang(TextPane textPane, string lang) : base(ChatType.LANG, textPane) => SetLang(lang);

    public string Lang { get; private set; } = "";
    public override string Icon => "button_small_region_" + Lang.ToUpperInvariant();
    public override int Index => ChatManagerBase.LANG_TAB_INDEX;
    public override string Language => Lang;

    public void SetLang(string lang) => (Lang, IrcChannel) = (lang, Env.GetString("LANGUAGELOBBY_IRC_CHANNEL_PREFIX") + lang);
}

/// <summary>Members.</summary>
public class ChannelVIP : Channel
{
    readonly string _configured;
    string? _lang;

    public ChannelVIP(string? lang, string ircChannel, TextPane textPane) : base(ChatType.VIP, textPane)
    {
        _configured = ircChannel;
        SetLang(lang);
    }

    public override string Icon => "icon_vip_smallextra";
    public override int Index => ChatManagerBase.VIP_TAB_INDEX;
    public override string Language => string.IsNullOrEmpty(_lang) ? "en" : _lang;

    public void SetLang(string? lang)
    {
        _lang = lang;
        IrcChannel = Language == "en" ? _configured : $"{_configured}.{Language}";
    }
}

/// <summary>The audience of the live show. A small pane shows the same lines.</summary>
public class ChannelLive : Channel
{
    readonly TextPane _minitext;

    public ChannelLive(TextPane textPane, TextPane miniText, string ircChannel) : base(ChatType.LIVEBINGO, textPane)
        => (_minitext, IrcChannel) = (miniText, ircChannel);

    public override bool Visible => base.Visible || _minitext.Visible;

    public override void AddMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName)
    {
        base.AddMsg(fromMe, playerName, nameColor, boldName, message, boldMessage, iconName);
        _minitext.Append(fromMe, playerName, nameColor, boldName, message, boldMessage, iconName);
    }

    public override void AddAdminMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, int adminGroupNum, string? iconName)
    {
        base.AddAdminMsg(fromMe, playerName, nameColor, boldName, message, boldMessage, adminGroupNum, iconName);
        _minitext.AppendAdminMessage(fromMe, playerName, nameColor, boldName, message, boldMessage, adminGroupNum, iconName);
    }

    public override void AddAnnouncement(ChatAnnouncementType type, string text, bool addFirst)
    {
        base.AddAnnouncement(type, text, addFirst);
        _minitext.AddAnnouncement(type, text, addFirst);
    }

    public override void Clear()
    {
        base.Clear();
        _minitext.Clear();
    }
}

/// <summary>A talk with one player.</summary>
public class ChannelPrivate : Channel
{
    public ChannelPrivate(string name, TextPane textPane, bool isAdmin) : base(ChatType.PRIVAT, textPane)
        => (Name, IrcChannel, IsAdmin) = (name, name, isAdmin);

    public event Action<IPrivateChatMessage>? OnPrivateMessageReceived;

    public string Name { get; set; }

    /// <summary>The other one is of the staff.</summary>
    public bool IsAdmin { get; }

    public override void AddAnnouncement(ChatAnnouncementType type, string text, bool addFirst)
    {
        if (TextPane.Width > 0) base.AddAnnouncement(type, text, addFirst);
    }

    public override void ReceivedMessage(IChatMessage? message)
    {
        base.ReceivedMessage(message);
        if (message is IPrivateChatMessage talk) OnPrivateMessageReceived?.Invoke(talk);
    }
}

/// <summary>A pane for explanations; nobody else is in it.</summary>
public class ChannelTutorial : Channel
{
    public ChannelTutorial(TextPane textPane) : base(ChatType.TUTORIAL, textPane)
        => IrcChannel = ChatManagerBase.CheckChannelName("tutorial")!;
}
