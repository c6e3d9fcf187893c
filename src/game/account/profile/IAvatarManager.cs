using Orb.Common.AvatarSquare;

namespace Orb.Bingo.Avatar;

/// <summary>Shows players' pictures.</summary>
public interface IAvatarManager
{
    /// <param name="avatarVersion">Below 0 when the caller doesn't know it.</param>
    void ApplyAvatar(IAvatarImage image, string name, int avatarVersion);
}
