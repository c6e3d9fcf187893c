using System.Collections;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Common.WheelOfFortune;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

public class WindowWheelOfFortuneModel : ParameterizedWindowModel<WindowWheelOfFortuneParameters>;

/// <summary>A wheel on the pier by night, the host beside it, and between the curtains whatever was won.</summary>
public class WindowWheelOfFortuneView : WindowView<WindowWheelOfFortuneModel>
{
    public const string Template = "WheelOfFortune/WheelOfFortuneWheel_";

    Button spin = null!;
    [NotCopied] Button? hub;
    WheelOfFortuneWheel wheel = null!;
    WheelOfFortuneResults results = null!;
    WheelOfFortuneRespin respin = null!;
    WheelOfFortuneSpinwin spinwinPanel = null!;
    Animator animator = null!;
    Curtains _curtains = null!;
    Caption vipBannerLabel = null!, svipBannerLabel = null!, giftLabelText = null!;
    BadgeLook counterLabel = null!;
    Node _backgroundContainer = null!, _titleContainer = null!, _pombyContainer = null!;
    bool _isNewSpinReceived, furnished;
    TitleComponent? _titleComponent;
    IPombyComponent? _pombyComponent;
    [NotCopied] Routine? resolving;

    [Inject(Optional = true)] readonly WheelOfFortuneConfig? _wheelOfFortuneConfig = null;
    [Inject(Optional = true)] readonly IWheelOfFortuneManager? _manager = null;
    [Inject(Optional = true)] readonly ICurrentUserMembershipManager? _membershipManager = null;

    public event Action? OnShowingBegin, OnShowingEnd, OnHidingBegin, OnSpinClicked, OnHideResults, OnCloseClicked;
    public event Action<bool>? OnSpinFinishedEvent;

    public bool IsSpinning => wheel.IsSpinning;
    bool ClickToStop => _wheelOfFortuneConfig?.EnableClickToStop == true;

    // ---- building

    [ViewTemplate(Template + "classic")] static Node Classic() => Build("classic");
    [ViewTemplate(Template + "silver")] static Node Silver() => Build("silver");
    [ViewTemplate(Template + "diamond")] static Node Diamond() => Build("diamond");

    static Node Build(string metal)
    {
        var view = Build<WindowWheelOfFortuneView>();
        var scene = Kit.Group(view.Node, "Scene");
        view._backgroundContainer = Kit.Group(scene, "Background");
        view.wheel = WheelScene.Wheel(scene, metal);
        BuildFoot(view, scene);
        view._pombyContainer = Kit.Group(scene, "Pomby").At(652, 404, 246, 328);
        view.respin = WheelOfFortuneRespin.Build(scene);
        view.spinwinPanel = WheelOfFortuneSpinwin.Build(scene);
        view.results = WheelOfFortuneResults.Build(scene);
        WheelScene.SideCurtains(scene);
        view._titleContainer = Kit.Group(scene, "Title");
        view.CloseWindowButton = WheelScene.Close(scene);
        view._curtains = Curtains.Build(view.Node, scene);

        var motion = view.animator = Kit.Group(view.Node, "Motion").Add<Animator>();
        motion.State("rest");
        motion.State("wof_wheel_appear", .6).Scale(view.wheel.Node, Ease.OutBack, (0, .5f), (.6, 1));
        // It swings back before it turns.
        motion.State("spin", .3).Turn(view.wheel.Node, Ease.InOutSine, (0, 0), (.16, -7), (.3, 0)).Call(.3, view.OnSpinBegun);
        motion.State("brake");
        motion.State("endSpin");
        WindowWOFTransitionController.Build(view.Node, Curtains.Whole, Curtains.Close + .2);
        return view.Node;
    }

    /// <summary>The foot of the wheel: the button, what is left to spin, and why the player may.</summary>
    static void BuildFoot(WindowWheelOfFortuneView view, Node scene)
    {
        var foot = Kit.Sign(scene, "Foot", 20, bolts: false).At(WheelScene.X - 214, 664, 428, 78);
        view.spin = Kit.Button(foot, "", size: 25, name: "Spin").At(102, 10, 224, 58);
        view.counterLabel = Kit.Badge(view.spin.Node, name: "Counter");
        view.giftLabelText = Fact("gift", 8, "Gift");
        view.vipBannerLabel = Fact("vip", 334, "Vip");
        view.svipBannerLabel = Fact("crown", 334, "SuperVip");

        Caption Fact(string icon, float x, string name)
        {
            var fact = Kit.Caption(foot, icon, "", Fonts.Label.At(14), Hue.SunLight, iconSize: 26, gap: 4, name: name)
                .At(x, 10, 86, 58);
            fact.Node.Active = false;
            return fact;
        }
    }

    // ---- opening and closing

    protected override void OnShowBeginEvent()
    {
        base.OnShowBeginEvent();
        // It comes back after another window has been in front.
        if (!furnished) Furnish(Model.Parameters);
        furnished = true;
        _pombyComponent?.Setup(_wheelOfFortuneConfig?.PombyAnimation ?? true);
        ShowTitle(Model.Parameters.Text);
        Lock();
        OnShowingBegin?.Invoke();
        if (!Model.Parameters.ShowCurtains) animator.Play("wof_wheel_appear", .25);
        else if (Model.Parameters.FullCurtainsAnimation) ShowHideCurtainsOnWindowOpening();
        else HideCurtains();
    }

    void Furnish(WindowWheelOfFortuneParameters from)
    {
        if (from.Background.Background is { } background)
        {
            background.Node.SetParent(_backgroundContainer);
            background.Node.Stretch();
            if (background.Get<Canvas>() is { } canvas) canvas.OverrideSorting = false;
            if (from.Background.IsDefault) background.SetBackgroundColor(from.Background.DefaultBackColor);
        }
        _titleComponent = from.Text.Title;
        _titleComponent?.Node.SetParent(_titleContainer);
        _titleComponent?.Node.Stretch();
        from.Pomby.Pomby?.SetParent(_pombyContainer);
        from.Pomby.Pomby?.Stretch();
        if (from.Pomby.IsDefault) _pombyComponent = from.Pomby.Pomby?.Get<IPombyComponent>();

        spin.SetText(Text("LB_WHEEL_OF_FORTUNE_SPIN"));
        spin.Clicked += ClickSpin;
        hub = wheel.SpinBy(spin);
        wheel.Init();
        wheel.OnSpinFinishedEvent += OnSpinFinished;
        results.Init();
        results.OnHideClickedEvent += OnHideResultsClicked;
        respin.Init(this);
        spinwinPanel.Init(this);

        (svipBannerLabel.Text, vipBannerLabel.Text) = (Text("LB_WOF_SVIP_BANNER_LABEL"), Text("LB_WOF_VIP_BANNER_LABEL"));
        var member = _manager?.IsStatusBannerEnabled(from.Wheel.id) == true ? _membershipManager!.CurrentUserMembership : default;
        svipBannerLabel.Node.Active = member.HasFlag(Flags.SVip);
        vipBannerLabel.Node.Active = member.HasFlag(Flags.Vip) && !member.HasFlag(Flags.SVip);
        giftLabelText.Text = Text("LB_WOF_GIFT_LABEL");
        giftLabelText.Node.Active = from.ShowGiftLabel;
    }

    void ShowTitle(TextData text) => _titleComponent?.Show(text.IsDefaultTitleType
        ? new DefaultTitleParams { IsAlternative = _wheelOfFortuneConfig?.WofAlternateLogo == true }
        : new TitleTextParams { UpperText = Words(text.TitleTextParam), LowerText = Words(text.DescriptionTextParam) });

    static string Words(string? text) => string.IsNullOrEmpty(text) ? "" : Text(text);

    protected override void OnShowEndEvent()
    {
        base.OnShowEndEvent();
        ShowPombyAppear();
        OnShowingEnd?.Invoke();
    }

    protected override void OnMinimizeBeginEvent()
    {
        base.OnMinimizeBeginEvent();
        _curtains.ShowCurtains(waits: () => _manager?.IsSpinShopComing == true);
        ShowPombyExit();
        OnHidingBegin?.Invoke();
        _titleComponent?.Hide();
    }

    protected override void OnDestroyEvent()
    {
        base.OnDestroyEvent();
        resolving?.Stop();
        wheel.StopFlipperFlickLoop();
        wheel.OnSpinFinishedEvent -= OnSpinFinished;
    }

    protected override void CloseButtonClickHandler() => OnCloseClicked?.Invoke();

    public void ShowCurtains() => _curtains.ShowCurtains();
    public void HideCurtains() => _curtains.HideCurtains();
    public void ShowHideCurtainsOnWindowOpening() => _curtains.ShowHideCurtainsOnWindowOpening();
    public void ShowHideCurtainsOnWindowClosing() => _curtains.ShowHideCurtainsOnWindowClosing();

    // ---- the buttons

    public void Lock()
    {
        AllowSpin(false);
        CloseWindowButton!.Interactable = false;
    }

    void AllowSpin(bool on)
    {
        spin.Interactable = on;
        if (hub != null) hub.Interactable = on;
    }

    /// <param name="mayLeave">Otherwise the close button only tells why he has to stay.</param>
    public void UnLock(bool isCloseButtonEnabled, bool mayLeave)
    {
        if (wheel.IsSpinning) return;
        AllowSpin(true);
        CloseWindowButton!.Interactable = isCloseButtonEnabled;
        if (isCloseButtonEnabled) CloseWindowButton.Node.Get<ButtonLook>()!.Colour = mayLeave ? ButtonHue.Red : ButtonHue.Gray;
        spin.SetText(Text("LB_WHEEL_OF_FORTUNE_SPIN"));
    }

    internal void ClickSpin() => OnSpinClicked?.Invoke();
    internal void FinishSpin(bool forceShowResults) => OnSpinFinishedEvent?.Invoke(forceShowResults);
    void OnSpinFinished(bool forceShowResults) => FinishSpin(forceShowResults);
    void OnHideResultsClicked() => OnHideResults?.Invoke();

    /// <summary>The wheel starts by itself: the button shows it.</summary>
    public void AutoPressSpin() => spin.Node.Hop(-.06f, .2);

    // ---- the wheel

    public void InitSegments(IReadOnlyList<WOFSector> sectors) => wheel.InitSegments(sectors, Model.Parameters.Wheel.assetName ?? "", -1);

    public void CheckSpinInventory(int spins) => counterLabel.Text = spins >= 1 ? "+" + spins : "";

    public void InitSpinData(int winningIndex, int spins)
    {
        wheel.InitSpinData(winningIndex);
        _isNewSpinReceived = true;
        CheckSpinInventory(spins);
    }

    public void StartSpinning()
    {
        _isNewSpinReceived = false;
        animator.Set("prespinning", ClickToStop);
        animator.Play("spin", 0);
        if (ClickToStop)
        {
            AllowSpin(true);
            spin.SetText(Text("LB_WHEEL_OF_FORTUNE_STOP"));
        }
        wheel.StartSpinning();
        ShowPombyLookAtTheWheel();
    }

    /// <summary>Unless the player is to stop it, the wheel lands as soon as there is an answer.</summary>
    void OnSpinBegun()
    {
        if (!animator.GetFlag("prespinning")) ResolveSpin();
    }

    public void OnStopHandler()
    {
        animator.Set("prespinning", false);
        wheel.PlayStopButtonSound();
        animator.Trigger("brake");
        ResolveSpin();
    }

    public void ResolveSpin()
    {
        resolving?.Stop();
        resolving = Routines.Run(Resolve());
    }

    IEnumerator Resolve()
    {
        while (!_isNewSpinReceived) yield return null;
        Lock();
        wheel.ResolveSpin(ClickToStop);
    }

    /// <summary>No answer has come.</summary>
    public void GiveUp()
    {
        resolving?.Stop();
        wheel.StopSpinning();
    }

    public void PlayAnimationSound(string soundName) => wheel.PlayAnimationSound(soundName);
    public void SetEndSpinTrigger() => animator.Trigger("endSpin");

    // ---- what follows

    public void ShowRespin(long value) => respin.Show(value);
    public void ShowSpinwin(string? wheelName, int amount) => spinwinPanel.Show(wheelName, amount);

    public void ShowResults(long value, bool forceShowResults)
    {
        results.Show(value, forceShowResults);
        ShowPombyWin();
    }

    public void HideResults() => results.Hide();

    public void ShowPombyAppear() => _pombyComponent?.Appear();
    public void ShowPombyLookAtTheWheel() => _pombyComponent?.LookAtTheWheel();
    public void ShowPombyWin() => _pombyComponent?.Win();
    public void ShowPombyLoose() => _pombyComponent?.Loose();
    public void ShowPombyIdle() => _pombyComponent?.Idle();
    public void ShowPombyExit() => _pombyComponent?.Exit();

    // ---- samples

    [ViewSample(Template + "classic")]
    static void SampleClassic(Node node)
        => Sample(node, "classic", 1, view => view.ShowResults(25_000_000, false));
    [ViewSample(Template + "silver")] static void SampleSilver(Node node) => Sample(node, "silver", 4, view => view.ShowRespin(20_000_000));
    [ViewSample(Template + "diamond")]
    static void SampleDiamond(Node node)
        => Sample(node, "diamond", 100, view => view.ShowSpinwin("silver", 1));

    static void Sample(Node node, string wheel, long times, Action<WindowWheelOfFortuneView> then)
    {
        var view = node.Get<WindowWheelOfFortuneView>()!;
        var sectors = SampleSectors(times);
        Show(node, new WindowWheelOfFortuneParameters
        {
            Wheel = new() { id = 1, assetName = wheel, sectors = sectors.ToDictionary(s => (long)s.id) }, ShowGiftLabel = true,
            Background = new() { Background = Templates.Build("background/87/Background")!.Get<Bingo.Backgrounds.BackgroundView>() },
            Pomby = new() { Pomby = Templates.Build(WheelOfFortuneBundlesLoader.DefaultPomby), IsDefault = true },
            Text = new()
            {
                Title = Templates.Build(WheelOfFortuneBundlesLoader.DefaultTitle)!.Get<TitleComponent>(), IsDefaultTitleType = true
            },
        });
        view.InitSegments(sectors);
        view.CheckSpinInventory(2);
        then(view);
    }

    internal static List<WOFSector> SampleSectors(long times) =>
    [
        .. new (long Coins, int Bonus)[] { (2500, 0), (100, 0), (500, 1), (250, 0), (1000, 0), (150, 4), (300, 2), (200, 0) }
            .Select((s, i) => new WOFSector
            {
                id = i, sortId = (sbyte)i, type = WOFSectorType.credits, value = s.Coins * times * 10_000, bonusType = s.Bonus,
            })
    ];
}
