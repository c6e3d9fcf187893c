using System.Collections;
using System.Globalization;
using Orb.Common.CurrentUser;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Localization.Core;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;
using SLoadedSync = Orb.Bingo.AutoOpen.SLoadedSync;

namespace Orb.Common.News;

public class NewsConfig : Config
{
    [Config(Name = "NEWS_PULL_TIME_SEC")] public int NewsPullTimeSec { get; set; } = 3600;
    [Config(Name = "ENABLE_NEWS_FOOTER")] public bool EnableFooter { get; set; }
    [Config(Name = "ENABLE_NEWS_LIKES")] public bool EnableLikes { get; set; }
    [Config(Name = "ENABLE_NEWS_SECTION")] public bool EnableSection { get; set; }

    /// <summary>The operator's other places, by the number of their picture.</summary>
    [Config(Name = "NEWS_SOCIAL_ICON_ACTION_", AggregateByPrefix = true)]
    public Dictionary<int, string>? SocialIconsHyperlinks { get; set; }
}

public class NewsUserConfig : PropertyUserConfig
{
    /// <summary>Numbers of all articles that the player has seen, with commas between them.</summary>
    [UserConfigProperty("USER_CFG_NEWS_ARTICLES_READ", false, false)]
    public ReactiveProperty<string> CheckedNewsArticles { get; } =
        new("");
}

/// <summary>Fetches the articles again and again, and knows which ones the player has seen.</summary>
public class NewsManager : INewsManager, IClearable, IDisposable
{
    const int MIN_VALID_NEWS_UNIX_TIMESTAMP = 946681260;

    /// <summary>Seconds between two fetches at least, whatever the settings say.</summary>
    const int ShortestPull = 10;

    /// <summary>Seconds for which the window waits for the first articles. After that it says that there are none.</summary>
    const double Patience = 5;

    readonly NewsProxy _newsProxy;
    readonly INewsHtmlParser _parser;
    readonly NewsConfig _config;
    readonly NewsUserConfig _userConfig;
    readonly ICurrentUserManager _currentUserManager;
    readonly IWindowManager _windowManager;
    readonly ILocalizationManager _texts;
    readonly ISignalSender _signalSender;
    readonly IMessageSubscriber _messageSubscriber;
    Routine? _polling;
    bool _isNewsSetup;

    /// <summary>The article at which the window will open as soon as there are some.</summary>
    int? _awaited;

    public NewsManager(NewsProxy newsProxy, INewsHtmlParser parser, NewsConfig config, NewsUserConfig userConfig,
        ICurrentUserManager currentUserManager, IWindowManager windowManager, ILocalizationManager texts,
        ISignalSender signalSender, IMessageSubscriber messageSubscriber)
    {
        _newsProxy = newsProxy;
        _parser = parser;
        _config = config;
        _userConfig = userConfig;
        _currentUserManager = currentUserManager;
        _windowManager = windowManager;
        (_texts, _signalSender, _messageSubscriber) = (texts, signalSender, messageSubscriber);
        _newsProxy.OnGetNewsSucceed += OnGetNewsSucceed;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose()
    {
        _newsProxy.OnGetNewsSucceed -= OnGetNewsSucceed;
        _messageSubscriber.UnsubscribeAll(this);
        _polling?.Stop();
    }

    public bool Enabled => _config.EnableSection;
    public IReadOnlyList<Article> Articles { get; private set; } = [];
    public IReadOnlyList<Article> NewArticles { get; private set; } = [];
    public event Action<IReadOnlyList<Article>>? NewArticlesCountChanged;

    // ---- fetching

    void OnLoaded(SLoadedSync message)
    {
        if (message.Reconnection) return;
        if (_polling == null) _polling = Routines.Run(Poll());
        else Fetch();
    }

    IEnumerator Poll()
    {
        while (true)
        {
            Fetch();
            yield return Wait.Seconds(Math.Max(ShortestPull, _config.NewsPullTimeSec));
        }
    }

    void Fetch()
    {
        if (Enabled && _currentUserManager.Id > 0) _newsProxy.GetNewsRequest(_currentUserManager.Id);
    }

    void OnGetNewsSucceed(NewsResponse? response)
    {
        if (response?.articles == null) return;
        var seen = Seen;
        List<Article> received = [.. response.articles.OfType<Article>()];
        foreach (var article in received)
        {
            article.newArticle = !seen.Contains(article.id);
            article.hasLikedLocally = GetArticle(article.id)?.hasLikedLocally;
            article.body = _parser.ParseHTMLToRichText(article.body ?? "");
        }
        Articles = [.. received.OrderByDescending(a => a.publicationDate).ThenByDescending(a => a.sticky)];
        _isNewsSetup = true;
        if (!received.Exists(a => a.newArticle)) return;
        NewArticles = [.. received.Where(a => a.newArticle).OrderByDescending(a => a.publicationDate)];
        NewArticlesCountChanged?.Invoke(NewArticles);
        OrbLog.Log(LogType.News, LogLevel.Info, "updated: {0}", string.Join(',', received.Select(a => a.id)));
    }

    List<int> Seen =>
    [
        .. _userConfig.CheckedNewsArticles.Value.Split(',').Select(piece => int.TryParse(piece, out var id) ? id : (int?)null).OfType<int>()
    ];

    public void SetNewsArticlesChecked()
    {
        var seen = Seen;
        foreach (var article in Articles)
        {
            if (!seen.Contains(article.id)) seen.Add(article.id);
            article.newArticle = false;
        }
        NewArticles = [.. NewArticles.Where(a => !Articles.Contains(a))];
        _userConfig.CheckedNewsArticles.Value = string.Join(',', seen);
        NewArticlesCountChanged?.Invoke(NewArticles);
    }

    public void LikeArticleRequest(Article article)
    {
        var request = _signalSender.GetSignal<LikeArticleRequest>();
        (request.ArticleId, request.HasLikedLocally) = (article.id, article.hasLikedLocally);
        _signalSender.Send(request);
    }

    // ---- showing

    public void ShowNewsDialog(int articleId)
    {
        if (!Enabled) return;
        var parameters = new WindowNewsParameters { ArticleId = articleId };
        if (_windowManager.GetActiveWindow() is { Controller: WindowNewsController } open)
        {
            open.WindowManipulation.ApplyInputData(parameters);
            return;
        }
        OrbLog.Log(LogType.News, LogLevel.Info, "ShowNews Start, _isNewsSetup {0}", _isNewsSetup);
        var waits = _awaited != null;
        _awaited = articleId;
        if (!waits) Routines.Run(ShowNews());
    }

    /// <summary>However often the player asks meanwhile, one window opens.</summary>
    IEnumerator ShowNews()
    {
        if (!_isNewsSetup) Fetch();
        for (var end = Clock.RealNow + Patience; !_isNewsSetup && _awaited != null && Clock.RealNow < end;) yield return null;
        if (_awaited is not { } id) yield break;
        _awaited = null;
        _windowManager.ForceOpen<WindowNewsController>(new WindowNewsParameters { ArticleId = id });
    }

    public string GetDayText(int publicationDate)
    {
        if (publicationDate <= MIN_VALID_NEWS_UNIX_TIMESTAMP) return "";
        var zone = Epoch.Device.LocalTimeZone;
        var day = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(publicationDate), zone).Date;
        return (Epoch.Device.GetLocalNow().Date - day).Days switch
        {
            < 0 => "",
            0 => _texts.GetTextValue("LB_NEWS_TODAY"),
            1 => _texts.GetTextValue("LB_NEWS_YESTERDAY"),
            var days => _texts.GetTextValue("LB_NEWS_X_DAYS_AGO", new KeyValuePair("days", days.ToString(CultureInfo.InvariantCulture))),
        };
    }

    public Article? GetArticle(int articleId) => Articles.FirstOrDefault(a => a.id == articleId);

    public void Clear()
    {
        Articles = [];
        NewArticles = [];
        _awaited = null;
        _isNewsSetup = false;
        NewArticlesCountChanged?.Invoke(NewArticles);
    }
}

public class NewsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<NewsProxy>();
        Container.BindWindow<WindowNewsController>("dialogs/news/DialogNews");
        Container.Bind<NewsHtmlParser>();
        Container.Bind<NewsManager>();
    }
}
