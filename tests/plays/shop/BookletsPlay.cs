using Orb.Bingo.Booklets;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Stamps;

namespace Orb.Game.Tests.Plays;

/// <summary>Stamps fill booklets by themselves.</summary>
public class BookletsPlay
{
    [Fact]
    public async Task Stamps_become_booklets()
    {
        await using var play = await Play.Start();
        play.Enter("Anna");
        play.SeeLobby();
        play.Server.Command("stamps Anna 25");
        play.Until(
            () => (Service<ICurrentUserBookletsManager>().GetBooklets(), Service<ICurrentUserStampsManager>().GetCurrentUserStamps())
                == (2, 5), "two booklets");

        Service<IBookletsManager>().OpenBookletPopUp();
        play.See("Your first booklet");
        play.Click("Continue");
        play.SeeNoMore("Your first booklet");
        Service<IBookletsManager>().OpenBookletPopUp();
        play.See("5 of 10 stamps");
        play.Click("next");
        play.See("Full!");
        Save(play, "booklet", 1);
        play.Click("next");
        play.Wait(1);
        var page = play.See("Full!").WorldBounds.Center;
        play.Drag(page, page + new System.Numerics.Vector2(300, 0));
        play.Wait(1);
        play.Drag(page, page + new System.Numerics.Vector2(300, 0));
        play.See("5 of 10 stamps");
        play.Click("Item shop");
        play.See("Daubers");
        Assert.Empty(play.Failures);
    }
}
