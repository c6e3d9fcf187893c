using System.Globalization;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Backgrounds;
using Orb.Common.News;
using Orb.Common.Client.content.header;
using Orb.Bingo.Pomby;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Banners;
using Orb.Common.Util;
using Orb.Common.WheelOfFortune;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Welcome;

public class WelcomeWindowView : WindowView<WelcomeWindowModel>
{
    const float TileWidth = 104, TileHeight = 112;

    [Inject(Optional = true)] readonly ITutorialManager? tutorials = null;

    public Button play = null!, feedback = null!, revertToFlash = null!, playDouble = null!, buttonNews = null!;
    public WheelOfFortuneButton buttonWheelOfFortune = null!;
    public float bannerStaggerTimeStep = .5f;
    AdvertisementVideoButtonMobileView videoItem = null!;
    BadgeLook buttonNewsNotification = null!;
    Node bannersContainer = null!, welcomePomby = null!, backgroundContainer = null!;
    PombyController? pomby;
    Particles fireworks = null!;

    public event Action? PlayPressed;
    public Node FrameGiftTimer { get; private set; } = null!;

    [ViewTemplate("lobby/background_main_windows")]
    static Node Build()
    {
        var view = Build<WelcomeWindowView>();
        var node = view.Node;
        // Nothing behind it can be pressed.
        node.Add<HitArea>();
        view.backgroundContainer = Kit.Group(node, "Background");
        view.welcomePomby = new Node("Mascot", node).Dock(.5f, 0, 330, 150, 300, 400);
        Kit.Logo(new Node("Sign", node).Dock(.5f, 1, -110, 0, 0, 0), 0, 80, .92f);
        view.fireworks = Kit.Confetti(new Node("Fireworks", node).Dock(.5f, 1, -110, -170, 0, 0));
        view.play = Kit.Button(node, "", ButtonHue.Green, () => view.PlayPressed?.Invoke(), size: 38, name: "Play");
        view.play.Node.Dock(.5f, .5f, -110, -44, 340, 96);
        view.play.Caption().Localize("LB_PLAY");
        Kit.Group(view.play.Node, "Shine").Add<ShineLook>();
        view.FrameGiftTimer = new Node("Gift", node).Dock(.5f, .5f, -110, -126, 200, 40);
        GiftTimerViewPhone.Pill(view.FrameGiftTimer);

        var dock = new Node("Dock", node).Dock(0, 0, 22, 16, 0, TileHeight);
        dock.Add<RowLayout>().Spacing = 10;
        dock.Add<FitContent>().Width = Fit.Preferred;
        // A tile like the others, as phones have it; the wide lobby's is smaller.
        view.buttonWheelOfFortune = WheelOfFortuneButton.BuildTile().Get<WheelOfFortuneButton>()!;
        view.buttonWheelOfFortune.Node.SetParent(dock);
        var video = Tile("video", ButtonHue.Green, "LB_FREE_COINS");
        view.videoItem = video.Node.Add<AdvertisementVideoButtonMobileView>();
        (view.videoItem.videoBtn, view.videoItem.Words) = (video, "LB_FREE_COINS");
        view.buttonNews = Tile("news", ButtonHue.DarkBlue, "LB_NEWS_NEWS_BUTTON");
        view.buttonNewsNotification = Kit.Badge(view.buttonNews.Node, "", -8, -6);
        view.feedback = Tile("mail", ButtonHue.Blue, "LB_FEEDBACK");
        view.revertToFlash = Tile("back", ButtonHue.Gray, "LB_RETURN_TO_OLD_VERSION");
        view.playDouble = Tile("double", ButtonHue.Red, "LB_DOUBLE_BINGO");
        view.bannersContainer = new Node("Banners", node).Dock(1, 0, -22, 16, 0, TileHeight);
        view.bannersContainer.Add<RowLayout>().Spacing = 14;
        view.bannersContainer.Add<FitContent>().Width = Fit.Preferred;
        return node;

        Button Tile(string icon, ButtonHue hue, string text)
        {
            var tile = Kit.Tile(dock, icon, "", hue, name: icon).At(0, 0, TileWidth, TileHeight);
            tile.Caption().Localize(text);
            return tile;
        }
    }

    protected override void OnApplyModel(WelcomeWindowModel model) => videoItem.Init(PlacementName.SHOP);
    protected override void OnShowBeginEvent() => fireworks.Celebrate();

    /// <summary>A button that not every operator has.</summary>
    public void Offer(Button button, bool shown, Action pressed)
    {
        button.Node.Active = shown;
        button.Clicked = pressed;
    }

    public void ShowNewArticles(IReadOnlyList<Article> articles)
        => buttonNewsNotification.Text = articles.Count == 0 ? "" : articles.Count.ToString(CultureInfo.InvariantCulture);

    public void SetPomby(PombyController? mascot)
    {
        if (mascot == null || Destroyed) return;
        pomby?.Node.Destroy();
        pomby = mascot.Node.Clone(welcomePomby).Get<PombyController>()!;
        pomby.Node.Dock(.5f, 0);
        pomby.PlayAnimation("Show");
    }

    /// <summary>The host is in one place at a time: while he explains something, he isn't at home.</summary>
    protected override void OnUpdate() => welcomePomby.Active = tutorials?.CurrentTutorial == null;

    public void SetBackground(BackgroundView background)
    {
        if (Destroyed)
        {
            background.Node.Destroy();
            return;
        }
        foreach (var former in backgroundContainer.Children.ToArray()) former.Destroy();
        background.Node.SetParent(backgroundContainer);
        background.Node.Stretch();
        background.SetLogoActive(false);
    }

    public void SetBanners(IReadOnlyList<BannerController> banners)
    {
        bannersContainer.Active = banners.Count > 0;
        for (var i = 0; i < banners.Count; i++)
        {
            var (view, model) = (banners[i].View, banners[i].Model);
            bannersContainer.AddChild(view);
            view.ToggleAnimation(model.IsAnimated);
            if (model.IsAnimated) view.StartAnimation(i * bannerStaggerTimeStep);
        }
    }

    [ViewSample("lobby/background_main_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<WelcomeWindowView>()!;
        view.SetBackground(Templates.Build("Background")!.Get<BackgroundView>()!);
        view.SetPomby(Templates.Build("pomby/1/Pomby")!.Get<PombyController>());
        foreach (var button in new[] { view.feedback, view.revertToFlash, view.playDouble }) button.Node.Active = false;
        view.buttonNewsNotification.Text = "2";
        WindowView<WelcomeWindowModel>.Show(node);
    }
}
