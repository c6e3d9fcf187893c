/*
 * Checks that each clan answer from the server reaches subscribers as one message with its values
 * carried over. Answers pairs a server message with the expected text. The test binds the clan
 * handlers, subscribes to IMessageSync, sends the message through FakeServer and writes what
 * arrives as type name and fields, so that one comparison covers the whole message.
 */
using Orb.Framework.Network.Handlers;
using Orb.Common.Clan;
using Orb.Game.Tests.Net;
using ClanRecord = com.orbalt.common.nio.cmd.data.Clan;

namespace Orb.Game.Tests.Social;

public class ClanMessageTests
{
    static readonly ClanRecord owls = new() { name = "Owls" };

    /// <summary>
    /// The same status number means different things in different answers: 3 is NotEnoughMoney for
    /// a creation but NotAllowedTarget for an approval. A number without a name, such as -1, is
    /// printed as it is, and a message that sets no status reads as Success.
    /// </summary>
    public static TheoryData<Msg, string> Answers => new()
    {
        { new SClanInfo { clan = owls }, "SClanInfoSync Clan=Owls" },
        { new SClanCreate { statusCode = 3 }, "SClanCreateSync StatusCode=NotEnoughMoney Clan=" },
        { new SClanDisband { statusCode = 2, uid = 7, clanId = 8 }, "SClanDisbandSync StatusCode=TooManyClansmen Uid=7 ClanId=8" },
        {
            new SClanJoin { uid = 7, clanId = 8, clansmanId = 9, clansmanUserId = 10, name = "Ann", rank = 9, clan = owls },
            "SClanJoinSync StatusCode=Success ClansmanId=9 ClansmanUserId=10 Name=Ann Rank=9 Clan=Owls Uid=7 ClanId=8"
        },
        {
            new SClanJoinApproval { statusCode = 3, uid = 7, clanId = 8, clansmanId = 9, approved = true },
            "SClanJoinApprovalSync StatusCode=NotAllowedTarget ClansmanId=9 Approved=True Uid=7 ClanId=8"
        },
        {
            new SClanKick { statusCode = 1, uid = 7, clanId = 8, clansmanUserId = 10, clansmanId = 9 },
            "SClanKickSync StatusCode=AccessDenied ClansmanUserId=10 ClansmanId=9 Uid=7 ClanId=8"
        },
        {
            new SClanLeave { statusCode = -1, uid = 7, clanId = 8, clansmanId = 9 },
            "SClanLeaveSync StatusCode=-1 ClansmanId=9 Uid=7 ClanId=8"
        },
        {
            new SClanRename { statusCode = 4, uid = 7, clanId = 8, name = "Owls", gsid = 1, transactionId = 2 },
            "SClanRenameSync StatusCode=ErrorConcurrentModification Name=Owls Gsid=1 TransactionId=2 Uid=7 ClanId=8"
        },
        {
            new SClanSetRank { statusCode = 4, uid = 7, clanId = 8, clansmanId = 9, rank = 8 },
            "SClanSetRankSync StatusCode=NotAllowedRank ClansmanId=9 Rank=8 Uid=7 ClanId=8"
        },
        {
            new SClanSetSettings
                { statusCode = 5, uid = 7, clanId = 8, description = "hoo", avatarId = 1, locationId = 2, type = ClanRecord.Type.closed },
            "SClanSetSettingsSync StatusCode=ClanDescIsNotValidated Description=hoo AvatarId=1 LocationId=2 Type=closed Uid=7 ClanId=8"
        },
    };

    /// <summary>
    /// A new clan message is covered by adding a pair to Answers.
    /// </summary>
    [Theory, MemberData(nameof(Answers))]
    public void Features_hear_how_a_clan_request_went(Msg answer, string expected)
    {
        using var server = new FakeServer();
        // Handlers are found by namespace, so a new one beside SClanInfoHandler is bound without a
        // change here. Abstract classes are skipped because they can't be created.
        foreach (var handler in typeof(SClanInfoHandler).Assembly.GetTypes().Where(t
            => t.Namespace == typeof(SClanInfoHandler).Namespace && t.IsAssignableTo(typeof(IMessageHandler)) && !t.IsAbstract))
            server.Container.Bind(handler);
        server.Container.Start();
        List<string> heard = [];
        // Writes the public fields in the order reflection returns them, which the expected texts
        // follow: a type's own fields first, then the shared Uid and ClanId. A clan is written by
        // its name, and null leaves nothing after the equals sign.
        server.Container.Resolve<IMessageSubscriber>().Subscribe<IMessageSync>(m =>
            heard.Add(m.GetType().Name + string.Concat(m.GetType().GetFields()
                .Select(f => $" {f.Name}={(f.GetValue(m) is ClanRecord clan ? clan.name : f.GetValue(m))}"))));
        server.Say(answer);
        // Compares the whole list, so a message published twice fails as well as a wrong one.
        Assert.Equal([expected], heard);
    }
}
