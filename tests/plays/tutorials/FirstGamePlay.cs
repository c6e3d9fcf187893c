using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;

namespace Orb.Game.Tests.Plays;

/// <summary>The explained first game of a new player.</summary>
public class FirstGamePlay
{
    const string Name = "Annabel", Welcome = "Ahoy! I'm your host. Let's play a first round together.", Gift = "Welcome aboard!";

    static readonly string? pictures = Environment.GetEnvironmentVariable("PICTURES");
    static void Save(Play play, string name, double after = 1.5)
    {
        if (pictures == null) return;
        play.Wait(after);
        play.Save(Path.Combine(pictures, name + ".png"));
    }

    /// <param name="patience">Seconds after which the game goes on by itself.</param>
    static Task<Play> Start(int patience = 60) => Play.Start(adjust: o => o with
    {
        Quiet = false, Tutorials = true,
        Adjust = content =>
        {
            content.Parameters["ENABLE_INTRO_VIDEO"] = "false";
            foreach (var step in new[] { "WELCOME_MESSAGE_TIMER", "BUYING_TIMER_LIMIT", "DAUBING_TIMER_LIMIT", "DIAGONAL_TIMER_LIMIT", "BINGO_TIMER_LIMIT" })
                content.Parameters[$"TUTORIAL_{step}_SEC"] = patience.ToString();
        },
    });

    static void Daub(Play play, string number)
    {
        play.See("This number is on your card. Tap it!");
        Save(play, "daub-" + number);
        var cell = Service<ICardsPanelManager>().Cards[0].Cells.First(c => c?.number == int.Parse(number))!.Views[ViewType.Regular].Node;
        Console.WriteLine(string.Join(" ; ", play.World.Renderer.Hits(cell.WorldBounds.Center).Select(g => g.Node.ToString() + g.GetType().Name)));
        Console.WriteLine(cell.Get<Button>()!.Usable);
        play.Click(cell);
    }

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
        Save(play, "gift");
        play.Click("Thank you");
        play.SeeLobby();
        Save(play, "lobby");
        Assert.Empty(play.Failures);
    }
}
