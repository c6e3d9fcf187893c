using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;

namespace Orb.Game.Tests.Plays;

/// <summary>The explained first game of a new player.</summary>
public class FirstGamePlay
{
    const string Name = "Annabel", Welcome = "Ahoy! I'm your host. Let's play a first round together.", Gift = "Welcome aboard!",
        Question = "Your first round isn't over yet. Do you want to leave?";

    static void Save(Play play, string name, double after = 1.5) => Services.Save(play, name, after);

    internal static void LeaveFirstRound(Play play)
    {
        play.Click("Leave");
        play.See(Question);
        play.Click("Leave");
    }

    /// <param name="patience">Seconds after which the game goes on by itself.</param>
    static Task<Play> Start(int patience = 60, bool quiet = false, bool wide = false) => Play.Start(desktop: wide, adjust: o => o with
    {
        Quiet = quiet,
        Tutorials = true,
        Adjust = content =>
        {
            // Whoever comes in the middle of a round needn't wait long for the next sale.
            content.Shorten(sale: 60, ball: 100, result: 14);
            content.Parameters["ENABLE_INTRO_VIDEO"] = "false";
            foreach (var step in new[]
                { "WELCOME_MESSAGE_TIMER", "BUYING_TIMER_LIMIT", "DAUBING_TIMER_LIMIT", "DIAGONAL_TIMER_LIMIT", "BINGO_TIMER_LIMIT" })
                content.Parameters[$"TUTORIAL_{step}_SEC"] = patience.ToString();
        },
    });

    static void Daub(Play play, string number)
    {
        play.See("This number is on your card. Press it!");
        Save(play, "daub-" + number);
        play.Click(Cell(number).Views[ViewType.Regular].Node);
    }

    static CardCell Cell(string number) => Service<ICardsPanelManager>().Cards[0].Cells.First(c => c?.number == int.Parse(number))!;

    [Fact]
    public async Task A_new_player_wins_his_first_bingo_and_finds_his_gift()
    {
        await using var play = await Start();
        play.Enter(Name);
        play.See(Welcome);
        Save(play, "welcome", 3);
        play.Click("Buy1");
        Save(play, "bought", .6);
        Daub(play, "18");
        Daub(play, "47");
        play.See("A whole diagonal! That's a prize.");
        Save(play, "diagonal", 1);
        Daub(play, "34");
        play.See("The card is full. Bingo!");
        Save(play, "bingo", 1);
        play.See("Well played!", 20);
        Save(play, "completed");
        play.Click("Continue");
        play.See(Gift);
        play.See("This is your welcome gift. Press the green button, and it's yours!");
        Save(play, "gift");
        play.Click("Thank you");
        play.SeeLobby();
        play.Until(() => Service<ITutorialManager>().CurrentTutorial == null, "the end of the explanation");
        Save(play, "lobby");

        // Nothing more keeps him from his first round; what there is besides comes after it.
        play.Wait(1);
        play.JoinFor("25");
        play.AwaitSale();
        play.Click("Buy1");
        play.Until(() => Service<IGameManager>().BoughtCardsCount.Value == 1, "a card");
        play.Server.Command("hold off");
        play.See("First Round");
        Assert.False(play.Sees("Daily gifts"));
        play.Click("Leave");
        play.See("Daily gifts");
        Save(play, "first-round");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Whoever_touches_nothing_gets_there_too()
    {
        await using var play = await Start(patience: 1);
        // A gift that has led him here waits, too.
        play.Restart(o => o with { Link = "https://orb.example/?giftId=pier" });
        play.Enter(Name);
        play.See("Well played!", 60);
        play.Wait(1);
        play.Press(Key.Escape);
        play.See(Gift);

        // Whoever wants no more explanations is asked once, while the game stands still.
        play.Click("SkipButton");
        play.See("You can also find everything out yourself. Skip all explanations?");
        Save(play, "skip");
        Assert.Equal(0, Clock.Scale);
        play.Server.Command("coins 100");
        play.Until(() => Service<ICurrentUserCoinsManager>().GetCoins() == 53_500_000, "the server to be heard");
        play.Click("Ok");
        play.Until(() => Service<ITutorialManager>().CurrentTutorial == null && Clock.Scale == 1, "the end of the explanation");
        play.Click("Thank you");
        play.See("Surprise!");
        Save(play, "after-gift");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_wide_presentation_has_no_such_game_and_tells_of_the_gift_once()
    {
        await using var play = await Start(wide: true);
        play.Enter(Name);
        play.See(Gift);
        Save(play, "wide-gift");
        play.Click("Thank you");
        play.SeeNoMore(Gift);
        play.Restart();
        play.See("Play");
        play.Wait(3);
        Save(play, "wide-lobby");
        Assert.False(play.Sees(Gift));
        Assert.Empty(play.Failures);
    }

    /// <summary>A lost connection clears all cards, and the client's state with them.</summary>
    [Fact]
    public async Task Troubles_lead_on_and_only_leaving_ends_it_for_good()
    {
        await using var play = await Start();
        play.Enter(Name);
        play.See(Welcome);
        play.Click("Buy1");
        Daub(play, "18");
        play.See("This number is on your card. Press it!");

        play.Server.Command("drop");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_RELOADING, "the loss");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_YOU_MOVE, "the game to go on", 60);
        Save(play, "after-loss");
        Assert.True(Cell("18").Daubed);
        Daub(play, "47");
        play.See("A whole diagonal! That's a prize.");

        play.Server.Command("elsewhere");
        play.Click("Play here");
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_YOU_MOVE && !Cell("34").Daubed, "the game to go on again", 60);
        Save(play, "after-elsewhere");

        // The program ends: it all starts over.
        play.Restart();
        play.See(Welcome);
        play.Click("Leave");
        play.See(Question);
        Save(play, "leave");
        play.Wait(1); // keys are heard when the question stands
        play.Press(Key.Escape);
        play.SeeNoMore(Question);
        play.Click("Buy1");
        LeaveFirstRound(play);
        play.See(Gift);
        play.Click("Thank you");
        play.SeeLobby();
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees(Welcome) || play.Sees(Gift));
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task An_arrow_shows_which_card_to_buy_until_one_is_bought()
    {
        await using var play = await Start(quiet: true);
        play.Enter(Name);
        play.See(Welcome);
        LeaveFirstRound(play);
        play.SeeLobby();
        play.JoinFor("25");
        play.See("TutorialObjectArrow", 60);
        Save(play, "arrow");
        play.Server.Command("drop");
        play.Until(() => Env.GetClient().IsReconnecting, "the loss");
        // The way back can take less time than the arrow needs to fade.
        play.Until(() => !Env.GetClient().IsReconnecting && play.All("TutorialObjectArrow").Count() == 1, "one arrow again", 60);
        play.Click("Buy1");
        play.SeeNoMore("TutorialObjectArrow");
        play.Until(() => Service<ITutorialManager>().CurrentTutorial == null, "the end of the explanation");
        Save(play, "bought-first");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task On_large_screens_the_arrow_goes_with_the_sale_if_no_card_is_bought()
    {
        await using var play = await Start(quiet: true, wide: true);
        play.Enter(Name);
        play.SeeLobby();
        play.SitDown("Sandcastle");
        play.See("TutorialObjectArrow", 60);
        play.Server.Command("next");
        play.See("Wait for the next round");
        play.SeeNoMore("TutorialObjectArrow");
        Assert.Empty(play.Failures);
    }

    /// <summary>Whoever is sent away in the middle finds the sign-in screen, and the next new player a game of his own.</summary>
    [Fact]
    public async Task The_next_player_begins_anew()
    {
        await using var play = await Start(quiet: true);
        play.Enter(Name);
        play.See(Welcome);
        LeaveFirstRound(play);
        play.SeeLobby();
        // The program stays with the room that was visited last, even if it has cards of another kind.
        play.Click("90 Ball");
        play.JoinFor("25");
        play.Until(() => Env.GetClient().StateId is Protocol.STATE_GAME_ROUND_START or Protocol.STATE_GAME_YOU_MOVE, "a seat", 60);
        SendAway("Bertram");
        play.Click("Buy1");
        Daub(play, "18");
        SendAway("Clara");
        play.Click("Buy1");
        Daub(play, "18");
        Daub(play, "47");
        play.See("A whole diagonal! That's a prize.");
        Assert.Empty(play.Failures);

        void SendAway(string next)
        {
            play.Server.Command("kick");
            play.Click("OK");
            play.ChooseName(next);
            play.See(Welcome, 60);
            // Neither the price of the room before nor its arrow.
            play.See("Play");
            play.Wait(3);
            Assert.False(play.Sees("TutorialObjectArrow"));
        }
    }
}
