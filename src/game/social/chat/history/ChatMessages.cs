using Orb.Common.Chat.History;
using Orb.Common.Util.support;

namespace Orb.Common.Chat.History
{
    /// <summary>A stored line. It knows how it is shown.</summary>
    public interface IChatMessage
    {
        string SenderName { get; }
        string Message { get; }
        bool IsAdmin { get; }
        void SendMessage(Channel? channel, IChatManager chatManager);
    }

    public interface IActionChatMessage : IChatMessage
    {
        string AppendToName { get; }
        Color NameColor { get; }
        Color MessageColor { get; }
    }

    public interface IAdminChatMessage : IChatMessage
    {
        Color Color { get; }
        bool IsAnnounce { get; }
    }

    public interface IAnnouncementChatMessage : IChatMessage
    {
        ChatAnnouncementType Type { get; }
    }

    public interface IChatInfoMessage : IChatMessage
    {
        Color? Color { get; }
        string? PlayerName { get; }
    }

    public interface IChatNoticeMessage : IChatMessage;

    public interface IKickInfoChatMessage : IChatMessage;

    public interface IPrivateChatMessage : IChatMessage
    {
        string ToName { get; }

        /// <summary>Nobody has written it himself.</summary>
        bool IsSystem { get; }
    }

    /// <summary>What a player has said in a channel.</summary>
    public sealed record ChatMessage(string SenderName, string Message, bool IsAdmin, bool IsHistory) : IChatMessage
    {
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddChatMessage(channel, this);
        public override string ToString() => $"ChatMessage '{Message}'";
    }

    /// <summary>A line of the staff, or its announcement.</summary>
    public sealed record AdminChatMessage(string SenderName, string Message, Color Color, bool IsAnnounce) : IAdminChatMessage
    {
        public bool IsAdmin => true;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddAdminMessage(channel, this);
        public override string ToString() => $"AdminChatMessage '{Message}'";
    }

    public sealed record AnnouncementChatMessage(ChatAnnouncementType Type, string Message) : IAnnouncementChatMessage
    {
        public string SenderName => "";
        public bool IsAdmin => false;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddAnnouncement(channel, this);
        public override string ToString() => $"AnnouncementChatMessage '{Message}'";
    }

    /// <summary>A line of the game itself.</summary>
    public sealed record ChatInfoMessage(string Message, Color? Color, string? PlayerName) : IChatInfoMessage
    {
        public string SenderName => "";
        public bool IsAdmin => false;
        public bool IsHistory => false;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddInfoMessage(this);
        public override string ToString() => $"ChatInfoMessage '{Message}'";
    }

    /// <summary>A player calls for the staff.</summary>
    public sealed record AdminWantedMessage(string Message, Color? Color) : IChatInfoMessage
    {
        public string SenderName => "";
        public string? PlayerName => null;
        public bool IsAdmin => false;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddInfoMessage(this);
        public override string ToString() => $"AdminWantedMessage '{Message}'";
    }

    public sealed record ChatNoticeMessage(string SenderName, string Message) : IChatNoticeMessage
    {
        public bool IsAdmin => false;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddChatNotice(this);
        public override string ToString() => $"ChatNoticeMessage '{Message}'";
    }

    /// <summary>Somebody was sent away; the text is why.</summary>
    public sealed record KickInfoChatMessage(string SenderName, string Message) : IKickInfoChatMessage
    {
        public bool IsAdmin => true;
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddKickInfoMessage(channel, this);
        public override string ToString() => $"KickInfoMessage '{Message}'";
    }

    public sealed record PrivateChatMessage(string SenderName, string ToName, string Message, bool IsAdmin, bool IsSystem)
        : IPrivateChatMessage
    {
        public void SendMessage(Channel? channel, IChatManager chatManager) => chatManager.AddPrivateChatMessage(this);
        public override string ToString() => $"PrivateChatMessage to {ToName} '{Message}'";
    }
}

/// <summary>What somebody does, told by himself.</summary>
public sealed record ActionChatMessage(string SenderName, string Message, string AppendToName, Color NameColor, Color MessageColor)
    : IActionChatMessage
{
    public bool IsAdmin => false;
    public void SendMessage(Orb.Common.Chat.Channel? channel, Orb.Common.Chat.IChatManager chatManager)
        => chatManager.AddActionChatMessage(channel, this);
    public override string ToString() => $"ActionMessage '{Message}'";
}
