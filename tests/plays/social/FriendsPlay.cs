using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Room;
using Orb.Game.Kit;

namespace Orb.Game.Tests.Plays;

/// <summary>Making friends, meeting them, and losing them again.</summary>
public class FriendsPlay
{
    static void WaitForNotices(Play play) => play.Until(() => !play.Sees("ToastCommon"), "the notices to go");

    static IFriendsManager Friends => Service<IFriendsManager>();

    [Fact]
    public async Task A_player_finds_friends_joins_one_and_removes_him()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        Friends.ShowFriendListDialog();
        play.See("Your friends will be here");
        play.Wait(1);
        Save(play, "friends-none");

        play.Click("Add friends");
        play.Click("Find a player");
        play.Type("Captain_");
        play.Click("Add friend");
        play.See("is your friend now!");
        Save(play, "friends-added");
        play.See("Your friend");
        Save(play, "friends-add");

        play.Server.Command("friend Zoe_S ask Lena");
        play.Click("Accept");
        play.Server.Command("friend Hugo_M ask Lena");
        play.Until(() => play.All("Requests").Any(tab => tab.Find("Badge")?.Get<BadgeLook>()?.Text == "1"), "the request on its tab");
        play.Click("Requests");
        WaitForNotices(play); // they have the same buttons and names, and go by themselves
        Save(play, "friends-requests");
        play.Click("Decline");
        play.Until(() => Friends.FriendList.size() == 2, "the end of the requests");

        play.Server.Command("friend Captain_Bo go Regatta");
        play.Server.Command("friend Zoe_S go");
        play.Until(() => !Service<IFriendsOnlineManager>().IsOnline(Friends.GetFriend("Zoe_S")!.Id), "Zoe's way home");
        play.Click("Friends");
        play.Click("Captain_Bo");
        play.See("Regatta");
        play.Wait(1);
        Save(play, "friends-menu");
        play.Server.Command("friend Captain_Bo go Sandcastle");
        play.See("Sandcastle");
        play.Click("Join");
        play.Until(() => Service<IBingoRoomManager>().GetCurrentRoom().Name == "Sandcastle", "the friend's room");
        play.SeeSeat();
        play.SeeNoMore("Better together!");

        play.Server.Command("friend Captain_Bo win");
        play.Click("Well done!");
        play.Server.Command("friend Captain_Bo collect 3");
        play.See("has completed “Beach Day”");
        play.Wait(.5);
        Save(play, "friends-collection");
        play.Click("Well done!");
        WaitForNotices(play);
        Friends.ShowFriendListDialog();
        play.See("Find a friend"); // his name is also in the chat
        play.Click("Captain_Bo");
        play.Click("Remove");
        play.See("Remove Captain_Bo from your friends?");
        play.Click("Continue");
        play.Until(() => Friends.FriendList.size() == 1, "the end of the friendship");
        play.Until(() => play.All("FriendsItem").Count() == 1, "his tile to go");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Friends_are_met_all_over_the_game()
    {
        await using var play = await Play.Start();
        play.Enter("Lena");
        Friends.AddFriend("Captain_Bo");
        play.Until(() => Friends.IsFriend("Captain_Bo"), "his yes");
        play.Server.Command("friend Captain_Bo go Sandcastle");
        play.See("is your friend now!");
        play.SeeNoMore("is your friend now!");
        play.Wait(1);
        Save(play, "friend-lobby");
        play.Click("All rooms");
        play.Wait(1);
        Save(play, "friend-rooms");
        play.Click("Close");
        play.Click("menu");
        play.Wait(1);
        Save(play, "friend-menu");
        play.Press(Key.Escape);

        WaitForNotices(play);
        Friends.ShowFriendListDialog();
        play.Click("Captain_Bo");
        play.Click("Join");
        play.See("Say something nice");
        Friends.ShowFriendListDialog();
        play.See("Find a friend");
        play.Click("Captain_Bo");
        play.Wait(1);
        Save(play, "friend-here");
        play.Click("Profile");
        play.See("Statistics");
        play.Wait(1);
        Save(play, "friend-profile");
        play.Click("Close");
        play.SeeNoMore("Statistics");
        play.Click("Captain_Bo");
        play.Click("Message");
        play.SeeNoMore("Find a friend");
        play.Wait(1);
        Save(play, "friend-talk");
        play.Click("Say something nice");
        play.Type("/remove captain_bo");
        play.Press(Key.Enter);
        play.Until(() => Friends.FriendList.size() == 0, "the end of the friendship");
        Assert.Empty(play.Failures);
    }
}
