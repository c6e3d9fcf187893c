using Orb.Bingo.Experience;
using Orb.Bingo.HTML;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.ActiveItems;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.PlayerList.Coins;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.PlayerList.Membership;
using Orb.Bingo.PlayerList.Statistics;
using Orb.Bingo.PlayerList.Status;
using Orb.Bingo.PlayerList.StatusMessage;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.Network.Handlers;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Players;

/// <summary>Who is in the room, and what is known of them.</summary>
public sealed class PlayerListTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly List<string> heard = [];

    public PlayerListTests()
    {
        var c = stage.Server.Container;
        c.Bind<PlayerFactory>();
        c.Bind<HTMLManager>();
        c.Install<Orb.Bingo.Experience.ExperienceInstaller>();
        c.BindInstance(new Orb.Bingo.Coins.CoinsConfig());
        c.BindInstance(new Orb.Bingo.CurrentUser.Experience.ExperienceUserConfig());
        string[] others = ["Orb.Common.CurrentUser", "Orb.Bingo.CurrentUser.Statistics"];
        var types = typeof(PlayerListInstaller).Assembly.GetTypes().Where(t
            => !t.IsAbstract && (t.Namespace?.StartsWith("Orb.Bingo.PlayerList") == true || others.Contains(t.Namespace))).ToArray();
        foreach (var type in types.Where(t => typeof(IMessageHandler).IsAssignableFrom(t))
            .OrderBy(t => !t.IsDefined(typeof(HandlesFirstAttribute), true))) ((IInitializable)c.Create(type)).Initialize();
        foreach (var type in types.Where(t => t.Name.StartsWith("PlayerList") && typeof(Installer).IsAssignableFrom(t)))
            c.Install((Installer)Activator.CreateInstance(type)!);
        // In the game they are all made at start.
        foreach (var type in types.Where(t => t.Name.StartsWith("PlayerList") && t.Name.EndsWith("Manager") && t.IsClass)) c.Resolve(type);
    }

    public void Dispose() => stage.Dispose();

    T Get<T>() => stage.Service<T>();
    void Say(Msg m) => stage.Server.Say(m);
    string[] Heard()
    {
        string[] all = [.. heard];
        heard.Clear();
        return all;
    }

    static SPlayerList.Entry Player(int uid, string name, long coins = 0)
        => new() { uid = uid, name = name, balance = coins, showcase = "1,2" };

    [Fact]
    public void Players_come_go_and_sit_down()
    {
        var list = Get<IPlayerListManager>();
        list.PlayerAdded += (p, showcase) => heard.Add($"+{p.Name} {showcase}");
        list.PlayerRemoved += id => heard.Add($"-{id}");
        list.PlayersCountChanged += n => heard.Add($"{n}");
        list.PlayerGameUpdated += (id, game) => heard.Add($"{id} at {game}");
        list.PlayerListUpdated += all => heard.Add(string.Join('&', all.Select(p => p.Name)));
        list.PlayerListCleared += () => heard.Add("empty");

        Say(new SPlayerList { players = [Player(1, "Anna"), Player(2, "Ben"), Player(1, "Other")] });
        Say(new SAddPlayer { info = Player(3, "Ben") });
        Assert.Equal(["1", "+Anna 1,2", "2", "+Ben 1,2", "3", "+Ben 1,2"], Heard());
        Assert.Equal((3, "Anna", null), (list.GetByName("Ben")!.Id, list.GetById(1)!.Name, list.GetById(9)));

        Say(new Msg.Int(Protocol.S_REMOVE_PLAYER, 2));
        Say(new Msg.Int(Protocol.S_REMOVE_PLAYER, 2));
        Say(new SUpdatePlayerGame { uid = 3, gameId = 5 });
        Say(new SUpdatePlayerGame { uid = 9, gameId = 5 });
        Say(new SUpdatePlayers { users = [] });
        Assert.Equal(["-2", "2", "3 at 5", "Anna&Ben"], Heard());
        Assert.Equal((3, 5), (list.GetByName("Ben")!.Id, list.GetById(3)!.GameId));

        list.Clear();
        Assert.Equal((0, null), (list.GetPlayersCount(), list.GetByName("Ben")));
        Assert.Equal(["empty"], Heard());
    }

    [Fact]
    public void Whoever_hears_of_a_player_knows_his_coins_and_rank()
    {
        long coins = 0;
        Get<IPlayerListManager>().PlayerAdded += (p, _) => coins = Get<IPlayerListCoinsManager>().GetPlayerCoins(p.Id);
        Say(new SAddPlayer { info = Player(1, "Anna", 500) });
        Assert.Equal(500, coins);
    }

    [Fact]
    public void Staff_members_and_rich_players_come_first()
    {
        string[] expected = ["employee", "admin", "svip", "aspirant", "vip", "rich", "poor", "guest"];
        SPlayerList.Entry[] players =
        [
            new() { name = "employee", employee = true, guest = true }, new() { name = "admin", admin = true },
            new() { name = "svip", svip = true },
            new() { name = "aspirant", svip = true, vip = true, icon = "asvip" }, new() { name = "vip", vip = true },
            new() { name = "rich", balance = 1000 },
            new() { name = "poor", balance = 500 }, new() { name = "guest", guest = true, balance = 9000 },
        ];
        for (var i = 0; i < players.Length; i++) players[i].uid = i + 1;
        Say(new SPlayerList { players = [.. players.Reverse()] });
        var rows = Get<IPlayerListManager>().GetPlayers().Select(p => new PlayerListItemModel(p)).Order(new PlayerListItemComparer());
        Assert.Equal(expected, rows.Select(r => r.Player.Name));
    }

    [Fact]
    public void News_of_a_player_are_told_when_they_are_news()
    {
        Get<IPlayerListCoinsManager>().PlayerCoinsAmountChanged += (id, coins) => heard.Add($"{id} has {coins}");
        Get<IPlayerListStatusManager>().UserStatusChanged += (id, status) => heard.Add($"{id} is {status}");
        Get<IPlayerListStatusMessageManager>().PlayerStatusMessageChanged += (id, text) => heard.Add($"{id} says {text}");
        Get<IPlayerListClanManager>().PlayerClanChanged += (id, clan) => heard.Add($"{id} in {clan.ClanName} {clan.ClanAvatarId}");
        Get<IPlayerListExperienceManager>().PlayerExperienceChanged += (id, level) => heard.Add($"{id} on level {level.Level}");
        SPlayerList.Entry anna = new()
        {
            uid = 1, name = "Anna", balance = 5, status = 3, personalStatusMsg = "1 &lt; 2", clanId = 4, clanName = "Gulls",
            clanAvatarId = 2, exp = 12
        };
        Say(new SPlayerList { players = [anna] });
        Assert.Equal(["1 has 5", "1 in Gulls 2", "1 is 3", "1 on level 2", "1 says 1 < 2"], Heard().Order(StringComparer.Ordinal));

        Say(new SPlayerList { players = [anna] });
        Say(new SUpdatePlayers { users = [new() { uid = 1, balance = 5, status = 3, experience = 12 }] });
        Say(new SUpdatePlayerStatusMsg { uid = 1, statusMsg = "" });
        Assert.Empty(Heard());

        Say(new SUpdatePlayerRating { uid = 1, balance = 6, experience = 42 });
        Say(new SUpdatePlayerStatus { uid = 1, status = 8 });
        Say(new SUpdatePlayerClan { uid = 1, clanId = 4, clanName = "Gulls", clanAvatarId = 3 });
        Say(new SUpdatePlayerRating { uid = 8, balance = 1, experience = 0 });
        Assert.Equal(["1 has 6", "1 in Gulls 3", "1 is 8", "1 on level 3", "8 has 1", "8 on level 1"],
            Heard().Order(StringComparer.Ordinal));
        Assert.Equal((0, "LB_DEFAULT_PERSONAL_MSG", new LevelExperienceData()),
            (Get<IPlayerListCoinsManager>().GetPlayerCoins(9), Get<IPlayerListStatusMessageManager>().GetPlayerStatusMessage(9),
                Get<IPlayerListExperienceManager>().GetLevelExperienceData(9)));
    }

    [Theory]
    [InlineData(true, false, true, true, Flags.Guest | Flags.Vip)]
    [InlineData(false, true, true, true, Flags.Normal | Flags.Vip | Flags.Admin)]
    [InlineData(false, true, false, false, Flags.Normal | Flags.Admin)]
    public void A_membership_leaves_guests_and_staff_what_they_are(bool guest, bool admin, bool vip, bool told, Flags expected)
    {
        Say(new SAddPlayer { info = new() { uid = 1, name = "Anna", guest = guest, admin = admin } });
        var members = Get<IPlayerListMembershipManager>();
        members.UserMembershipChanged += (_, flags) => heard.Add($"{flags}");
        Say(new SUpdatePlayerVIPStatus { uid = 1, vip = vip });
        Say(new SUpdatePlayerVIPStatus { uid = 1 });
        Assert.Equal(expected, members.GetUserMembership(1));
        Assert.Equal(told ? [$"{expected}"] : [], Heard());
    }

    [Fact]
    public void Statistics_are_asked_for_until_they_come()
    {
        var statistics = Get<IPlayerListStatisticsManager>();
        Say(new SAddPlayer { info = Player(1, "Anna") });
        SStatistics answer = new() { uid = 1, newVersion = true, stats = new() { [103] = "4" } };
        int Asked() => stage.Told.Count(id => id == Protocol.C_STATISTICS);

        Assert.Equal(("LB_READING", null, 2), (statistics.GetStatisticValue(1, 103), statistics.GetUserStatistics(1), Asked()));
        Say(new SStatistics { uid = 1, stats = new() { [103] = "old" } });
        Assert.Equal("LB_READING", statistics.GetStatisticValue(1, 103));
        Say(answer);
        Assert.Equal(("4", 1), (statistics.GetStatisticValue(1, 103), Asked()));

        Say(new Msg.Int(Protocol.S_REMOVE_PLAYER, 1));
        Assert.Null(statistics.GetUserStatistics(1));
        Say(answer);
        Say(new Msg.Bool(Protocol.S_LOADED, true));
        Assert.Null(statistics.GetUserStatistics(1));
    }

    [Fact]
    public void Players_use_one_item_of_each_type()
    {
        stage.Server.Container.Create<Orb.Bingo.GameItemsShop.CollectionInfoPackHandler>().Initialize();
        Env.GetCollections();
        Say(new SCollectionInfoPack
        {
            gameItemsAll = [new() { id = 11, typeId = 2 }, new() { id = 12, typeId = 2 }, new() { id = 21, typeId = 5 }],
            collectionsAll = []
        });
        var items = Get<IPlayerListActiveItemsManager>();
        items.PlayerActiveItemUpdatedEvent += (id, type, item) => heard.Add($"{id} {type} {item}");

        Say(new SAddPlayer { info = new() { uid = 1, name = "Anna", activeGameItems = [11, 12, 21, 99] } });
        Say(new SUpdatePlayerActiveGameItems { uid = 1, activeGameItems = [12] });
        Assert.Equal(["1 2 11", "1 2 12", "1 5 21"], Heard());
        Assert.Equal((12, 21, -1),
            (items.GetUserActiveItemByTypeId(1, 2), items.GetUserActiveItemByTypeId(1, 5), items.GetUserActiveItemByTypeId(1, 8)));
        Say(new Msg.Int(Protocol.S_REMOVE_PLAYER, 1));
        Assert.Null(items.GetUserActiveItems(1));
    }
}
