using Orb.Common.CurrentUser;
using Orb.Common.News;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Common.Client;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Net.Http;
using SLoadedSync = Orb.Bingo.AutoOpen.SLoadedSync;

namespace Orb.Game.Tests.Progression;

public class NewsTests
{
    [Theory]
    [InlineData("<p>Hello <strong>World</strong></p>", "Hello <b>World</b>")]
    [InlineData("<h1>A</h1><center>B</center>", "<size=150%>A</size=150%><align=\"center>B</align=\"center>")]
    [InlineData("<font face=\"x\" color=\"#12aB9f\">red</font>", "<color=#12aB9f>red</color>")]
    [InlineData("<i>it</i><span>s</span> <u>so</u><br>", "its <u>so</u><br>")]
    [InlineData("a\\nb <a class='x' href='http://pier.example/a'>there</a>", "a\nb <link=\"http://pier.example/a\">there</link>")]
    [InlineData("<li>One</li>\n<br><li>Two</li>",
        "<line-height=140%><br></line-height> • <indent=1em>One</indent>"
        + "<line-height=140%><br></line-height> • <indent=1em>Two</indent><line-height=140%><br></line-height>")]
    public void Articles_are_rewritten_for_our_texts(string html, string expected)
        => Assert.Equal(expected, new NewsHtmlParser().ParseHTMLToRichText(html));

    [Fact]
    public void An_article_that_nobody_could_read_holds_nothing_up()
    {
        var text = new NewsHtmlParser().ParseHTMLToRichText(string.Concat(Enumerable.Repeat("</li>\n \n<br>", 3000)) + "<b>end</b>");
        Assert.Contains("end", text);
    }

    [Theory]
    [InlineData("", 400, 400, 300)]
    [InlineData("", 1000, 800, 600)]
    [InlineData("width=\"1000\"", 400, 400, 300)]
    [InlineData("width=\"200\"", 400, 200, 150)]
    [InlineData("width=\"300\" height=\"100\"", 200, 200, 66.67)]
    [InlineData("height=\"300\"", 400, 400, 300)]
    [InlineData("height=\"900\"", 400, 400, 300)]
    [InlineData("width=\"wide\"", 400, 400, 300)]
    public void Pictures_keep_to_their_page(string attributes, float room, float width, float height)
    {
        var parser = new NewsHtmlParser();
        Assert.Null(parser.GetImageProperties("<img src='a.png'>"));
        var size = DialogNewsImageContent.SizeOf(parser.GetImageProperties($"<img src=\"a.png\" {attributes}>")!, 800, 600, room);
        Assert.Equal((width, height), (size.Width, MathF.Round(size.Height, 2)));
    }

    [Theory]
    [InlineData(true, 10, 9, 10)]
    [InlineData(false, 0, 1, 0)]
    public void A_like_counts_once(bool before, int amount, int after, int afterwards)
    {
        var article = new Article { likes = new() { hasLiked = before, amount = amount } };
        Assert.Equal(amount, article.Likes);
        article.hasLikedLocally = !article.Liked;
        Assert.Equal(after, article.Likes);
        article.hasLikedLocally = !article.Liked;
        Assert.Equal(afterwards, article.Likes);
    }

    [Fact]
    public void Seen_articles_stay_seen_and_a_service_that_fails_leaves_a_window_all_the_same()
    {
        using var world = new World();
        using var server = new FakeServer();
        var (c, web, windows, user) = (server.Container, FakeWeb.New(), ClientStage.WindowNotes.New(), new NewsUserConfig());
        user.CheckedNewsArticles.Value = "12,abc,,15";
        c.BindInstance((IHttpClient)(object)web);
        c.BindInstance((IWindowManager)(object)windows);
        c.BindInstance(Fake.Of<IAccessTokenService>(("RequestAccessToken", _ => Task.FromResult(true))));
        c.BindInstance(Fake.Of<IRestConfig>(("Host", _ => new Uri("https://web/"))));
        c.BindInstance(Fake.Of<ICurrentUserManager>(("Id", _ => (object?)7)));
        c.BindInert<ISessionInfo>();
        c.BindInert<ILocalizationManager>();
        c.BindInstance(new WebAuthInfo(20));
        c.BindInstance(new NewsConfig { EnableSection = true, NewsPullTimeSec = 0 });
        c.BindInstance(user);
        c.Bind<DefaultJsonSerializer>();
        c.Bind<NewsProxy>();
        c.Bind<NewsHtmlParser>();
        c.Bind<NewsManager>();
        c.Start();
        var news = c.Resolve<INewsManager>();
        var told = new List<int>();
        news.NewArticlesCountChanged += a => told.Add(a.Count);
        void Pass(int seconds)
        {
            for (var i = 0; i < seconds * 10; i++) world.Step(.1);
        }

        web.Answer = "{\"articles\":";
        c.Resolve<IMessageSyncSender>().Send(new SLoadedSync());
        news.ShowNewsDialog(0);
        news.ShowNewsDialog(3);
        Pass(6);
        Assert.Equal(["WindowNewsParameters"], windows.Opened);

        web.Answer =
            """{"articles":[{"id":15,"publicationDate":5},null,{"id":40,"publicationDate":5,"sticky":true},{"id":41,"publicationDate":9,"categoryData":{"startsInSeconds":90}}]}""";
        var asked = web.Requests.Count;
        Pass(20);
        Assert.InRange(web.Requests.Count - asked, 1, 2); // however short the settings say
        Assert.Equal([41, 40, 15], news.Articles.Select(a => a.id));
        Assert.Equal([41, 40], news.NewArticles.Select(a => a.id));
        Assert.InRange(news.GetArticle(41)!.categoryData!.startsInSeconds, 85, 90);
        news.SetNewsArticlesChecked();
        Assert.Equal(("12,15,41,40", 0), (user.CheckedNewsArticles.Value, told[^1]));
    }
}
