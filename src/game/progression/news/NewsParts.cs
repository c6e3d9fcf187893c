using System.Collections;
using System.Globalization;
using Orb.Bingo.Http;
using Orb.Bingo.Timer;
using Orb.Common.Client;
using Orb.Framework.Core.AssetDownloading;
using Orb.Game.Kit;
using Label = Orb.Engine.Label;

namespace Orb.Common.News;

/// <summary>The player's heart for an article.</summary>
public class LikeButton : Component
{
    Button likeButton = null!;

    public static LikeButton Build(Node parent)
    {
        var button = Kit.Like(parent);
        var view = button.Node.Add<LikeButton>();
        view.likeButton = button;
        return view;
    }

    public void Init(bool enabled, Action liked)
    {
        Node.Active = enabled;
        likeButton.Clicked = liked;
    }

    public void SetLikes(Article article) => likeButton.ShowLikes(article.Likes, article.Liked);
}

/// <summary>
/// What an event's article shows of it: that it is on, or when it begins, and a number that goes with it. Counts down by itself.
/// </summary>
public class NewsEventView : Component
{
    Node liveButton = null!, eventTimer = null!;
    Caption timer = null!;
    Node? eventCounter;
    Label? counter;
    Picture? counterIcon;
    [NotCopied] Routine? countdown;

    /// <param name="counts">There is room for the number.</param>
    public static NewsEventView Build(Node picture, bool counts)
    {
        var view = Kit.Group(picture, "Event").Add<NewsEventView>();
        view.liveButton = Kit.Live(view.Node, Text("LB_NEWS_LIVE_ARTICLE"), 8, counts ? 16 : 8);
        view.eventTimer = Kit.Well(view.Node, "Timer", 13, Hue.Sea950.A(.9f));
        view.timer = Kit.Caption(view.eventTimer, "clock", "", Fonts.Small.At(14), Hue.Calm, iconSize: 22, gap: 6).Inside(8, 0, 8);
        if (!counts)
        {
            view.eventTimer.At(8, 90, 156, 27);
            return view;
        }
        view.eventTimer.Dock(0, 0, 14, 14, 210, 30);
        view.eventCounter = Kit.Sign(view.Node, "Counter", 13, bolts: false).Dock(1, 0, -14, 12, 190, 40);
        view.counterIcon = Kit.Group(view.eventCounter, "Icon").At(9, 5, 30, 30).Add<Picture>();
        view.counterIcon.KeepAspect = true;
        view.counter = Kit.Text(view.eventCounter, "", Fonts.Strong.At(16), Hue.SunLight).Inside(42, 0, 10);
        return view;
    }

    public void Show(Article? article, IAssetDownloader<Sprite> loader)
    {
        countdown?.Stop();
        countdown = null;
        var data = article?.categoryData;
        liveButton.Active = data is { active: true };
        eventTimer.Active = data is { active: false, startsInSeconds: > 0 };
        if (eventTimer.Active) countdown = StartRoutine(CountDown(article!, loader));
        if (eventCounter == null) return;
        eventCounter.Active = data is { counter: > 0 };
        if (!eventCounter.Active) return;
        counter!.Text = $"{data!.title} {data.counter.ToString("N0", CultureInfo.InvariantCulture)}";
        var pictured = !string.IsNullOrEmpty(data.icon);
        counter.Inside(pictured ? 42 : 10, 0, 10);
        if (pictured) LoadIcon(data.icon!.AddHttps(), loader);
    }

    IEnumerator CountDown(Article article, IAssetDownloader<Sprite> loader)
    {
        while (article.categoryData!.startsInSeconds is > 0 and var left)
        {
            timer.Text = $"{Text("LB_NEWS_STARTS_IN")} {left.ConvertToNotatedTime()}";
            yield return Wait.RealSeconds(1);
        }
        article.categoryData.active = true;
        Show(article, loader);
    }

    async void LoadIcon(string address, IAssetDownloader<Sprite> loader)
    {
        var result = await loader.Download(address);
        if (result.Data == null)
            OrbLog.LogWarning(LogType.News, "Failed to download news icon. Path = {0}, error: {1}", address, result.ErrorMessage);
        if (!Destroyed) counterIcon!.Sprite = result.Data;
    }
}

/// <summary>An article in the list. The first ones are tall cards, the others rows.</summary>
public class DialogNewsArticle : Component
{
    internal const string Top = "dialogs/news/DialogNewsTopArticle", Regular = "dialogs/news/DialogNewsArticle";
    public const float TopWidth = 186, TopHeight = 326, Height = 80;

    Button openButton = null!;
    Node newFlag = null!;
    Label title = null!, postTime = null!, readMoreLabel = null!;
    Label? shortSummary;
    LikeButton likeButton = null!;
    PhotoLook headerThumb = null!;
    NewsEventView? events;
    [NotCopied] INewsManager news = null!;

    public Article Article { get; private set; } = null!;
    public event Action<DialogNewsArticle>? OnNewsArticleOpen;

    public static DialogNewsArticle Create(Article article, bool top, Node parent, INewsManager news, bool likes,
        IAssetDownloader<Sprite> loader)
    {
        var card = Env.GetPrefab<DialogNewsArticle>(top ? Top : Regular, parent)!;
        card.news = news;
        card.openButton.Clicked = card.OpenArticle;
        card.likeButton.Init(likes, card.LikeArticle);
        card.Show(article, news.GetDayText(article.publicationDate), loader);
        card.LoadThumb(loader);
        return card;
    }

    void Show(Article article, string day, IAssetDownloader<Sprite> loader)
    {
        Article = article;
        newFlag.Active = article.newArticle && article.categoryData is not { active: true };
        (title.Text, postTime.Text) = (article.title ?? "", day);
        if (shortSummary != null) shortSummary.Text = article.shortSummary ?? "";
        likeButton.SetLikes(article);
        events?.Show(article, loader);
    }

    async void LoadThumb(IAssetDownloader<Sprite> loader)
    {
        if (string.IsNullOrEmpty(Article.headerThumb)) return;
        var result = await loader.Download(Article.headerThumb);
        if (!Destroyed) headerThumb.Sprite = result.Data;
    }

    public void OpenArticle()
    {
        Article.newArticle = newFlag.Active = false;
        OnNewsArticleOpen?.Invoke(this);
    }

    public void LikeArticle()
    {
        Article.hasLikedLocally = !Article.Liked;
        likeButton.SetLikes(Article);
        news.LikeArticleRequest(Article);
    }

    // ---- templates

    [ViewTemplate(Top)]
    static Node BuildTop()
    {
        var card = Card(new(TopWidth, TopHeight), true);
        var node = card.Node;
        card.headerThumb = Kit.Photo(node, 11, golden: false, "Thumb").At(7, 7, TopWidth - 14, 124);
        card.events = NewsEventView.Build(card.headerThumb.Node, counts: false);
        card.title = Kit.Paragraph(node, "", Fonts.Heading.At(18), Hue.Ink, name: "Title").At(13, 142, TopWidth - 21, 46);
        card.postTime = Kit.Text(node, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Day").At(13, 188, TopWidth - 23, 22);
        card.shortSummary = Kit.Paragraph(node, "", Fonts.Label, Hue.Ink, name: "Summary").At(13, 214, TopWidth - 21, 60);
        card.likeButton = LikeButton.Build(node).At(10, TopHeight - 46, 74, 36);
        card.readMoreLabel.At(88, TopHeight - 46, TopWidth - 100, 36);
        card.newFlag = Kit.Ribbon(node, Text("LB_NEWS_NEW_ARTICLE").ToUpper(), name: "New").Node;
        return node;
    }

    [ViewTemplate(Regular)]
    static Node BuildRegular()
    {
        var card = Card(new(582, Height), false);
        var node = card.Node;
        card.headerThumb = Kit.Photo(node, 9, golden: false, "Thumb").At(7, 7, 102, Height - 14);
        card.title = Kit.Text(node, "", Fonts.Heading.At(19), Hue.Ink, Align.Left, "Title").Inside(124, 12, 204, 38);
        card.postTime = Kit.Text(node, "", Fonts.Small.At(14), Hue.InkSoft, Align.Left, "Day").Inside(124, 42, 190, 14);
        card.likeButton = LikeButton.Build(node);
        card.likeButton.Node.Dock(1, .5f, -112, 0, 78, 36);
        card.readMoreLabel.Node.Dock(1, .5f, -14, 0, 92, 36);
        card.newFlag = Kit.Ribbon(node, Text("LB_NEWS_NEW_ARTICLE").ToUpper(), 8, "New").Node;
        return node;
    }

    [ViewSample(Top)]
    static void SampleTop(Node node) => Sample(node, 2);

    [ViewSample(Regular)]
    static void SampleRegular(Node node) => Sample(node, 3);

    internal static Article Sample(Node node, int number)
    {
        var (title, summary, art) = number switch
        {
            0 => ("Regatta Week has begun", "Sail from island to island and win cards.", "room-sail"),
            1 => ("Ice cream for all", "Six new daubers, all of them sweet.", "room-icecream"),
            2 => ("Balloon night", "The pier from above.", "room-balloon"),
            _ => ("The finest sandcastles", "", "room-castle"),
        };
        var article = new Article
        { title = title, shortSummary = summary, newArticle = number > 0, likes = new() { amount = 128, hasLiked = number % 2 == 0 } };
        if (number is 0 or 2)
            article.categoryData = new() { title = "Boats", counter = 1840, active = number == 0, startsInSeconds = 8070 };
        var card = node.Get<DialogNewsArticle>()!;
        card.Show(article, Text("LB_NEWS_TODAY"), null!);
        card.headerThumb.Sprite = Pictures.Get("art/" + art);
        return article;
    }

    static DialogNewsArticle Card(System.Numerics.Vector2 size, bool raised)
    {
        var button = Kit.PaperCard(new Node(), raised ? 16 : 14, raised, "Article");
        button.Node.SetParent(null);
        button.Node.SizeDelta = size;
        var card = button.Node.Add<DialogNewsArticle>();
        (card.openButton, card.readMoreLabel) = (button,
            Kit.Lead(button.Node, Text("LB_NEWS_READ_MORE"), name: "ReadMore"));
        return card;
    }
}
