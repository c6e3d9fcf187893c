using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Membership;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.AvatarFrame;

/// <summary>Beside the look that shows a player's picture: frame and mark of membership around it.</summary>
public class AvatarFrameView : Component
{
    IPlayerFace Face => Node.Get<IPlayerFace>()!;

    static IAvatarFrameManager Frames => Service<IAvatarFrameManager>();

    /// <summary>A frame has been asked for since the last <see cref="Clear"/>.</summary>
    public bool IsFramed { get; private set; }

    /// <summary>The frame that was asked for last: others that come late don't count.</summary>
    internal int Wanted { get; set; }

    public void Clear()
    {
        (Face.Frame, Face.Rank) = (null, Rank.Plain);
        (IsFramed, Wanted) = (false, 0);
    }

    /// <summary>As the player looks in this room. Samples are shown without any.</summary>
    public void SetFrame(BasicPlayer player)
    {
        var items = Container.Root?.TryResolve<IPlayerListActiveItemsManager>();
        var frame = items?.GetUserActiveItemByTypeId(player.Id, items.CommonAvatarFrameTypeId);
        SetFrame(player, frame > 0 ? frame.Value : items == null ? 0 : Frames.DefaultActiveFrame?.Id ?? 0);
    }

    public void SetFrame(BasicPlayer player, long frameId)
    {
        var membership = Container.Root?.TryResolve<IPlayerListMembershipManager>()?.GetUserMembership(player.Id) ?? Flags.None;
        SetFrame(membership != Flags.None ? membership : player.Membership, frameId);
    }

    public void SetFrame(Flags membership, long frameId)
    {
        // Most often it is the same player as before: nothing is to flicker.
        SetMembershipFrame(membership);
        if (frameId > 0) SetAvatarFrame(frameId);
        else (Face.Frame, Wanted) = (null, 0);
    }

    public void SetMembershipFrame(Flags membership) => Face.Rank = membership.ToRank();

    public void SetAvatarFrame(long frameId)
    {
        IsFramed = true;
        Frames.SetAvatarFrame(frameId, this);
    }

    public void SetAvatarFrame(FrameSkin? frame) => Face.Frame = frame;
}

public static class RankExtensions
{
    /// <summary>How a player's membership shows on his picture.</summary>
    public static Rank ToRank(this Flags membership) =>
        membership.HasFlag(Flags.Employee) ? Rank.Employee
        : membership.HasFlag(Flags.Admin) ? Rank.Admin
        : membership.HasFlag(Flags.SVip) ? Rank.Super
        : membership.HasFlag(Flags.Vip) ? Rank.Vip : Rank.Plain;
}
