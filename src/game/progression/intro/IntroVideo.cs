using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Client.content;
using Orb.Common.Util;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.IntroVideo;

public enum LogType { IntroVideo = 0 }

public class IntroVideoConfig : Config
{
    [Config(Name = "ENABLE_INTRO_VIDEO")] public bool EnableIntroVideo { get; set; }
    [Config(Name = "ENABLE_INTRO_VIDEO_ADMIN_ONLY")] public bool EnableIntroVideoAdminOnly { get; set; } = true;
    [Config(Name = "ENABLE_INTRO_VIDEO_SKIP_BUTTON")] public bool EnableIntroVideoSkipButton { get; set; } = true;
    [Config(Name = "INTRO_VIDEO_MIN_LEVEL")] public int IntroVideoMinLevel { get; set; }
    [Config(Name = "INTRO_VIDEO_MAX_LEVEL")] public int IntroVideoMaxLevel { get; set; } = 999;
    [Config(Name = "INTRO_VIDEO_URL")] public string IntroVideoUrl { get; set; } = "https://localhost/bingo_card_selector/en/Playlist.m3u8";
    [Config(Name = "INTRO_VIDEO_ID")] public int IntroVideoId { get; set; } = 1;

    /// <summary>Seconds from the first picture on.</summary>
    [Config(Name = "INTRO_SKIP_BUTTON_VISIBLE_AFTER_SEC")] public int IntroSkipButtonVisibleAfterSec { get; set; } = 5;
    [Config(Name = "ENABLE_INTRO_VIDEO_AFTER_WOF")] public bool EnableIntroVideoAfterWOF { get; set; } = true;

    /// <summary>In hundredths.</summary>
    [Config(Name = "INTRO_VIDEO_VOLUME_PERCENT")] public int IntroVideoVolume { get; set; } = 100;
    public float GetIntroVideoVolume => IntroVideoVolume / 100f;
}

public class IntroVideoUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_INTRO_VIDEO_LAST_WATCHED_ID", false, false)]
    public ReactiveProperty<int> UserCfgIntroVideoLastWatchedId { get; } = new(0);
}

public interface IIntroVideoManager
{
    /// <summary>It waits for the wheel of fortune.</summary>
    bool IsShowAfterWOF { get; }

    /// <summary>From the moment when it is wanted until it is over.</summary>
    bool IsShown { get; }

    /// <summary>Each film once for each player, and not for all of them.</summary>
    bool TryShowIntroVideoScreen();
}

public abstract class IntroVideoManager(
    IntroVideoConfig config,
    IntroVideoUserConfig userConfig,
    ICurrentUserExperienceManager experience,
    ICurrentUserMembershipManager membership) : IIntroVideoManager
{
    public bool Enabled => config.EnableIntroVideo
        || config.EnableIntroVideoAdminOnly && membership.CurrentUserMembership.HasFlag(Flags.Admin);
    public bool IsShowAfterWOF => config.EnableIntroVideoAfterWOF;

    /// <summary>The player is one for whom the film is, and hasn't seen it.</summary>
    protected bool IsWanted => Enabled && experience.GetLevelExperienceData().Level is var level && level >= config.IntroVideoMinLevel
        && level <= config.IntroVideoMaxLevel
        && config.IntroVideoId != userConfig.UserCfgIntroVideoLastWatchedId.Value && !string.IsNullOrEmpty(config.IntroVideoUrl);

    public abstract bool IsShown { get; }
    public abstract bool TryShowIntroVideoScreen();
}

public class IntroVideoManagerMobile(
    IntroVideoConfig config,
    IntroVideoUserConfig userConfig,
    ICurrentUserExperienceManager experience,
    ICurrentUserMembershipManager membership,
    IWindowManager windowManager,
    IInvitations invitations,
    ISignalSubscriber signals,
    Lazy<ContentPane> contentPane) : IntroVideoManager(config, userConfig, experience, membership)
{
    WindowIntroVideoController? film;

    public override bool IsShown => film is { State: not (WindowState.Close or WindowState.SilentClose) };

    public override bool TryShowIntroVideoScreen()
    {
        if (!IsWanted) return false;
        invitations.Add(Invitation.Film, Show);
        return true;
    }

    bool Show()
    {
        // Whoever has gone to a room already wants to buy cards there.
        if (!IsWanted || contentPane.Value.IsScreenGameVisible || IsShown) return false;
        signals.Subscribe<ScreenChangeSignal>(OnScreenChange);
        film = windowManager.DeferredOpen<WindowIntroVideoController>();
        return film != null;
    }

    /// <summary>He is on his way there.</summary>
    void OnScreenChange(ScreenChangeSignal signal)
    {
        signals.Unsubscribe<ScreenChangeSignal>(OnScreenChange);
        film?.Close();
        film = null;
    }
}

public class WindowIntroVideoModel : WindowModel;

[WindowLayer(WindowLayer.Dialog)]
public class WindowIntroVideoController : WindowController<WindowIntroVideoView, WindowIntroVideoModel>
{
    /// <summary>Seconds for the first picture. Nobody waits longer for a film that he hasn't asked for.</summary>
    const double Patience = 10;

    [Inject] readonly IntroVideoConfig _config = null!;
    [Inject] readonly IntroVideoUserConfig _userConfig = null!;
    Delay? _pending;

    protected override void OnOpen()
    {
        if (View is not { } view) return;
        view.SkipVideoClicked += Skip;
        view.MediaPlayerEvent += OnMediaPlayerEvent;
        _pending = Delay.Call(Patience, Skip);
        view.Film.AudioVolume = _config.GetIntroVideoVolume;
        view.Film.Open(_config.IntroVideoUrl);
    }

    void OnMediaPlayerEvent(PictureShow film, MediaEvent type, string? error)
    {
        OrbLog.Log(LogType.IntroVideo, "type: {0}, errorCode: {1}", type, error);
        if (type != MediaEvent.FirstFrameReady) Close();
        else
        {
            _pending?.Cancel();
            if (_config.EnableIntroVideoSkipButton) _pending = Delay.Call(_config.IntroSkipButtonVisibleAfterSec, () => View?.ShowSkip());
        }
    }

    void Skip()
    {
        View?.Film.Stop();
        Close();
    }

    protected override void OnCloseView(WindowIntroVideoView view)
    {
        _pending?.Cancel();
        view.MediaPlayerEvent -= OnMediaPlayerEvent;
        view.Film.Stop();
        _userConfig.UserCfgIntroVideoLastWatchedId.Value = _config.IntroVideoId;
        base.OnCloseView(view);
    }
}

public class WindowIntroVideoView : WindowView<WindowIntroVideoModel>
{
    const float Width = 1120, Height = 630, Rim = 6;
    const double Impatience = 1;

    Button skip = null!;
    Node letters = null!;
    Animator screen = null!;

    public event Action? SkipVideoClicked;
    public event Action<PictureShow, MediaEvent, string?>? MediaPlayerEvent;

    internal PictureShow Film { get; private set; } = null!;

    [ViewTemplate("IntroVideoWindow")]
    static Node Build()
    {
        var view = Build<WindowIntroVideoView>();
        view.letters = HoppingLetters.BuildLate(view.Node);
        var screen = Kit.Piece(view.Node, "Screen", static (c, r) =>
        {
            c.Shadow(r, 9, 14, 30, .6f);
            c.Round(r, 9, Hue.SunLight, Hue.Brass);
            c.Round(r.Inset(Rim), 0, Hue.Sea600, Hue.Sea900);
        }, 60, "cinema").Node;
        screen.Dock(.5f, .5f, 0, 0, Width + Rim * 2, Height + Rim * 2);
        view.Film = PictureShow.Build(screen);
        view.Film.Inside(Rim, Rim, Rim, Rim);
        view.skip = Kit.Button(screen, "", ButtonHue.DarkBlue, icon: "next", name: "Skip");
        view.skip.Node.Dock(1, 1, -22, -22, 168, 46);
        view.skip.Node.Add<EscapeKey>();
        view.skip.Node.Active = false;
        view.screen = screen.Add<Animator>().Intro("Dark");
        view.screen.RealTime = true;
        view.screen.State("Dark").Fade(screen, 0, time: 0);
        view.screen.State("Lit", .3).Fade(screen, 1).Scale(screen, Ease.OutBack, (0, .9f), (.3, 1));
        var motion = view.Node.Add<Animator>().Flag("Open", on: "Open", off: "Closed").Intro("Open");
        motion.RealTime = true;
        motion.State("Closed", .2).Fade(view.Node, 0, Ease.InQuad);
        motion.State("Open", .01).Fade(view.Node, 1, time: .01);
        view.Node.Add<AnimatorTransitionController>().Animator = motion;
        return view.Node;
    }

    protected override void OnApplyModel(WindowIntroVideoModel model)
    {
        Film.Happened += (type, error) =>
        {
            if (type == MediaEvent.FirstFrameReady) ShowScreen();
            MediaPlayerEvent?.Invoke(Film, type, error);
        };
        // Whoever doesn't want to wait for it presses anywhere.
        Tween.Call(Impatience, () => CloseOnClickOutside = letters.Active).RealTime().On(this);
        skip.SetText(Text("LB_INTRO_VIDEO_SKIP"));
        skip.Clicked = () => SkipVideoClicked?.Invoke();
    }

    /// <summary>There is nothing to see before the first picture.</summary>
    void ShowScreen()
    {
        letters.Active = CloseOnClickOutside = false;
        screen.Play("Lit");
    }

    internal void ShowSkip() => skip.Node.Active = true;

    [ViewSample("IntroVideoWindow")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowIntroVideoView>()!.ShowScreen();
        node.Get<WindowIntroVideoView>()!.ShowSkip();
        node.Get<WindowIntroVideoView>()!.Film.Sample();
    }
}

public class IntroVideoInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IntroVideoManagerMobile>().Lazy();
        Container.BindWindow<WindowIntroVideoController>("IntroVideoWindow");
    }
}
