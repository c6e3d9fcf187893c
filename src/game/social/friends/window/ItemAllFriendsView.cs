using Orb.Common.Client.list.view;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using orbalt.client.list.view;

namespace Orb.Bingo.Friends;

/// <summary>The last row of a short list of friends: it opens the window with all of them.</summary>
public class ItemAllFriendsView : CachedScrollItemView
{
    public const string Template = "social/gameheader/menu_friends/btn_allfriends";

    Button _allFriendsBtn = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("btn_allfriends") { SizeDelta = new(300, 50) };
        node.Add<LayoutItem>().MinHeight = 50;
        var row = node.Add<ItemAllFriendsView>();
        row._allFriendsBtn = Kit.Button(node, "", ButtonHue.DarkBlue, icon: "friends", size: 17);
        row._allFriendsBtn.Caption().Localize("LB_ALL_FRIENDS");
        return node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        _allFriendsBtn.Clicked = Orb.Common.Client.Features.Service<IFriendsManager>().ShowFriendListDialog;
    }
}
