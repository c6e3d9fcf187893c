using Orb.Bingo.Achievements;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Achievements;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Friends.Statistics;
using Orb.Bingo.Ignore;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Status;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Core.Signals;
using Orb.Framework.Invites;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Social;

public sealed class FriendsTests : IDisposable
{
    const int Friend = 1, New = 65536;

    readonly FakeWeb web = FakeWeb.New();
    readonly UserStage stage;
    readonly IFriendsManager friends;
    readonly IFriendsOnlineManager online;
    readonly List<string> heard = [];

    public FriendsTests()
    {
        stage = new(c =>
        {
            web.Serve(c);
            c.BindInstance(new FriendsConfig());
            c.BindInstance(Fake.Of<ICurrentUserManager>(("Id", _ => UserStage.Me)));
            c.BindInert<IPlayerListStatusManager>();
            c.BindInert<IPlayerListManager>();
            c.BindInert<IIgnoreManager>();
            c.BindInert<IWindowManager>();
            c.BindInert<ILocalizationManager>();
            c.Bind<PlayerFactory>();
            c.Bind<SearchFriendsProxy>();
            c.Bind<SocialNetworkSynchFriendsProxy>();
            c.Bind<FriendsManager>();
            c.Bind<FriendsOnlineManager>();
            c.Bind<FriendsStatisticsManager>();
            c.Bind<FriendsAchievementsManager>();
            c.Bind<InviteManager>();
        }, typeof(FriendsManager).Namespace!, typeof(FriendsOnlineManager).Namespace!, typeof(FriendsStatisticsManager).Namespace!,
            typeof(Orb.Bingo.CurrentUser.Statistics.SStatisticsSync).Namespace!, typeof(SAchievementUnlockedSync).Namespace!);
        (friends, online) = (stage.Get<IFriendsManager>(), stage.Get<IFriendsOnlineManager>());
        friends.FriendAdded += id => heard.Add("added " + id);
        friends.FriendRemoved += id => heard.Add("removed " + id);
        friends.IncomingFriendInvite += p => heard.Add("asks " + p.Name);
        friends.OutgoingFriendInviteSent += p => heard.Add("asked " + p.Name);
        friends.FriendAcceptedInvite += p => heard.Add("accepted " + p.Name);
        online.FriendsOnlineCountChanged += count => heard.Add("online " + count);
        online.FriendOnlineStatusChanged += (id, place) => heard.Add($"{id} {(place.Online ? "came" : "went")}");
    }

    public void Dispose() => stage.Dispose();

    string Heard()
    {
        var all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    void Say(int id, string name, int attributes) => stage.Server.Say(new SAddBuddy { uid = id, name = name, attributes = attributes });
    void Say(int id, long since, int port = 1) => stage.Server.Say(new SUpdateBuddy { buddyId = id, onlineSince = since, port = port });

    void List(params (int Id, string Name, int Attributes, long Since)[] all) => stage.Server.Say(new SBuddyList
    {
        addList = [.. all.Select(f => new SBuddyList.Add { uid = f.Id, name = f.Name, attributes = f.Attributes })],
        updateList = [.. all.Select(f => new SBuddyList.Update { buddyId = f.Id, name = f.Name, onlineSince = f.Since })],
        ignoreList = [],
    });

    [Theory]
    [InlineData(1, "added 8", "friend")]
    [InlineData(2, "added 8, asks Ben", "incoming")]
    [InlineData(8, "added 8, asks Ben", "incoming")]
    [InlineData(131074, "added 8, asked Ben", "outgoing")]
    [InlineData(65537, "added 8, accepted Ben", "friend")]
    [InlineData(65538, "added 8, asks Ben, accepted Ben", "incoming")]
    [InlineData(196610, "added 8, asked Ben, accepted Ben", "outgoing")]
    [InlineData(4, "added 8", "")]
    public void The_attributes_say_how_somebody_stands_to_the_player(int attributes, string told, string state)
    {
        Say(8, "Ben", attributes);
        Assert.Equal(told, Heard());
        Assert.Equal(state, friends.IsFriend("ben") ? "friend" : friends.IsIncomingFriendInvite(8) ? "incoming"
            : friends.IsOutgoingFriendInvite(8) ? "outgoing" : "");
    }

    [Fact]
    public void Who_left_the_list_during_a_lost_connection_leaves_it_here_too()
    {
        List((8, "Ben", Friend, 5), (9, "Cleo", Friend, 5), (10, "Dan", Friend, -1));
        Assert.Equal("added 8, added 9, added 10, online 1, online 2, online 2", Heard());
        List((8, "Ben", Friend, 5));
        Assert.Equal("online 1, removed 9, online 1, removed 10, added 8, online 1", Heard());

        // The list was emptied for a new connection: nobody has told who went.
        friends.ClearFriendList(true);
        List((10, "Dan", Friend, 5));
        Assert.Equal((1, false), (online.FriendsOnlineCount, online.IsOnline(8)));
    }

    [Fact]
    public void Friends_come_and_go()
    {
        Say(8, 5);
        Assert.Equal("", Heard());
        Say(8, "Ben", Friend);
        Heard();
        Say(8, 5);
        Say(8, 6, port: 2);
        Assert.Equal("online 1, 8 came, online 1", Heard());
        Assert.Equal([8], online.GetFriendsInRoom(2));
        Say(8, -1, port: 2);
        Assert.Equal("online 0, 8 went", Heard());
        Assert.Empty(online.GetFriendsInRoom(2));
        stage.Server.Say(new Msg.Int(Protocol.S_REMOVE_BUDDY, 8));
        stage.Server.Say(new Msg.Int(Protocol.S_REMOVE_BUDDY, 8));
        Assert.Equal("online 0, removed 8, removed 8", Heard());
    }

    [Fact]
    public void Wishes_name_the_player_by_id_or_by_name()
    {
        friends.AddFriend("Ben the Bold ");
        friends.AddFriend(8);
        friends.AcceptDeclineFriendRequest(9, true);
        Assert.False(friends.RemoveFriend(8));
        Assert.Equal([("BentheBold", 0), (null, 8)], stage.Server.Told.OfType<CAddBuddy>().Select(m => (m.buddyName, m.buddyUserId)));
        var answer = stage.Server.Told.OfType<CAckAddBuddy>().Single();
        Assert.Equal((UserStage.Me, 9, true), (answer.uid, answer.bid, answer.accept));
    }

    [Fact]
    public void A_search_tells_what_it_found_or_that_it_failed()
    {
        friends.SuggestedFriends += found => heard.Add(string.Join(' ', found.Select(f => f.name + f.id)));
        friends.SearchFailed += () => heard.Add("failed");
        web.Answer = """{"users":[{"name":"Marco","id":5},{"name":"Marit","id":6},{"name":"Marco","id":5}]}""";
        friends.SearchFriends("Mar");
        web.Answer = "{}";
        friends.SearchFriends("Mar");
        web.Answer = null;
        friends.SearchFriends("Mar");
        Assert.Equal("Marco5 Marit6, failed, failed", Heard());
        Assert.Equal("https://api/users/", web.Requests[0].Uri);
    }

    [Fact]
    public void Achievements_and_numbers_are_kept_of_friends_alone()
    {
        var (achievements, statistics) = (stage.Get<IFriendsAchievementsManager>(), stage.Get<IFriendsStatisticsManager>());
        achievements.AchievementProgressUpdated += (id, p) => heard.Add($"{id}: {p.AchievementId} at {p.UnlockTime}");
        achievements.ShowCaseChanged += (text, id) => heard.Add($"{id} shows {text}");
        Say(8, "Ben", Friend);
        Heard();
        foreach (var id in (int[])[8, 9])
        {
            stage.Server.Say(new SAchievUnlocked { uid = id, aid = [5, 9, 11], index = [100, 100] });
            stage.Server.Say(new SStatistics { uid = id, newVersion = true, showcase = "12, 7,,x", stats = new() { [1] = "one" } });
            stage.Server.Say(new SStatistics { uid = id, newVersion = false, showcase = "1", stats = [] });
        }
        Assert.Equal("8: 5 at 100, 8: 9 at 100, 8 shows 12, 7,,x", Heard());
        Assert.Equal([12, 7, -1, -1], achievements.GetShowCase(8));
        Assert.Equal([-1, -1, -1, -1, -1, -1], achievements.GetShowCase(9));
        Assert.Equal("one", statistics.GetFriendStatisticValue(8, 1));
        Assert.Null(statistics.GetFriendStatistics(9));
        Assert.Equal(9, stage.Server.Told.OfType<Msg.Int>().Single(m => m.MessageId == Protocol.C_BUDDY_STATISTICS).Value);
    }

    sealed class Letters(ISignalSender signals, List<string> sent) : AbstractInviteAdapter(signals)
    {
        public override void Invite(InviteDTO invite, string creatorType) => sent.Add($"{invite.UserName}: {invite.InviteMessage}");
    }

    [Fact]
    public void Invitations_go_through_whatever_has_announced_itself_and_networks_bring_friends()
    {
        var (invites, signals) = (stage.Get<InviteManager>(), stage.Get<ISignalSender>());
        new Letters(signals, heard).Initialize();
        invites.Invite(typeof(Letters).FullName!, new() { UserName = "Ben", InviteMessage = "Come!" });
        invites.Clear();
        invites.Invite(typeof(Letters).FullName!, new() { UserName = "Cleo" });
        Assert.Equal("Ben: Come!", Heard());

        web.Answer = """{"success":true}""";
        signals.Send(new SocialNetworkSynchFriendsRequest { NetworkAccessToken = "secret" });
        Assert.Equal(("Post", "https://api/users/7/network/facebook/syncfriends"), (web.Requests[^1].Method, web.Requests[^1].Uri));
    }
}
