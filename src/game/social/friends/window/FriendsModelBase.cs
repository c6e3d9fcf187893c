using Orb.Bingo.Avatar;
using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Common.AvatarSquare;
using Orb.Common.Clan;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;
using Orb.Game.Kit;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.Friends;

/// <summary>Somebody in a list of the window.</summary>
public class FriendsModelBase(BasicPlayer player)
{
    public BasicPlayer Player => player;
}

/// <summary>What the tabs know of the players, and the order in which they show them.</summary>
public class FriendsInformation(
    IFriendsManager friends,
    IFriendsOnlineManager online,
    IFriendsMembershipManager memberships,
    IFriendsActiveItemsManager items,
    IFriendsClanManager clans,
    ClansConfig clansConfig)
{
    public IFriendsManager Friends => friends;
    public IFriendsOnlineManager Online => online;

    /// <summary>Who is there first, then staff and members, then by name.</summary>
    public IEnumerable<BasicPlayer> InOrder(IEnumerable<BasicPlayer> players) =>
        players.OrderByDescending(p => online.IsOnline(p.Id)).ThenByDescending(p => Rank(memberships.GetFriendMembership(p.Id)))
            .ThenBy(p => p.Name, StringComparer.CurrentCultureIgnoreCase);

    static int Rank(Flags m) => (m.HasFlag(Flags.Employee) ? 8 : 0) + (m.HasFlag(Flags.Admin) ? 4 : 0) + (m.HasFlag(Flags.SVip) ? 2 : 0)
        + (m.HasFlag(Flags.Vip) ? 1 : 0);

    public void Show<TModel, TView>(PlayerItemView<TModel, TView> row, BasicPlayer player) where TView : PlayerItemView<TModel, TView>
    {
        row.SetPlayerInfo(player.Name);
        row.Avatar.PlayerName = player.Name;
        player.ApplyAvatar(row.Avatar);
        // Who has no frame of his own mustn't keep that of the row's last player.
        row.AvatarFrame.SetFrame(memberships.GetFriendMembership(player.Id),
            items.GetFriendActiveItemByTypeId(player.Id, items.CommonAvatarFrameTypeId));
        row.SetClanInfo(clansConfig.EnableOtherPlayerClanIcon, clans.GetFriendClan(player.Id));
    }
}

/// <summary>A row with a player's picture, name and clan at its left.</summary>
public abstract class PlayerItemView<TModel, TView> : ListItemView<TModel, TView> where TView : PlayerItemView<TModel, TView>
{
    AvatarLook face = null!;
    Label _name = null!, clanName = null!;
    Still _clanIcon = null!;
    float middle, right;

    public AvatarImageSquare Avatar { get; private set; } = null!;
    public AvatarFrameView AvatarFrame { get; private set; } = null!;

    /// <param name="free">Units at the right end that the texts leave free.</param>
    protected void BuildPlayer(Node on, float height, float size, float free)
    {
        (middle, right) = (height / 2, free);
        face = Kit.Avatar(on, "", shadow: false).Centred(12 + size / 2, middle + 2, size);
        (Avatar, AvatarFrame) = (face.Node.Add<AvatarImageSquare>(), face.Node.Add<AvatarFrameView>());
        _name = Kit.Text(on, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Name");
        clanName = Kit.Text(on, "", Fonts.Label, Hue.InkSoft.Darker(.12f), Align.Left, "Clan").Inside(size + 59, middle + 4, free, middle - 28);
        _clanIcon = Kit.Crest(on, 0, "Badge").Centred(size + 43, middle + 16, 25);
    }

    /// <summary>Paler for somebody who isn't there.</summary>
    protected void SetPresent(bool present)
    {
        face.Alpha = present ? 1 : .5f;
        _name.Ink = present ? Hue.Ink : Hue.InkSoft;
    }

    public void SetPlayerInfo(string name) => _name.Text = name;

    public void SetClanInfo(bool enable, FriendsClan clan)
    {
        var shown = enable && clan.ClanId > 0;
        _clanIcon.Node.Active = clanName.Node.Active = shown;
        clanName.Text = clan.ClanName ?? "";
        if (shown)
            _clanIcon.Show((c, r) => Orb.Game.Kit.Recipes.Crest.Draw(c, r.MidX, r.MidY, r.Width, clan.ClanAvatarId), 6,
                ("crest", (int)clan.ClanAvatarId));
        _name.Inside(face.Node.Width + 32, shown ? middle - 28 : middle - 16, right, shown ? middle : middle - 16);
    }
}

/// <summary>Rows of players. What is new of those in sight, they show at once.</summary>
public abstract class PlayersListController<TModel, TView> : ListController<TModel, TView>
    where TModel : class where TView : Component, IListItemView<TModel, TView>
{
    readonly HashSet<TView> shown = [];

    protected FriendsInformation Information { get; private set; } = null!;

    /// <summary>Once, before the first rows.</summary>
    public void SetManagers(FriendsInformation information, string template)
    {
        Information = information;
        Init(new PoolWrapper<TView, TModel>(new ComponentExpandablePool<TView>(() => Templates.Build(template)!.Get<TView>()!)));
    }

    /// <summary>Shows these, and anew those that stay.</summary>
    public void Refill(List<TModel> models)
    {
        Fill(models, update: true);
        foreach (var view in shown) Show(view);
    }

    protected abstract void Show(TView row);

    protected override void OnItemBecomeVisible(TView row)
    {
        shown.Add(row);
        Show(row);
    }

    protected override void OnItemBecomeInvisible(TView row) => shown.Remove(row);
}
