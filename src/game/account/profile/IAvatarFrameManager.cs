using Orb.Common.CurrentUser;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.AvatarFrame;

/// <summary>What surrounds a player's picture.</summary>
public interface IAvatarFrame { int Id { get; } }

/// <summary>Shows frame and mark of membership around a picture.</summary>
public interface IAvatarFrameView
{
    /// <summary>Shows what surrounds a player's picture.</summary>
    void SetFrame(BasicPlayer player) { }
}

public interface IAvatarFrameManager
{
    IAvatarFrame DefaultActiveFrame { get; }
    void SetAvatarFrame(long frameId, IAvatarFrameView view);
    void SetMembership(Flags membership, IAvatarFrameView view, bool enlarged);
}
