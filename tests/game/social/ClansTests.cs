/*
 * Plays server messages and web answers to the clan managers and checks the clan they then hold
 * and the events they raise. The constructor builds a UserStage with faked user services and the
 * real clan and mission parts, and writes each event into heard. Tests usually send a whole clan
 * with Info, then single pieces of news, and read the results through People and Heard. Heard
 * empties the list, so each reading covers only what happened since the last one.
 */
using com.orbalt.common.nio.cmd.data;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Shop;
using Orb.Common.Clan;
using Orb.Common.Clan.Online;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.GlobalEvent;
using Orb.Common.Missions;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Account;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;
using ClanRecord = com.orbalt.common.nio.cmd.data.Clan;

namespace Orb.Game.Tests.Social;

/// <summary>What the player's client makes of news about clans.</summary>
public sealed class ClansTests : IDisposable
{
    /// <summary>
    /// Me is 7, as the expected lists show, and the clan's id is 7 too. The two numbers are
    /// unrelated.
    /// </summary>
    const int Me = UserStage.Me, Ben = 8, Cleo = 9, Dan = 10;
    /// <summary>
    /// The leader has the lowest number and an applicant the highest.
    /// </summary>
    const sbyte Leader = 0, Member = 8, Applicant = 9;

    readonly FakeWeb web = FakeWeb.New();
    readonly UserStage stage;
    readonly IClansManager clans;
    readonly IClansOnlineManager online;
    readonly List<string> heard = [];

    public ClansTests()
    {
        stage = new(c =>
        {
            web.Serve(c);
            // The pattern asks for a boxed long equal to Me; a boxed int with the same value would
            // not match.
            c.BindInstance(Fake.Of<ICurrentUserManager>(("Id", _ => Me), ("IsCurrentPlayer", a => a[0] is long and Me),
                ("Me", _ => new BasicPlayer(Me, "Anna"))));
            // Gives back the key in place of a text, so a test can expect the key itself.
            c.BindInstance(Fake.Of<ILocalizationManager>(("GetTextValue", a => a[0])));
            c.BindInstance(new ClansConfig { EnableClans = true, EnableClansClient = true });
            c.BindInstance(new GlobalEventConfig());
            c.BindInert<IShopManagerBase>();
            c.BindInert<ICurrentUserExperienceManager>();
            c.BindInert<ICurrentUserMembershipManager>();
            c.BindInert<IWindowManager>();
            c.BindInert<IPlayerListManager>();
            c.BindInstance(new Orb.Framework.Core.AssetDownloading.DownloadTextures.LoaderTextureSystem(null!));
            c.Bind<MissionsManager>();
            c.Bind<ClansProxy>();
            c.Bind<ClansManager>();
            c.Bind<ClansOnlineManager>();
        }, typeof(ClansManager).Namespace!, typeof(ClansOnlineManager).Namespace!, typeof(MissionsManager).Namespace!);
        (clans, online) = (stage.Get<IClansManager>(), stage.Get<IClansOnlineManager>());
        // The listeners are attached once the stage is built, so nothing raised during its start
        // is recorded.
        clans.OnMyClanUpdated += (clan, state) => heard.Add($"{state}");
        clans.MemberLeaveClan += (_, name) => heard.Add($"{name} left");
        clans.OnJoinClan += name => heard.Add($"{name} joined");
        clans.OnClanIngameReset += () => heard.Add("no clan");
        clans.OnMilestoneReached += (milestone, _) => heard.Add($"milestone {milestone}");
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Called as a bare statement, it throws away the events of the preparation.
    /// </summary>
    string Heard()
    {
        var all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    /// <summary>
    /// A clansman's id is 700 plus the user's id, so Cleo is 709. Messages name people by one id or
    /// the other, and the gap would expose a mix-up.
    /// </summary>
    static ClanRecord Owls(params (int Id, sbyte Rank)[] people) => new()
    {
        id = 7, gameId = 20, name = "Owls", description = "Hoo", avatarId = 3, locationId = 1, type = ClanRecord.Type.closed,
        clansmen = [.. people.Select(p => new Clansman { id = 700 + p.Id, userId = p.Id, name = $"P{p.Id}", rank = p.Rank })],
    };

    void Info(params (int Id, sbyte Rank)[] people) => stage.Server.Say(new SClanInfo { clan = Owls(people) });
    /// <summary>
    /// By default the news comes from server 20, which is the clan's gameId, and shows the player
    /// online. It carries no rank and an avatar of -1, so a test can see that such gaps don't
    /// overwrite what is known.
    /// </summary>
    void News(int id, long clan, int server = 20, long since = 5)
        => stage.Server.Say(new SUpdateBuddy
        {
            buddyId = id, name = $"P{id}", clanId = clan, serverID = server, onlineSince = since, clanAvatarId = -1,
        });

    /// <summary>
    /// Lists members as user id and rank in the clan's own order; without a clan it is empty.
    /// </summary>
    string People => string.Join(' ', clans.MyClan?.MemberList.Select(m => $"{m.UserId}:{m.Rank}") ?? []);

    [Fact]
    public void The_whole_clan_replaces_what_was_known()
    {
        Info((Ben, Leader), (Me, Member), (Cleo, Member), (Dan, Applicant));
        Assert.Equal(("Members", 1, Ben), (Heard(), clans.MyClan!.ApplicantsAmount, clans.MyClan.ClanLeader!.UserId));
        Info((Ben, Leader), (Me, Member));
        Assert.Equal("8:0 7:8", People);
        // An info message without a clan means that the player has none. The "Members" expected
        // below still comes from the second Info, since Heard was last read before it.
        stage.Server.Say(new SClanInfo());
        Assert.Null(clans.MyClan);
        Assert.Equal("Members, no clan", Heard());
    }

    /// <summary>
    /// Clan -1 takes the player out, while 0 changes nothing. Server -1 is no sign of another game,
    /// but 3 differs from the clan's 20 and removes him. Dan, not known before, is added with rank
    /// -1, as news gives no rank.
    /// </summary>
    [Theory]
    [InlineData(Cleo, 7, 20, "8:0 7:8 9:8")] // what isn't given stays
    [InlineData(Dan, 7, 20, "8:0 7:8 9:8 10:-1")]
    [InlineData(Cleo, -1, 20, "8:0 7:8")]
    [InlineData(Cleo, -1, -1, "8:0 7:8")]
    [InlineData(Cleo, 0, 20, "8:0 7:8 9:8")]
    [InlineData(Cleo, 7, -1, "8:0 7:8 9:8")]
    [InlineData(Cleo, 7, 3, "8:0 7:8")] // plays another game
    public void News_of_one_player_moves_him_alone(int id, long clan, int server, string people)
    {
        Info((Ben, Leader), (Me, Member), (Cleo, Member));
        News(id, clan, server);
        // The news carried avatar -1, yet the clan keeps its 3, along with its name and
        // description.
        Assert.Equal((people, "Owls", "Hoo", 3), (People, clans.MyClan!.Name, clans.MyClan.Description, (int)clans.MyClan.AvatarId));
    }

    [Fact]
    public void Only_those_who_belonged_to_the_clan_are_said_to_leave_it()
    {
        Info((Ben, Leader), (Me, Member), (Cleo, Member), (Dan, Applicant));
        // These two make Cleo and Dan known as online, so that leaving can be seen to end it for
        // both.
        News(Cleo, 7);
        News(Dan, 0);
        Assert.True(online.IsOnline(Cleo) && online.IsOnline(Dan));
        Heard();
        foreach (var id in new[] { Dan, Cleo }) stage.Server.Say(new SClanLeave { uid = id, clanId = 7, clansmanId = 700 + id });
        // Dan was only an applicant, so his going isn't announced as a member's leaving.
        Assert.Equal("P9 left", Heard());
        Assert.False(online.IsOnline(Cleo) || online.IsOnline(Dan));

        // He gets clansman id 711, not 710, so the rank message below finds him only if the id
        // given here was stored. An application raises no "joined"; that comes with the rise to
        // Member.
        stage.Server.Say(new SClanJoin { uid = Dan, clanId = 7, clansmanId = 711, clansmanUserId = Dan, name = "P10", rank = Applicant });
        Assert.Equal("Members", Heard());
        stage.Server.Say(new SClanSetRank { clanId = 7, clansmanId = 711, rank = Member });
        Assert.Equal("Members, P10 joined", Heard());
        // Refused: he came too late to take his application back.
        stage.Server.Say(new SClanLeave { uid = Me, clanId = 7, clansmanId = 707, statusCode = 1 });
        Assert.NotNull(clans.MyClan);
    }

    [Fact]
    public void Each_race_counts_its_milestones_anew_and_ends_with_the_clan()
    {
        Info((Ben, Leader), (Me, Member));
        Heard();
        // The first table of a race only sets the starting point: one milestone is already
        // reached, and none is announced. Going from 1 to 2 then gives "milestone 2".
        Race(1, reached: 1);
        Race(1, reached: 2);
        // A new log id starts another race, so its first milestone is announced although the
        // earlier race had reached two.
        Race(2, reached: 0);
        Race(2, reached: 1);
        Assert.Equal("milestone 2, milestone 1", Heard());
        // A mission of another type is added so that the kick can be seen to end the clan's race
        // and leave the rest standing.
        stage.Server.Say(new SMissions
        {
            groups = [new() { id = 6, type = (int)MissionGroup.Type.road }], missions = [new() { id = 60, groupId = 6 }],
            missionData = [new() { missionId = 60, mainMissionLogId = 60 }],
        });
        stage.Server.Say(new SClanKick { uid = Ben, clanId = 7, clansmanId = 707, clansmanUserId = Me });
        Assert.Null(clans.CurrentMission);
        Assert.NotNull(stage.Get<IMissionsManager>().GetGlobalEventController());
    }

    /// <summary>
    /// Mission 50 is the race, 51 and 52 its milestones. The first ones up to reached get status 3
    /// and the rest 1: with reached 1, mission 51 has 3, while 50 and 52 have 1.
    /// </summary>
    void Race(long log, int reached) => stage.Server.Say(new SMissions
    {
        groups = [new() { id = 5, type = (int)MissionGroup.Type.clan }],
        missions =
        [
            new() { id = 50, groupId = 5, submissions = [51, 52] }, new() { id = 51, parentMissionId = 50 },
            new() { id = 52, parentMissionId = 50 },
        ],
        missionData =
        [
            .. Enumerable.Range(50, 3).Select(id => new SMissions.MissionData
            {
                missionId = id, mainMissionLogId = log, targetType = 1, targetId = 7,
                status = (sbyte)(id > 50 && id - 50 <= reached ? 3 : 1),
            })
        ],
    });

    [Fact]
    public void Texts_and_lists_come_from_the_web()
    {
        List<ClanApiDto> found = [];
        clans.OnClansListUpdated += list => found = list;
        Info((Ben, Leader), (Me, Member));
        // The web calls Owls open with one clansman and lists it second. The player's own clan
        // must come first, with the two members and the closed type already known from the server.
        web.Answer = """{"clubs":[{"clanId":9,"name":"Cats","clansmen":12,"type":"closed"},{"clanId":7,"name":"Owls","clansmen":1,"type":"open"}]}""";
        clans.RequestClanList("");
        Assert.Equal(["7 Owls 2 closed", "9 Cats 12 closed"], found.Select(c => $"{c.Id} {c.Name} {c.ClansmenAmount} {c.Privacy}"));

        List<string> answers = [];
        // A null error or hash is written as nothing, so a null and an empty string look alike
        // here.
        void Done(string? error, string? hash, int time) => answers.Add($"{error} {hash} {time}");
        web.Answer = """{"result":true,"signedHash":"abc","time":12,"error":""}""";
        clans.ValidateClanName("A/B", Done);
        web.Answer = """{"result":false,"signedHash":"","time":0,"error":"Too rude"}""";
        clans.ValidateClanDescription(-1, "?", Done);
        // A name made only of dots is turned down without a request, which is why the list below
        // has three addresses for four calls.
        clans.ValidateClanName("..", Done);
        Assert.Equal([" abc 12", "Too rude  0", "LB_CLANS_CREATE_ERROR_ONLY_DOTS  0"], answers);
        // Names are escaped before they go into the path; a bare "/" in "A/B" would split it into
        // two segments.
        Assert.Equal(["games/20/club", "teams/A%2FB/validate", "teams/-1/description/%3F/validate"],
            web.Requests.Select(r => r.Uri.Replace("https://api/", "")));
    }
}
