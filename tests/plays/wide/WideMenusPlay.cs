using System.Numerics;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Savings;
using Orb.Common.Client.content.header.profilemenu;

namespace Orb.Game.Tests.Plays;

/// <summary>The menus of the presentation for large screens, by pointer.</summary>
public class WideMenusPlay
{
    [Fact]
    public async Task What_hangs_from_the_header_works_beside_the_game()
    {
        await using var play = await Play.Start(desktop: true);
        play.Enter("Marlene");
        play.Server.Command("friend Marlene Hanna");
        play.Wait(2);
        play.Save("/tmp/wm/lobby.png");
        play.Click(View<ProfileMenuView>() is var _ ? play.Find("Player") ?? play.See("Avatar") : null!);
        play.Wait(1);
        play.Save("/tmp/wm/profile.png");
        play.Click("LB_HELP");
        play.Wait(.5);
        play.Save("/tmp/wm/help.png");
        play.Click("friends");
        play.Wait(1);
        play.Save("/tmp/wm/friends.png");
        play.Click("AddFriend");
        play.Wait(1);
        play.Save("/tmp/wm/add.png");
        Assert.Empty(play.Failures);
    }

    static T? View<T>() where T : Component => null;
}
