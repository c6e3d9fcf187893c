namespace Orb.Common.Chat;

/// <summary>Where players of one language call for the staff, and where it talks about them.</summary>
public class ChannelAdmin(TextPane textPane, string lang, string ircChannel, string ircHelpChannel)
    : StaffChannel(ChatType.ADMIN, textPane, lang, ircChannel)
{
    /// <summary>The calls come in here; players can write to it, and only the staff hears them.</summary>
    public string IrcHelpChannel => ircHelpChannel;
    public override string Icon => "lifebuoy";
}

/// <summary>The chat of a room in which the player himself needn't be.</summary>
public class ChannelRoom(TextPane textPane, string lang, string ircChannel, string title, ChannelAddress address)
    : StaffChannel(ChatType.LOBBY_EXT, textPane, lang, ircChannel)
{
    public string Title => title;
    public ChannelAddress Address => address;
    public override string Icon => "ball";
}

/// <summary>Where a followed room is.</summary>
public sealed record ChannelAddress(int ServerId, int Port, string RoomName);

public abstract class StaffChannel : Channel
{
    readonly string lang;

    protected StaffChannel(ChatType type, TextPane textPane, string lang, string ircChannel) : base(type, textPane)
        => (this.lang, IrcChannel) = (lang, ircChannel);

    public override string Language => lang;
}
