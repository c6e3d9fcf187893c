using Orb.Bingo.IntroVideo;
using Orb.Bingo.Pomby;
using Orb.Common.Client;

namespace Orb.Game.Tests.Plays;

/// <summary>What the operator shows without being asked: the film, and the seats of a table where somebody is missing.</summary>
public class NoticesPlay
{
    const string Name = "Annabel";

    static void Save(Play play, string name) => Services.Save(play, name, .8);

    [Fact]
    public async Task A_new_player_sees_the_film_once()
    {
        await using var play = await Play.Start(adjust: o
            => o with
            {
                Quiet = false,
                Adjust = c =>
                {
                    (c.Parameters["INTRO_SKIP_BUTTON_VISIBLE_AFTER_SEC"], c.Parameters["INTRO_VIDEO_MIN_LEVEL"]) = ("1", "1");
                    c.Parameters["ENABLE_INVITATIONS_AFTER_ROUND"] = "false";
                    c.Calendar.Days.Clear();
                }
            });
        play.Enter(Name);
        play.Click("Thank you");
        play.See("Welcome to the pier!");
        Save(play, "film-1");
        play.See("Take a card and daub your numbers");
        Save(play, "film-2");
        play.Click("Skip");
        play.SeeNoMore("Film");
        Assert.False(Service<IIntroVideoManager>().TryShowIntroVideoScreen());
        play.Restart();
        play.SeeLobby();
        play.Wait(3);
        Assert.False(play.Sees("Film"));

        // One that can't be played leaves nothing behind.
        var config = Service<IntroVideoConfig>();
        (config.IntroVideoId, config.IntroVideoUrl) = (2, config.IntroVideoUrl + "x");
        Assert.True(Service<IIntroVideoManager>().TryShowIntroVideoScreen());
        play.Until(() => Service<IntroVideoUserConfig>().UserCfgIntroVideoLastWatchedId.Value == 2, "the film to be given up");
        play.SeeNoMore("Film");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task The_others_wait_for_a_lost_player_and_then_vote()
    {
        await using var play = await Play.Start(adjust: o => o with { Adjust = content => content.Shorten(sale: 60, ball: 500) });
        play.Enter(Name);
        play.JoinFor("25");
        play.AwaitSale();
        play.Until(() => Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START, "the sale");
        play.Server.Command($"problem {Name} 2");
        play.See("Coming back");
        Save(play, "seats-waiting");
        play.Click("Don't wait");
        Save(play, "seats-voted");
        play.SeeNoMore("Coming back");

        // Eight can sit at a table, and the last one's vote counts as any other.
        Env.GetClient().ShowConnectionProblemDialog(new SConnectionProblem
        { name = [Name, "Tessa", "cut off"], status = [1, 3], reservedTime = [0, 30], votes = [0, -128], maxVotes = 3 });
        play.See("Votes needed: 2");
        Env.GetClient().KickVote(new SKickVote { pos = 1, votes = 6 });
        play.See("Votes needed: 1");
        play.Server.Command("resume");
        play.SeeNoMore("Coming back");

        // Whoever leaves the table isn't held up by it.
        play.Server.Command($"problem {Name}");
        play.See("Coming back");
        play.Server.Command("drop");
        play.SeeNoMore("Coming back");
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task Mascots_come_by_their_number()
    {
        await using var play = await Play.Start();
        play.Enter(Name);
        var stage = new Node("Stage", play.World.Root.Find("Toasts")).Stretch();
        foreach (var (id, x) in new[] { (0, 300f), (1, 800f), (99, 1100f) })
        {
            Node? mascot = null;
            Service<IAssetBundlePomby>().GetPomby(id, view => mascot = view!.Node.Clone(stage));
            play.Until(() => mascot != null, $"mascot {id}");
            mascot!.AnchoredPosition = new(x - 667, 0);
        }
        play.Wait(1);
        Assert.Equal(3, stage.All<PombyController>().Count);
        Save(play, "mascots");
        foreach (var mascot in stage.All<PombyController>()) mascot.PlayAnimation("Hide");
        play.Until(() => !play.Sees("Body"), "the mascots to go");
        Assert.Empty(play.Failures);
    }
}
