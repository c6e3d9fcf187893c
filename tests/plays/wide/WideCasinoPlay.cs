using Orb.Bingo.Casino;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client.content;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>Side games beside the running round, in the presentation for large screens.</summary>
public class WideCasinoPlay
{
    static ICasinoManager Casino => Service<ICasinoManager>();
    static long Coins => Service<ICurrentUserCoinsManager>().GetCoins() / 10_000;
    static int Daubed => Service<ICardsPanelManager>().GetBoughtCards().Sum(card => card.Cells.Count(c => c is { Daubed: true }));

    [Fact]
    public async Task A_side_game_is_played_beside_the_round()
    {
        await using var play = await WideRoundPlay.Start();
        play.Enter("Marlene");
        WideRoundPlay.Join(play, "Sandcastle");
        WideRoundPlay.BeginWithTwoCards(play);
        play.Click("casino");
        play.Click("Video poker");
        play.See("Press Deal to play");
        Assert.True(Service<ContentPane>().IsScreenGameVisible);
        var before = Coins;
        play.Server.Command("luck Th Jh 4c Qh Kh Ah");
        play.Click("Deal");
        play.See("Choose the cards that you want to keep");
        DaubOne(play);

        // Put aside, the hand waits.
        play.Press(Key.Escape);
        play.SeeNoMore("Choose the cards that you want to keep");
        play.Click("Say something nice");
        DaubOne(play);
        play.Click("Maximize");
        play.Until(() => Casino.CurrentGame!.CasinoGameState == CasinoGameState.DRAW, "the hand");
        foreach (var card in new[] { "Card0", "Card1", "Card3", "Card4" }) play.Click(card);
        play.Click("Deal");
        play.Until(() => Coins >= before + 799, "the win");

        // Help belongs to the game, and Escape closes only that.
        play.Click("Help");
        play.See("What pays");
        play.Wait(1);
        play.Press(Key.Escape);
        play.SeeNoMore("What pays");
        // It is put aside with its game, and nothing waits for it.
        play.Click("Help");
        play.See("What pays");
        play.Click("Minimize");
        play.Until(() => !Service<IWindowManager>().IsCovered(), "the end of the help");
        play.Click("Maximize");
        play.Wait(1);
        play.Click("Games");
        play.Click("Keno");
        play.See("Pick two to six numbers");
        play.Click("Close");
        play.SeeNoMore("Pick two to six numbers");
        Assert.False(Casino.GameStarted);

        // Whoever comes from the lobby finds his round and the game in it.
        Service<ContentPane>().ShowScreenLobby();
        play.Until(() => Service<ContentPane>().IsLandingScreenVisible, "the lobby");
        MainThread.Post(() => _ = Casino.TryShowCasinoGame(3));
        play.See("Choose one or more spots");
        Assert.True(Service<ContentPane>().IsScreenGameVisible);
        Service<ContentPane>().ShowScreenLobby();
        play.Until(() => !Casino.GameStarted, "the end of the game");
        Assert.Empty(play.Failures);
    }

    static void DaubOne(Play play)
    {
        var before = Daubed;
        play.PlayOn(() => Daubed > before, "a daubed number");
    }
}
