using Orb.Bingo.Membership.Comparer;
using Orb.Bingo.PlayerList.Clan;
using Orb.Common.CurrentUser;
using R3;

namespace Orb.Bingo.PlayerList;

/// <summary>A row of the player list.</summary>
public class PlayerListItemModel(BasicPlayer player)
{
    public BasicPlayer Player { get; } = player;

    /// <summary>The player and his row.</summary>
    public event Action<BasicPlayer, Node>? OnItemClick;

    public ReactiveProperty<long> ClanId { get; } = new(0);
    public ReactiveProperty<string?> ClanName { get; } = new(null);
    public ReactiveProperty<sbyte> ClanAvatarId { get; } = new(0);
    public ReactiveProperty<long> CoinsCount { get; } = new(0);
    public ReactiveProperty<long> AvatarFrameId { get; } = new(0);
    public ReactiveProperty<Flags> Membership { get; } = new(Flags.None);

    public void UpdateClanData(PlayerListClan clan)
        => (ClanId.Value, ClanName.Value, ClanAvatarId.Value) = (clan.ClanId, clan.ClanName, clan.ClanAvatarId);
    public void UpdateMembershipData(Flags membership) => Membership.Value = membership;
    public void UpdateCoinData(long coins) => CoinsCount.Value = coins;
    public void UpdateAvatarFrame(long frameId) => AvatarFrameId.Value = frameId;

    public void OnButtonAction(Node row) => OnItemClick?.Invoke(Player, row);
}

/// <summary>Members and rich players first.</summary>
public class PlayerListItemComparer : IComparer<PlayerListItemModel>
{
    readonly MembershipComparer _membershipComparer = new();

    public int Compare(PlayerListItemModel? x, PlayerListItemModel? y) => _membershipComparer.Compare(x?.Player, y?.Player);
}
