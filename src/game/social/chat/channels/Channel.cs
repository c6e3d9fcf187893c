using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.Util.support;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>One conversation: what it is called on the chat server, and the pane that shows its lines.</summary>
public abstract class Channel
{
    bool _virgin = true;

    protected Channel(ChatType type, TextPane textPane)
    {
        (Type, TextPane) = (type, textPane);
        textPane.Name = "TextPane_" + GetType().Name;
    }

    public event Action? OnActivated, OnDeActivated;

    /// <summary>Somebody has said something that the player may want to know about.</summary>
    public event Action<Channel>? MessageReceived;

    public ChatType Type { get; }

    /// <summary>Its name on the chat server; for a private talk the other player's.</summary>
    public string IrcChannel { get; set; } = "";
    public TextPane TextPane { get; }

    /// <summary>The time has been told before the lines that waited here.</summary>
    public bool ShowsTimeStamp;

    /// <summary>The player has changed his language, and with it the room's.</summary>
    public bool NeedToShowLangWarning { get; set; }

    public virtual string? Icon => Type.icon;

    /// <summary>Its tab, or -1.</summary>
    public virtual int Index => -1;
    public virtual string? Language => Rooms.GetCurrentRoom()?.Lang;

    /// <summary>Nothing has been said yet.</summary>
    public bool IsVirgin => _virgin;
    public virtual bool Visible => TextPane.Visible;

    public void SetActive(bool active)
    {
        if (active) OnActivated?.Invoke();
        else OnDeActivated?.Invoke();
    }

    // ---- lines

    public virtual void Clear() => TextPane.Clear();

    public virtual void AddMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName)
    {
        _virgin = false;
        TextPane.Append(fromMe, playerName, nameColor, boldName, message, boldMessage, iconName);
    }

    public virtual void AddActionMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName)
    {
        _virgin = false;
        TextPane.AppendActionMessage(fromMe, playerName, nameColor, boldName, message, boldMessage, iconName);
    }

    public virtual void AddAdminMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, int adminGroupNum, string? iconName)
    {
        _virgin = false;
        TextPane.AppendAdminMessage(fromMe, playerName, nameColor, boldName, message, boldMessage, adminGroupNum, iconName);
    }

    public void AddPrivateMsg(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, string? iconName)
    {
        _virgin = false;
        TextPane.AppendPrivateMessage(fromMe, playerName, nameColor, boldName, message, boldMessage, Color.white, iconName);
    }

    public virtual void AddInfoMsg(string message, Color? textColor)
    {
        _virgin = false;
        TextPane.AppendInfo(message, textColor);
    }

    public virtual void AddAnnouncement(ChatAnnouncementType type, string text, bool addFirst)
        => TextPane.AddAnnouncement(type, text, addFirst);

    /// <summary>A line was stored for it.</summary>
    public virtual void ReceivedMessage(IChatMessage? message)
    {
        if (message is ChatMessage or AdminWantedMessage
            || message is AnnouncementChatMessage a && a.Type != ChatAnnouncementType.WELCOME) MessageReceived?.Invoke(this);
    }

    // ---- welcome

    /// <summary>What greets players where nothing else does.</summary>
    public static string WelcomeMessage => Text("LB_CHAT_WELCOME_OVERRIDE") is { Length: > 0 } text ? text : Text("LB_CHAT_WELCOME");

    public static string GetWelcomeLangMessage(string? language, string prefix, string defaultKey)
    {
        var own = prefix + language?.ToUpperInvariant();
        var text = !string.IsNullOrEmpty(language) && Env.Exists(own) ? Env.GetString(own) :
            Env.Exists(defaultKey) ? Env.GetString(defaultKey) : WelcomeMessage;
        return text.Replace("<game>", Text("LB_GAME_NAME"));
    }
}
