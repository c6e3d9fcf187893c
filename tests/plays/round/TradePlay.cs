using Orb.Common.Client.content;

namespace Orb.Game.Tests.Plays;

/// <summary>Cards are bought, prizes won and counted.</summary>
public class TradePlay
{
    [Fact]
    public async Task A_player_buys_cards()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = c => c.Shorten(sale: 60, ball: 400, result: 15) });
        play.Enter("Marlene");
        play.Click("Join");
        play.Until(() => Service<ContentPane>().IsScreenGameVisible, "the game screen");
        Sale(play);
        play.Save("/tmp/trade/pics/p2.png");
        play.See("3X");
        play.Wait(1);
        play.Save("/tmp/trade/pics/p3.png");
        play.Click("AutoBuy");
        play.Wait(1);
        play.Save("/tmp/trade/pics/p4.png");
        Assert.Empty(play.Failures);
    }

    /// <summary>Hurries the room to its next sale, and holds it there.</summary>
    static void Sale(Play play)
    {
        play.Until(() => play.Server.Command("next").Contains("Buying"), "a sale");
        play.Server.Command("hold");
    }
}
