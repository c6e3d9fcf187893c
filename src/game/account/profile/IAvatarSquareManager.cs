using Orb.Common.CurrentUser;

namespace Orb.Common.AvatarSquare;

/// <summary>An image that shows a player's picture.</summary>
public interface IAvatarImage
{
    string? PlayerName { get; set; }
}

/// <summary>Keeps the small pictures of players.</summary>
public interface IAvatarSquareManager
{
    /// <summary>Fetches the picture of the record's version, if the player has one here.</summary>
    void ReplaceAvatar(BasicPlayer player);
}
