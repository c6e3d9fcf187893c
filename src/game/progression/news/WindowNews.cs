using System.Collections;
using Orb.Common.CallToAction;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.Core.AssetDownloading;
using Orb.Common.Url;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.News;

public class WindowNewsParameters : IWindowParameters
{
    /// <summary>The article that opens at once; 0 for none.</summary>
    public int ArticleId { get; set; }
}

public class WindowNewsModel : ParameterizedWindowModel<WindowNewsParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class WindowNewsController : WindowController<WindowNewsView, WindowNewsModel>
{
    const int MAX_TOP_NEWS = 3;
    const double Stagger = .05;

    [Inject] readonly NewsConfig config = null!;
    [Inject] readonly INewsManager newsManager = null!;
    [Inject] readonly INewsHtmlParser parser = null!;
    [Inject] readonly IAssetDownloader<Sprite> loader = null!;
    [Inject] readonly IUrlManager urls = null!;
    [Inject] readonly ICallToActionManager callToActionManager = null!;
    readonly List<DialogNewsArticle> cards = [];
    DialogNewsArticle? selectedArticle;

    protected override void OnApplyView(WindowNewsView view)
    {
        base.OnApplyView(view);
        view.BackButton.Clicked = view.ShowList;
        view.LikeButton.Init(config.EnableLikes, Like);
        view.ShowList();
        view.ShowError(newsManager.Articles.Count == 0);
        foreach (var article in newsManager.Articles)
        {
            var top = cards.Count < MAX_TOP_NEWS;
            var card = DialogNewsArticle.Create(article, top, top ? view.Top : view.Bottom, newsManager, config.EnableLikes, loader);
            card.OnNewsArticleOpen += OpenArticle;
            card.Node.Active = false;
            cards.Add(card);
        }
        if (config.EnableFooter && cards.Count > 0) view.ShowFooter(config.SocialIconsHyperlinks ?? [], urls.OpenURL);
        OpenWanted();
        if (cards.Count > 0) view.StartRoutine(Reveal());
    }

    IEnumerator Reveal()
    {
        foreach (var card in cards)
        {
            card.Node.Active = true;
            yield return Wait.RealSeconds(Stagger);
        }
        newsManager.SetNewsArticlesChecked();
    }

    /// <summary>Perhaps while the window is open.</summary>
    protected override void OnApplyInputData()
    {
        if (View != null) OpenWanted();
    }

    void OpenWanted()
    {
        var id = Model.Parameters.ArticleId;
        if (id != 0) (cards.Find(c => c.Article.id == id) ?? cards.Find(c => c.Article.parentId == id))?.OpenArticle();
    }

    void Like()
    {
        selectedArticle?.LikeArticle();
        if (selectedArticle != null) View?.LikeButton.SetLikes(selectedArticle.Article);
    }

    void OpenArticle(DialogNewsArticle card)
    {
        if (View is not { } view) return;
        selectedArticle = card;
        var article = card.Article;
        var action = article.callToAction;
        view.ShowPage(article, newsManager.GetDayText(article.publicationDate), loader);
        view.ShowAction(
            action is { buttonType: not null, buttonAction: not null and not { openCarousel.id: -1 } } ? action.buttonText ?? "" : null, ()
                =>
            {
                Close();
                callToActionManager.PerformAction(action!.buttonAction, null, () =>
                {
                    if (View != null) View.ShowAction(null, null);
                });
            });

        var rest = article.body ?? "";
        while (parser.ImageRegex.Match(rest) is { Success: true } match)
        {
            DialogNewsTextContent.Create(view.Body, match.Groups["front"].Value, urls.OpenURL);
            if (parser.GetImageProperties(match.Groups["fulltag"].Value) is { } properties)
                DialogNewsImageContent.Create(view.Body, properties, loader);
            rest = match.Groups["back"].Value;
        }
        DialogNewsTextContent.Create(view.Body, rest, urls.OpenURL);
    }
}

public class WindowNewsView : WindowView<WindowNewsModel>
{
    const float Width = 592, Height = 604;

    Node articlesHolder = null!, selectedArticleHolder = null!;
    ScrollView list = null!, page = null!;
    PhotoLook headerImage = null!;
    Label articleTitle = null!, postTime = null!, errorLabel = null!;
    Button actionButton = null!;
    NewsEventView events = null!;
    int shown;

    internal Node Top { get; private set; } = null!;
    internal Node Bottom => list.Content!;
    internal Node Body => page.Content!;
    internal Button BackButton { get; private set; } = null!;
    internal LikeButton LikeButton { get; private set; } = null!;

    [ViewTemplate("dialogs/news/DialogNews")]
    static Node Build()
    {
        var view = Build<WindowNewsView>("", Width + 48, Height + 88);
        var body = view.Look.Content;
        view.articlesHolder = Kit.Group(body, "Articles");
        view.list = Kit.Scroll(view.articlesHolder, 10).At(-12, -4, Width + 30, Height + 12);
        view.list.Content!.Get<ColumnLayout>()!.Padding = new(8, 6, 8, 8);
        view.Top = new Node("Top", view.list.Content) { SizeDelta = new(0, DialogNewsArticle.TopHeight + 4) };
        var row = view.Top.Add<RowLayout>();
        row.Spacing = (Width + 15 - 16 - DialogNewsArticle.TopWidth * 3) / 2;
        view.errorLabel = Kit.Paragraph(body, "", Fonts.Heading, Hue.Ink, Align.Center, "Error").At(60, 200, Width - 120, 100);
        view.errorLabel.Upright = Upright.Middle;
        view.errorLabel.Localize("LB_NEWS_ERROR_MESSAGE");

        var holder = view.selectedArticleHolder = Kit.Group(body, "Article");
        view.headerImage = Kit.Photo(holder, name: "Header").At(-6, 2, Width + 12, 194);
        view.events = NewsEventView.Build(view.headerImage.Node, counts: true);
        view.BackButton = Kit.Button(holder, "", ButtonHue.DarkBlue, icon: "back", size: 17, name: "Back").At(6, 14, 112, 44);
        view.articleTitle = Kit.Text(holder, "", Fonts.Heading.At(27), Hue.Ink, Align.Left, "Title").At(0, 208, Width - 112, 36);
        view.postTime = Kit.Text(holder, "", Fonts.Label, Hue.InkSoft, Align.Left, "Day").At(0, 245, 300, 22);
        view.LikeButton = LikeButton.Build(holder).At(Width - 98, 212, 98, 44);
        Kit.Piece(holder, "Line", static (c, r) => c.Round(r, 1, Hue.Paper300), 0, "paper line").At(0, 274, Width, 2);
        view.page = Kit.Scroll(holder, 12, name: "Page").At(0, 284, Width + 12, Height - 284 - 70);
        view.page.Content!.Get<ColumnLayout>()!.Padding = new(0, 0, 8, 8);
        view.actionButton = Kit.Button(holder, "", ButtonHue.Green, size: 24, name: "Action").At(Width / 2 - 150, Height - 58, 300, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowNewsModel model)
    {
        Look.Title = Text("LB_NEWS_DIALOG_TITLE");
        BackButton.SetText(Text("LB_NEWS_BACK"));
    }

    public void ShowError(bool on) => (errorLabel.Node.Active, list.Node.Active) = (on, !on);
    public void ShowList() => SetArticleHolder(true);
    void SetArticleHolder(bool list) => (articlesHolder.Active, selectedArticleHolder.Active) = (list, !list);

    public void ShowPage(Article article, string day, IAssetDownloader<Sprite> loader)
    {
        foreach (var old in Body.Children.ToArray()) old.Destroy();
        (articleTitle.Text, postTime.Text) = (article.title ?? "", day);
        LikeButton.SetLikes(article);
        SetArticleHolder(false);
        page.VerticalPosition = 1;
        events.Show(article, loader);
        LoadHeader(article.headerImage, loader);
    }

    async void LoadHeader(string? address, IAssetDownloader<Sprite> loader)
    {
        var mine = ++shown;
        headerImage.Sprite = null;
        var picture = string.IsNullOrEmpty(address) ? null : (await loader.Download(address)).Data;
        // The player may read another article by now.
        if (!Destroyed && mine == shown) headerImage.Sprite = picture;
    }

    /// <summary>Null: the article leads nowhere, and its text has the room.</summary>
    public void ShowAction(string? text, Action? clicked)
    {
        actionButton.Node.Active = text != null;
        actionButton.SetText(text ?? "");
        actionButton.Clicked = clicked;
        page.At(0, 284, Width + 12, Height - 284 - (text == null ? 0 : 70));
    }

    /// <summary>The list, and beside it an article.</summary>
    [ViewSample("dialogs/news/DialogNews")]
    static void Sample(Node node)
    {
        var page = Templates.Build("dialogs/news/DialogNews", node.Parent!)!;
        foreach (var window in new[] { node, page }) Show(window);
        var (list, open) = (node.Get<WindowNewsView>()!, page.Get<WindowNewsView>()!);
        (node.AnchoredPosition, page.AnchoredPosition) = (new(-329, 0), new(329, 0));
        list.ShowList();
        foreach (var view in new[] { list, open }) view.ShowError(false);
        var articles = Enumerable.Range(0, 5).Select(i
            => DialogNewsArticle.Sample(
                Templates.Build(i < 3 ? DialogNewsArticle.Top : DialogNewsArticle.Regular, i < 3 ? list.Top : list.Bottom)!, i)).ToArray();
        list.ShowFooter(new() { [0] = "", [2] = "", [3] = "" }, static _ => { });
        open.ShowPage(articles[0], Text("LB_NEWS_TODAY"), null!);
        open.headerImage.Sprite = Pictures.Get("art/room-sail");
        open.ShowAction("Set sail", null);
        DialogNewsTextContent.Create(open.Body,
            "Twenty-four islands lie between the pier and the treasure. Each card that you play is wind for your sails.", static _ => { });
    }

    public void ShowFooter(Dictionary<int, string> places, Action<string> open)
    {
        string[] icons = ["chat", "camera", "video", "globe", "players", "mail"];
        var foot = Kit.Sea(Bottom, "Footer").At(0, 0, Width, 70);
        Kit.Text(foot, Text("LB_NEWS_FOOTER_TITLE"), Fonts.Heading.At(19), Hue.Cream, Align.Left).At(20, 0, 220, 70);
        var x = Width - 40f;
        foreach (var (key, address) in places.Where(p => p.Key >= 0 && p.Key < icons.Length).OrderByDescending(p => p.Key))
        {
            Kit.IconButton(foot, icons[key], key % 2 == 0 ? ButtonHue.Blue : ButtonHue.DarkBlue, () => open(address), round: true)
                .Centred(x, 35, 50);
            x -= 62;
        }
    }
}
