using Orb.Bingo.Game;
using Orb.Bingo.Toast;
using Orb.Common.Client.content;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Game.Kit;

namespace Orb.Common.News;

public class NewsToastConfig : Config
{
    [Config(Name = "NEWS_NOTIFICATION_DELAY_SEC")] public int ToasterShowTime { get; set; } = 5;
    [Config(Name = "ENABLE_NEWS_NOTIFICATION")] public bool EnableNotification { get; set; }
}

public interface INewsToastManager : IDisposable, IClearable;

/// <summary>
/// Announces each new article once, one at a time. Neither a round from its card sale on nor a window is disturbed.
/// </summary>
public class NewsToastManager : INewsToastManager
{
    /// <summary>Seconds: one window often follows another.</summary>
    const double AfterWindows = 1;

    readonly INewsManager _newsManager;
    readonly IToastManager _toastManager;
    readonly ISignalSubscriber _signals;
    readonly NewsToastConfig _config;
    readonly IQuietMoments _quietMoments;
    readonly Lazy<ContentPane> _contentPane;
    readonly HashSet<int> _announced = [];
    bool _hasScreen, _postponed;

    public NewsToastManager(INewsManager newsManager, IToastManager toastManager, ISignalSubscriber signals, NewsToastConfig config,
        IQuietMoments quietMoments, Lazy<ContentPane> contentPane)
    {
        _newsManager = newsManager;
        _toastManager = toastManager;
        _signals = signals;
        _config = config;
        _quietMoments = quietMoments;
        _contentPane = contentPane;
        _newsManager.NewArticlesCountChanged += ShowNewsToast;
        _signals.Subscribe<ScreenChangeSignal>(OnScreenChange);
    }

    void OnScreenChange(ScreenChangeSignal signal)
    {
        _hasScreen = true;
        if (!_postponed) return;
        _postponed = false;
        ShowNewsToast(_newsManager.NewArticles);
    }

    void ShowNewsToast(IReadOnlyList<Article> newArticles)
    {
        if (_hasScreen && _config.EnableNotification && newArticles.Count > 0)
            Delay.Call(AfterWindows, () => _quietMoments.Run(Announce));
    }

    void Announce()
    {
        // Whoever has gone to the event isn't called away from it; the news is often of just that.
        _postponed = _contentPane.Value.IsScreenEventVisible;
        if (!_postponed && _newsManager.NewArticles.FirstOrDefault(a => _announced.Add(a.id)) is { } article)
            _toastManager.OpenToast(new NewArticleToastOpenData(article.id));
    }

    public void Clear() => _announced.Clear();

    public void Dispose()
    {
        Clear();
        _newsManager.NewArticlesCountChanged -= ShowNewsToast;
        _signals.UnsubscribeAll(this);
    }
}

public class NewArticleToastOpenData(int articleId) : ToastOpenData
{
    public int ArticleId => articleId;
}

public class NewArticleToastModel : ToastModel<NewArticleToastOpenData>;

public class NewArticleToastView : ToastView<NewArticleToastModel, NewArticleToastOpenData>;

public class NewArticleToastController : ToastController<NewArticleToastView, NewArticleToastModel, NewArticleToastOpenData>
{
    [Inject] readonly INewsManager _newsManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;
    [Inject] readonly NewsToastConfig _config = null!;

    protected override void OnApplyView(NewArticleToastView view)
    {
        Model.LifeTime = _config.ToasterShowTime;
        Model.Icon.Value = Pictures.Get("icons/news");
        (Model.GreenButtonEnabled.Value, Model.RedButtonEnabled.Value) = (true, false);
        Model.TitleText.Value = _texts.GetTextValue("LB_NEWS_NOTIFICATION_TITLE");
        // It may have been taken back meanwhile.
        Model.DescriptionText.Value = _newsManager.GetArticle(Model.OpenData.ArticleId)?.title ?? "";
        Model.GreenButtonText.Value = _texts.GetTextValue("LB_NEWS_READ_MORE");
        base.OnApplyView(view);
    }

    protected override void ButtonGreenClick()
    {
        base.ButtonGreenClick();
        Close();
        _newsManager.ShowNewsDialog(Model.OpenData.ArticleId);
    }
}

public class NewsToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<NewArticleToastController, NewArticleToastView, NewArticleToastOpenData>();
        Container.Bind<NewsToastManager>();
    }
}
