using Orb.Common.News;

namespace Orb.Game.Tests.Plays;

/// <summary>The operator's articles, from the lobby's button to the last word.</summary>
public class NewsPlay
{
    const string Name = "Annabel";

    static void Save(Play play, string name) => Services.Save(play, name, 1.5);

    static Article Regatta => Service<INewsManager>().GetArticle(15)!;

    [Fact]
    public async Task A_player_reads_an_article_and_likes_it()
    {
        await using var play = await Play.Start(adjust: o => o with
        {
            Quiet = false,
            Adjust = c =>
            {
                (c.Parameters["NEWS_PULL_TIME_SEC"], c.Parameters["ENABLE_INTRO_VIDEO"]) = ("1", "false");
                c.Calendar.Days.Clear();
                c.Levels.Regatta = 1;
                c.Parameters["ENABLE_GLOBAL_MISSION_EVENT_WELCOME_DIALOG"] = "false";
            }
        });
        play.Enter(Name);
        play.Click("Thank you");
        play.SeeLobby();
        play.Until(() => Service<INewsManager>().NewArticles.Count == 1, "one article that is new to a newcomer");
        play.Click("News");
        play.See("What the divers found");
        Save(play, "news-list");
        play.Click("Sail from island to island and win cards.");
        play.See("Set sail");
        play.Click("128");
        play.See("129");
        Save(play, "news-page");
        var link = play.World.Root.All<Label>().Single(l => l.Node.ActiveInTree && l.Text.Contains("All rules"));
        // The picture between the lines moves the rest of the text when it comes.
        play.Until(() => link.Node.Parent!.Find("Picture")!.Size.Y > 0, "the picture");
        play.Click("Link");
        play.Until(() => play.Opened.Count > 0, "the page");
        Assert.EndsWith("/help/help", Assert.Single(play.Opened));
        play.Click("Back");
        play.Click("Ice cream for all");
        play.SeeNoMore("Set sail");
        Assert.False(play.Sees("Now"));
        Save(play, "news-list-page");

        play.Restart();
        play.SeeLobby();
        play.Until(() => Service<INewsManager>().Articles.Count > 0, "the articles");
        Assert.Equal((129, true, 0), (Regatta.Likes, Regatta.Liked, Service<INewsManager>().NewArticles.Count));
        play.Server.Command("news Fog | The lighthouse is on.");
        play.Until(() => Service<INewsManager>().NewArticles.Count == 1, "the next look");
        play.Click("Read more"); // the notice
        play.See("The lighthouse is on.");
        Assert.Empty(play.Failures);
    }
}
