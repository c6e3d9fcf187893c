using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.CurrentUser;
using Orb.Framework.Clearable;

namespace Orb.Bingo.AvatarFrame;

/// <summary>What surrounds a player's picture: an item that he owns and uses.</summary>
public interface IAvatarFrame
{
    int Id { get; }

    /// <summary>In the player's language.</summary>
    string Name { get; }

    /// <summary>The signed-in player owns it.</summary>
    bool IsAvailable { get; }
    IGameItemExt? AvatarFrameGameItem { get; }
}

public interface IAvatarFrameManager : IClearable, IDisposable
{
    /// <summary>The signed-in player's frame; the one for everybody until he has chosen.</summary>
    IAvatarFrame? ActiveAvatarFrame { get; }
    IAvatarFrame? DefaultActiveFrame { get; }
    IReadOnlyList<IAvatarFrame> AvatarFrames { get; }
    IAvatarFrame? GetAvatarFrame(long id);

    /// <summary>Frame and mark of membership of somebody who is in the room or a friend.</summary>
    void ApplyFrame(string playerName, AvatarFrameView view);
    void ApplyFrame(BasicPlayer? player, AvatarFrameView view);

    void SetMembership(Flags membership, AvatarFrameView? view, bool enlarged);
    void SetAvatarFrame(long frameId, AvatarFrameView? view);

    /// <summary>Asks the server to use another frame from now on.</summary>
    void SetActiveAvatarFrame(int frameId);
}
