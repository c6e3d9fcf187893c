using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.GameItemsShop;

namespace Orb.Common.Client.content.dialogs.energy.inventory.data;

/// <summary>An item of the catalogue, and what keeps the player from it.</summary>
public interface IGameItemExt
{
    GameItem Data { get; }
    GameItemType Type { get; }
    bool NeedVipOrSVip { get; }
    bool NeedVip { get; }
    bool NeedSVip { get; }
    bool NeedToBuy { get; }

    /// <summary>It costs nothing, but the player must fetch it.</summary>
    bool NeedToClaim { get; }
    bool LockedByLevel { get; }
    bool LockedByCollection { get; }
    bool IsEventRelated { get; }
    bool IsBooster { get; }
}

public class GameItemExt(GameItem data, ICurrentUserMembershipManager membershipManager, ICurrentUserExperienceManager experienceManager)
    : IGameItemExt
{
    const int Vip = 1, SVip = 2, Event = 4 | 128 | 256, Booster = 512;

    public GameItem Data => data;
    public GameItemType Type { get; } = GameItemTypes.Of(data.typeId);

    bool Requires(int flags) => (data.accountRequirement & flags) != 0;
    static GameCollections Collections => Env.GetCollections();
    bool Unlocked => Collections.getItemUnlockTime(data.id) >= 1;
    bool Free => Collections.IsItemActive(data.id) || Unlocked;

    public bool NeedVip => Requires(Vip);
    public bool NeedSVip => Requires(SVip);
    public bool NeedVipOrSVip => NeedVip && (membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) == 0
        || NeedSVip && !membershipManager.CurrentUserMembership.HasFlag(Flags.SVip);
    public bool LockedByLevel => !Free && experienceManager.GetLevelExperienceData().Level < data.reqLvl;
    public bool LockedByCollection => !Free && Collections.getItemCollectionId(data.id) != -1;
    public bool NeedToBuy => !LockedByLevel && !LockedByCollection && !Unlocked && data.price > 0;
    public bool NeedToClaim => !LockedByLevel && !LockedByCollection && !Unlocked && data.price == 0;
    public bool IsEventRelated => Requires(Event);
    public bool IsBooster => Requires(Booster);
}
