using Orb.Common.Client.data.list;

namespace Orb.Common.CurrentUser;

/// <summary>One player as the game servers report him.</summary>
public class BasicPlayer(int id = -1, string name = "") : ChangingItem
{
    string name = name;
    int gameId = -1, avatarVersion, buddyAttributes = -1;

    public int Id { get; set; } = id;
    public override long getId() => Id;

    public string Name { get => name; set => Set(ref name, value); }

    /// <summary>The table where the player sits; -1 is none.</summary>
    public int GameId { get => gameId; set => Set(ref gameId, value); }

    /// <summary>Only rises.</summary>
    public int AvatarVersion { get => avatarVersion; set { if (value > avatarVersion) Set(ref avatarVersion, value); } }

    /// <summary>How the friendship stands.</summary>
    public int BuddyAttributes { get => buddyAttributes; set => Set(ref buddyAttributes, value); }
}
