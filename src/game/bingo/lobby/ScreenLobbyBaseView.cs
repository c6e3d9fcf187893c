using System.Globalization;
using Orb.Bingo.Backgrounds;
using Orb.Common.Banners;
using Orb.Common.Client.content;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Gift.Hourly;
using Orb.Common.News;
using Orb.Common.Util;
using Orb.Common.WheelOfFortune;
using Orb.Game.Kit;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyBaseView : RectTransformPanel
{
    const double FadeTime = .25;

    public Node backgroundContainer = null!, bannersContainer = null!, panelRoomlistContainer = null!;
    public Button buttonNews = null!;
    public WheelOfFortuneButton buttonWOF = null!;
    public BadgeLook buttonNewsNotification = null!;
    public float bannerStaggerTimeStep = .5f;

    [Inject(Optional = true)] readonly Container? _container = null;
    protected T Service<T>() => _container!.Resolve<T>();

    /// <summary>A background stands, with this id.</summary>
    public event Action<int>? BackgroundUpdated;

    int? _wantedBackground;

    /// <summary>The one that stands.</summary>
    public int? BackgroundId { get; private set; }

    public Node PanelRoomListContainer => panelRoomlistContainer;
    public Node BannersContainer => bannersContainer;
    public float BannerStaggerTimeStep => bannerStaggerTimeStep;

    public virtual void Init(ContentPane contentPane)
    {
        UpdateBackground();
        var news = Service<INewsManager>();
        buttonNews.Node.Active = news.Enabled;
        if (news.Enabled)
        {
            buttonNews.SetText(Text("LB_NEWS_NEWS_BUTTON"));
            buttonNews.Clicked += () => news.ShowNewsDialog(0);
            news.NewArticlesCountChanged += UpdateNewsButton;
            UpdateNewsButton([.. news.Articles.Where(a => a.newArticle)]);
        }
        buttonWOF.Init(Service<WheelOfFortuneConfig>(), Service<IHourlyGiftManager>());
    }
    void UpdateNewsButton(IReadOnlyList<Article> articles) => buttonNewsNotification.Text =
        articles.Count < 1 ? "" : articles.Count.ToString(CultureInfo.InvariantCulture);

    // ---- background

    public void UpdateBackground() => UpdateBackground(Service<LobbyConfig>().BackgroundId);

    public void UpdateBackground(int backgroundId)
    {
        if (backgroundId == _wantedBackground) return;
        _wantedBackground = backgroundId;
        Service<IAssetBundleBackgrounds>().GetBackground(backgroundId, background =>
        {
            // It may come late, when another one is wanted.
            if (Destroyed || backgroundId != _wantedBackground)
            {
                background.Node.Destroy();
                return;
            }
            Node[] former = [.. backgroundContainer.Children];
            backgroundContainer.AddChildAndReset(background, AnchorVertical.Stretch, AnchorHorizontal.Stretch);
            if (former.Length > 0 && Node.ActiveInTree) Fade(background.Node, former);
            else
                foreach (var old in former)
                    old.Destroy();
            BackgroundId = backgroundId;
            BackgroundUpdated?.Invoke(backgroundId);
        });
    }

    static void Fade(Node next, Node[] former)
    {
        next.GetOrAdd<CanvasGroup>().Alpha = 0;
        next.FadeTo(1, FadeTime).RealTime().OnComplete(() =>
        {
            foreach (var old in former) old.Destroy();
        });
    }

    // ---- banners

    public virtual void SetBanners(IReadOnlyList<BannerController> banners)
    {
        for (var i = 0; i < banners.Count; i++)
        {
            var banner = banners[i];
            bannersContainer.AddChild(banner.View);
            banner.View.ToggleAnimation(banner.Model.IsAnimated);
            if (banner.Model.IsAnimated) banner.View.StartAnimation(i * bannerStaggerTimeStep);
        }
        bannersContainer.Active = banners.Count > 0;
    }
}
