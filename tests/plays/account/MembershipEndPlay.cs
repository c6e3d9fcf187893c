using Orb.Bingo.Room;

namespace Orb.Game.Tests.Plays;

/// <summary>A member sits in a room for members when his time is over.</summary>
public class MembershipEndPlay
{
    const string Name = "Annabel", Lounge = "Starfish Cove", Over = "Your time as a VIP is over.";
    const int Day = 24 * 60 * 60;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    [Theory, InlineData(false), InlineData(true)]
    public async Task He_is_told_at_once_and_keeps_his_seat(bool desktop)
    {
        await using var play = await Play.Start(desktop: desktop, adjust: o => o with
        {
            Adjust = content =>
            {
                var lounge = content.Rooms.FindIndex(r => r.Name == Lounge);
                content.Rooms[lounge] = content.Rooms[lounge] with { Vip = true };
            },
        });
        play.Enter(Name);
        play.SeeLobby();
        await Set(play, Now + 9 * Day);
        play.Restart();
        play.SeeLobby();
        // Whoever plays reads it after the round.
        play.SitDown(Lounge);
        await Set(play, Now);
        play.See(Over);
        play.Click("Later");
        play.SeeNoMore(Over);
        Assert.Equal(Lounge, Service<IBingoRoomManager>().GetCurrentRoom().Name);
        Assert.Empty(play.Failures);
    }

    /// <summary>He became a member long ago: nobody speaks of the end to those who have just paid.</summary>
    static Task Set(Play play, long end) => play.Server.Run(g =>
    {
        var account = g.Accounts.Find(Name)!;
        g.Accounts.SetMembership(account, 1, end);
        foreach (var (key, value) in new[] { ("STATUS", "vip"), ("EXPIRATION_TS", $"{end}"), ("UPGRADE_TS", $"{Now - 30 * Day}") })
            g.Accounts.SetSetting(account, "USER_CFG_LAST_MEMBERSHIP_" + key, value);
        return true;
    });
}
