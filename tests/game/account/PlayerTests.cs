using Orb.Bingo.Friends;
using Orb.Common.Client.data.list;
using Orb.Common.CurrentUser;
using Item = Orb.Common.Client.data.list.Item;

namespace Orb.Game.Tests.Account;

public class PlayerTests
{
    sealed class Listener(Action heard) : ItemListener
    {
        public void itemChanged(Item? item) => heard();
    }

    [Fact]
    public void What_is_new_about_a_friend_is_told_once()
    {
        var told = 0;
        var friend = new BasicPlayer(1, "Ben");
        friend.addListener(new Listener(() => told++));
        var news = new SUpdateBuddySync { Name = "Benno", Room = "Pier", SpecIcon = "supervip", Admin = true, AvatarVersion = 3 };
        friend.BuddySet(news);
        Assert.Equal((1, "Benno", true, true, true, 3),
            (told, friend.Name, friend.IsVip, friend.IsSVip, friend.IsAdmin, friend.AvatarVersion));

        friend.BuddySet(news);
        friend.AvatarVersion = 2;
        Assert.Equal((1, 3), (told, friend.AvatarVersion));

        news.SpecIcon = "vip";
        friend.BuddySet(news);
        Assert.Equal((2, true, false), (told, friend.IsVip, friend.IsSVip));
    }
}
