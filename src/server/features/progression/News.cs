using System.Text.Json;

namespace Orb.Server;

/// <param name="Days">Ago.</param>
/// <param name="Action">What its button does, as the client knows it.</param>
/// <param name="Sailors">Only for those who take part in the regatta.</param>
public sealed record ArticleData(
    int Id,
    int Days,
    string Picture,
    int Likes,
    Dictionary<string, ArticleText> Texts,
    bool Sticky = false,
    ArticleEvent? Event = null,
    JsonElement? Action = null,
    bool Sailors = false);

/// <param name="Counter">What is counted.</param>
public sealed record ArticleText(string Title, string Summary, string Body, string? Counter = null, string? Button = null);

/// <param name="StartsIn">Seconds after the server's start.</param>
public sealed record ArticleEvent(int Counter = 0, string? Icon = null, bool Active = false, int StartsIn = 0);

/// <summary>Articles for the players, who may like them.</summary>
public sealed class News(Game game) : Feature(game)
{
    /// <summary>The player's setting with the articles that he knows.</summary>
    const string Read = "USER_CFG_NEWS_ARTICLES_READ";

    readonly List<ArticleData> articles = game.Content.Read<List<ArticleData>>("news");
    readonly long started = Clock.Seconds;

    public override string Tables
        => "CREATE TABLE IF NOT EXISTS likes (article INTEGER NOT NULL, account INTEGER NOT NULL REFERENCES accounts (id), PRIMARY KEY (article, account)) WITHOUT ROWID;";

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        if (Content.Quiet) values["ENABLE_NEWS_NOTIFICATION"] = "false";
        // Who is new here needn't hear of everything that was.
        if (player == null || values.ContainsKey(Read)) return;
        values[Read] = string.Join(',', For(player.Account).Skip(1).Select(a => a.Id));
        Accounts.SetSetting(player.Account, Read, values[Read]);
    }

    IEnumerable<ArticleData> For(Account account)
    {
        bool sails = Game.Feature<Regatta>().Sails(account);
        return articles.Where(a => sails || !a.Sailors);
    }

    public override void Register(Answers on)
    {
        var users = Game.Feature<Users>();
        users.Own(on.Get, "/users/{id:int}/news",
            (account, request) => Reply.Json(new { articles = For(account).Select(a => Describe(a, account, request.Query("lang"))) }));
        users.Own(on.Post, "/users/{id:int}/news/{article:int}/likes", (account, request) => Like(account, request, true));
        users.Own(on.Delete, "/users/{id:int}/news/{article:int}/likes", (account, request) => Like(account, request, false));
        on.Console("news", "news TITLE | TEXT: a new article", words =>
        {
            var parts = string.Join(' ', words).Split('|', StringSplitOptions.TrimEntries);
            var text = new ArticleText(parts[0], "", parts.ElementAtOrDefault(1) ?? "");
            articles.Insert(0, new ArticleData(articles.Max(a => a.Id) + 1, 0, "news-icecream", 0, new() { ["en"] = text }));
            return "Clients see it when they ask again.";
        });
    }

    object Describe(ArticleData article, Account account, string? language)
    {
        var text = article.Texts.GetValueOrDefault(Content.Known(language)) ?? article.Texts["en"];
        string pictures = Game.Addresses.Https + "img", web = Game.Addresses.Http.ToString().TrimEnd('/');
        bool mine = Db.Value<long>("SELECT COUNT(*) FROM likes WHERE article = @0 AND account = @1", article.Id, account.Id) > 0;
        return new
        {
            id = article.Id, title = text.Title, shortSummary = text.Summary, headerThumb = $"{pictures}/{article.Picture}.png",
            headerImage = $"{pictures}/{article.Picture}-wide.png",
            body = text.Body.Replace("{img}", pictures).Replace("{http}", web),
            // Whole days back from the start, so that an article keeps its time.
            publicationDate = started - 60 - article.Days * 86400, sticky = article.Sticky,
            likes = new
            {
                hasLiked = mine, amount = article.Likes + Db.Value<long>("SELECT COUNT(*) FROM likes WHERE article = @0", article.Id)
            },
            callToAction = article.Action is { } action
                ? new { buttonType = "action", buttonText = text.Button, buttonAction = action }
                : null,
            categoryData = article.Event is { } happening
                ? new
                {
                    title = text.Counter, counter = happening.Counter,
                    active = happening.Active || happening.StartsIn > 0 && started + happening.StartsIn <= Clock.Seconds,
                    icon = happening.Icon == null ? "" : $"{pictures}/{happening.Icon}.png",
                    startsInSeconds = started + happening.StartsIn - Clock.Seconds,
                }
                : null,
        };
    }

    Reply Like(Account account, WebRequest request, bool on)
    {
        if (!int.TryParse(request.Route("article"), out int id) || articles.TrueForAll(a => a.Id != id)) return Reply.NotFound;
        if (on) Db.Run("INSERT OR IGNORE INTO likes VALUES (@0, @1)", id, account.Id);
        else Db.Run("DELETE FROM likes WHERE article = @0 AND account = @1", id, account.Id);
        return Reply.Json(new { });
    }
}
