using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.Friends;
using Orb.Bingo.Friends.Online;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Savings;
using Orb.Bingo.Settings.Web;
using Orb.Common.Chat;
using Orb.Common.Client.content;
using Orb.Common.Client.content.header.buddies;
using Orb.Bingo.Client.content.header;
using Orb.Common.Client.content.header.profilemenu.wallet;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Server;

namespace Orb.Game.Tests.Plays;

/// <summary>The menus of the presentation for large screens, by pointer.</summary>
public class WideMenusPlay
{
    [Fact]
    public async Task The_player_s_menu_parts_his_coins_and_tells_his_last_games()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        WideRoundPlay.Join(play, "Sandcastle");
        WideRoundPlay.BeginWithTwoCards(play);
        play.Click("PlayerInfo");
        var (coins, savings) = (Service<ICurrentUserCoinsManager>(), Service<ISavingsManager>());
        var all = coins.GetCoins();
        var field = play.See("Savings").Find("Amount")!;
        play.Click(field);
        play.Press(Key.A, KeyModifiers.Control);
        play.Type("1,000");
        play.Press(Key.Enter);
        play.Until(() => savings.SavingBalance == 10_000_000, "the savings");
        Assert.Equal(all - 10_000_000, coins.GetCoins());
        play.Click("StatusMenu");
        play.Click("busy");
        play.Until(() => Service<ICurrentUserStatusManager>().GetCurrentUserPersonalStatus() == Protocol.STATUS_BUSY, "the status");
        play.Click("PlayerInfo");
        play.Server.Command("hold off");
        play.Until(() => !Service<IGameManager>().Playing, "the end of the round");
        play.Click("PlayerInfo");
        play.Until(() => play.See("Games").All<PlayedGameView>().Any(g => g.Node.All<Label>().Any(l => l.Text.Contains("Sandcastle"))),
            "the round among his last games");
        Save(play, "profile");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Whoever_signs_in_next_sees_nothing_of_the_player_before()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        play.Click("PlayerInfo");
        play.Click("StatusMessage");
        play.Type("One ball away");
        play.Press(Key.Enter);
        play.Click("StatusMenu");
        play.Click("busy");
        play.Until(() => Service<ICurrentUserStatusManager>().GetCurrentUserPersonalStatus() == Protocol.STATUS_BUSY, "the status");
        play.Click("friends");
        play.Click("AddFriend");
        play.Type("Captain_Bo");
        play.Click("OK");
        play.Until(() => Service<IFriendsManager>().IsFriend("Captain_Bo"), "a friend");
        play.Server.Command("friend Captain_Bo go Regatta");
        play.Until(() => Service<IFriendsOnlineManager>().FriendsOnlineCount == 1, "him to play");
        play.Click("PlayerInfo");
        play.Click("Sign out");
        play.See("Keep your place");
        play.Wait(1);
        play.Click("Close");
        play.Click("Yes");
        play.ChooseName("Bert");
        play.Until(() => Service<ICurrentUserManager>().Name == "Bert", "Bert to be in");
        play.Click("PlayerInfo");
        var menu = play.See("menu_profile");
        Assert.Equal(("Bert", "", "Online"),
            (menu.FindDeep("Name")!.Get<Label>()!.Text, menu.FindDeep("StatusMessage")!.Get<InputField>()!.Text,
                menu.FindDeep("Status")!.GetInChildren<Label>()!.Text));
        Assert.Equal("", play.See("friends").GetInChildren<Orb.Game.Kit.BadgeLook>(true)!.Text);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Friends_are_a_press_away()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        play.Click("friends");
        play.See("No friends yet");
        play.Click("AddFriend");
        play.Type("Captain_Bo");
        play.Click("OK");
        play.Until(() => Service<IFriendsManager>().IsFriend("Captain_Bo"), "a friend");
        foreach (var bot in new[] { "Zoe_S", "Hugo_M" }) play.Server.Command($"friend {bot} ask Marlene");
        play.Server.Command("friend Captain_Bo go Regatta");
        play.Until(() => Service<IFriendsManager>().FriendList.getReceivedRequests().Count == 2, "their questions");
        play.Click("friends");
        play.Wait(1);
        var asks = play.See("menu_friends").All<ItemRequestView>();
        Assert.Equal(2, asks.Count);
        play.Click(asks[0].Node.Find("Accept")!);
        play.Until(() => Service<IFriendsManager>().FriendList.getReceivedRequests().Count == 1, "the answer");
        Save(play, "friends");

        // One press leads to where a friend plays, if there is room, and there the others are still waiting.
        var rooms = Service<IRoomsManager<IBingoRoom>>();
        var captain = play.See("menu_friends").All<BingoItemFriendView>().Single(f => f.Node.All<Label>().Any(l => l.Text == "Captain_Bo"));
        SendTo("Full House");
        Assert.False(captain.Node.Find("Join")!.Active);
        var hut = SendTo("Beach Hut");
        play.Click(captain.Node.Find("Join")!);
        play.Click("OK");
        play.Until(() => rooms.CurrentPort == hut && Service<ContentPane>().IsScreenGameVisible, "his room");
        play.SeeSeat();
        play.Click("friends");
        play.Click("EditFriends");
        play.Click("Remove");
        play.Click("OK");
        play.Until(() => Service<IFriendsManager>().FriendList.size() == 2, "the end of a friendship");
        Assert.Empty(play.Failures);

        int SendTo(string room)
        {
            var port = rooms.DataValues.First(r => r.Name == room).Port;
            play.Server.Command($"friend Captain_Bo go {port}");
            play.Until(() => captain.Node.All<Label>().Any(l => l.Text == room), "the news of him");
            return port;
        }
    }

    [Fact]
    public async Task Settings_count_at_once_and_are_found_again()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        Open("chatButton");
        play.Click("LB_POPUP_FONT_SIZE_BIGGER");
        play.Click("LB_POPUP_COLORS_YOUR_TEXT");
        play.See("Red");
        play.Press(Key.Escape); // one page back
        play.Click("LB_POPUP_COLORS_YOUR_TEXT");
        play.Click("Red");
        play.Click("privacyButton");
        play.Click("LB_SETTINGS_MESSAGES_ONLY_BUDDIES");
        play.Click("soundButton");
        play.Click(play.See("Effects").Parent!.Find("Low")!);
        play.Wait(1);
        play.Restart();
        play.SeeLobby();
        Open("soundButton");
        var chat = Service<ChatUserConfig>();
        Assert.Equal((1, Protocol.CHAT_STATUS_ONLY_BUDDYLIST, 0f), (chat.ChatFontSize.Value, chat.PrivateMessagesSettings,
            Service<SoundUserConfig>().SoundEffectsVolume.Value));
        Assert.Equal(0xFF0000, Service<IChatColorManager>().MySentenceForeground.getRGB() & 0xFFFFFF);
        Assert.Empty(play.Failures);

        void Open(string page)
        {
            Service<ISettingsManagerWeb>().ShowSettings();
            play.Click(page);
        }
    }

    [Fact]
    public async Task The_evening_begins_at_home()
    {
        await using var play = await Play.Start(desktop: true, adjust: o => o with
        {
            Adjust = content => content.Parameters["START_WITH_WELCOME_SCREEN"] = content.Parameters["ENABLE_WEBGL_FEEDBACK"] = "true",
        });
        play.Enter("Marlene");
        play.See("Logo");
        play.Click("Tell us");
        Assert.StartsWith("mailto:support-", play.Opened.Single());
        play.Wait(2);
        Save(play, "home");
        play.Click("friends");
        play.See("menu_friends");
        Save(play, "home-friends");
        play.Click("friends");
        play.Click("Play");
        play.SeeLobby();

        // Gifts are for those with an account. The bar counts each of them once.
        await play.Server.Run(g =>
        {
            g.Accounts.Register(g.Accounts.Find("Marlene")!, null, "marlene@pier.example", Accounts.HashPassword("secret"));
            return true;
        });
        play.Restart();
        play.SeeCountdown(minutes: 5);
        foreach (var coins in new[] { "5,300", "5,600" })
        {
            play.Server.Command("gift-in Marlene 1");
            play.Click("Collect");
            play.Click("Claim!");
            play.See(coins);
            play.Wait(1.5);
            Assert.True(play.Sees(coins));
        }
        Assert.Empty(play.Failures);
    }
}
