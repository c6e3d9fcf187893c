using System.Collections;
using Orb.Bingo.Coins;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

public class WindowDoubleOrNothingModel : ParameterizedWindowModel<WindowDoubleOrNothingParameters>;

/// <summary>The player may stake what he has just won.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowDoubleOrNothingController : WindowController<WindowDoubleOrNothingView, WindowDoubleOrNothingModel>
{
    const double Patience = 10;
    const int Refused = -1;

    [Inject] readonly IWheelOfFortuneManager _manager = null!;

    WOFSector? _winningSegment;
    Routine? _waiting;
    bool _finished;

    /// <summary>True when the player has coins now.</summary>
    public event Action<bool>? OnShowResults;
    public List<WOFSector> Sectors { get; private set; } = [];

    WindowDoubleOrNothingParameters Parameters => Model.Parameters;

    protected override void OnApplyView(WindowDoubleOrNothingView view)
    {
        base.OnApplyView(view);
        UpdateSettings();
        _manager.SpinReceived += Spin;
        view.OnSpinClickedEvent += SpinClicked;
        view.OnSpinFinishedEvent += SpinFinished;
    }

    protected override void OnCloseView(WindowDoubleOrNothingView view)
    {
        _manager.SpinReceived -= Spin;
        view.OnSpinFinishedEvent -= SpinFinished;
        _waiting?.Stop();
        base.OnCloseView(view);
    }

    public void UpdateSettings()
    {
        Sectors = [.. (Parameters.Wheel.sectors?.Values ?? Enumerable.Empty<WOFSector>()).OrderBy(s => s.sortId)];
        View?.InitSegments(Sectors);
    }

    public void SpinClicked()
    {
        _waiting?.Stop();
        _waiting = Routines.Run(WaitForAnswer());
        _manager.SpinWheel(Parameters.TriggeredByWheelId, true);
    }

    IEnumerator WaitForAnswer()
    {
        for (var end = Clock.RealNow + Patience; Clock.RealNow < end && !Env.IsReconnecting();) yield return null;
        View?.UnLock();
    }

    public void Spin(long wheelId, long spinId, int sectorId)
    {
        if (_finished || _winningSegment != null || View is not { } view
            || _manager.GetWheelById(wheelId)?.doubleOrNothingWheelId != Parameters.Wheel.id) return;
        _waiting?.Stop();
        var index = Sectors.FindIndex(s => s.id == sectorId);
        if (spinId == Refused || index < 0)
        {
            view.UnLock();
            return;
        }
        _winningSegment = Sectors[index];
        view.InitSpinData(index);
        view.Spin();
        OrbLog.Log(LogType.WheelOfFortune, "Winning sector type - {0}, index - {1}", _winningSegment.type, index);
    }

    public void SpinFinished(bool forceShowResults)
    {
        if (_finished) return;
        _finished = true;
        _waiting?.Stop();
        _manager.SpinFinished(Parameters.Wheel.assetName ?? "");
        var stake = Parameters.TriggeredByWinningValue;
        var value = _winningSegment?.type switch
        {
            null or WOFSectorType.even => stake,
            WOFSectorType.doubleReward => stake * 2,
            _ => 0,
        };
        View?.ShowResults(value, forceShowResults);
        OnShowResults?.Invoke(value != 0);
    }
}

public class WindowDoubleOrNothingView : WindowView<WindowDoubleOrNothingModel>
{
    public const string Template = "WheelOfFortune/DoubleOrNothing/WheelOfFortune_DoN_";
    const string SPIN_TRIGGER = "spin", WIN_TRIGGER = "win";

    WheelOfFortuneWheel wheel = null!;
    WheelOfFortuneResults results = null!;
    DoubleOrNothingMenu menu = null!;
    Animator animator = null!;
    IPombyComponent pomby = null!;

    [Inject(Optional = true)] readonly WheelOfFortuneConfig? config = null;

    public event Action<bool>? OnSpinFinishedEvent;
    public event Action? OnSpinClickedEvent;

    [ViewTemplate(Template + "don")]
    static Node Build()
    {
        var view = Build<WindowDoubleOrNothingView>();
        view.Node.Add<HitArea>();
        Templates.Build("background/87/Background", view.Node);
        view.wheel = WheelScene.Wheel(view.Node, "classic", Direction.LEFT);
        var foot = Kit.Sign(view.Node, "Foot", 20, bolts: false).At(WheelScene.X - 214, 664, 428, 78);
        Kit.Text(foot, "", Fonts.Title.At(26), new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950)).Inside(20, 0, 20)
            .Localize("LB_WOF_DOUBLE_OR_NOTHING");
        view.pomby = Templates.Build(WheelOfFortuneBundlesLoader.DefaultPomby, Kit.Group(view.Node, "Pomby").At(652, 404, 246, 328))!
            .Get<IPombyComponent>()!;
        view.menu = DoubleOrNothingMenu.Build(view.Node);
        view.results = WheelOfFortuneResults.Build(view.Node);
        WheelScene.SideCurtains(view.Node);
        Templates.Build(WheelOfFortuneBundlesLoader.DefaultTitle, view.Node);

        var motion = view.animator = Kit.Group(view.Node, "Motion").Add<Animator>();
        motion.State("rest");
        motion.State(SPIN_TRIGGER, .3).Turn(view.wheel.Node, Ease.InOutSine, (0, 0), (.16, 7), (.3, 0)).Call(.3, view.ResolveSpin);
        motion.State("endSpin");
        motion.State(WIN_TRIGGER, .5).Scale(view.wheel.Node, Ease.InOutSine, (0, 1), (.25, 1.03f), (.5, 1));
        WindowWOFTransitionController.Build(view.Node, .3, .25);
        return view.Node;
    }

    protected override void OnStartEvent()
    {
        base.OnStartEvent();
        pomby.Setup(config?.PombyAnimation ?? true);
        pomby.Idle();
        wheel.Init();
        wheel.OnSpinFinishedEvent += OnSpinFinished;
        results.Init();
        results.OnHideClickedEvent += OnHideResults;
        menu.Init(Model.Parameters.TriggeredByWinningValue);
        menu.SpinClicked += () =>
        {
            menu.Lock();
            OnSpinClickedEvent?.Invoke();
        };
        menu.CollectClicked += () =>
        {
            menu.Lock();
            OnSpinFinished(true);
        };
    }

    protected override void OnDestroyEvent()
    {
        base.OnDestroyEvent();
        wheel.OnSpinFinishedEvent -= OnSpinFinished;
        results.OnHideClickedEvent -= OnHideResults;
    }

    public void InitSegments(IReadOnlyList<WOFSector> sectors)
        => wheel.InitSegments(sectors, Model.Parameters.Wheel.assetName ?? "", Model.Parameters.TriggeredByWinningValue);

    /// <summary>The player may choose again.</summary>
    public void UnLock() => menu.UnLock();

    public void InitSpinData(int winningIndex) => wheel.InitSpinData(winningIndex);

    public void Spin()
    {
        menu.Lock();
        animator.Play(SPIN_TRIGGER, 0);
        wheel.StartSpinning();
        pomby.LookAtTheWheel();
    }

    public void ResolveSpin() => wheel.ResolveSpin(config?.EnableClickToStop == true);
    public void PlayAnimationSound(string soundName) => wheel.PlayAnimationSound(soundName);

    public void OnSpinFinished(bool forceShowResults)
    {
        animator.Trigger("endSpin");
        OnSpinFinishedEvent?.Invoke(forceShowResults);
    }

    public void ShowResults(long value, bool forceShowResults)
    {
        menu.Hide();
        results.Show(value, forceShowResults);
        if (value < 1) animator.ResetTrigger(WIN_TRIGGER);
        else animator.Trigger(WIN_TRIGGER);
        if (value < 1) pomby.Loose();
        else pomby.Win();
    }

    public void OnHideResults()
    {
        results.Hide();
        CloseButtonClickHandler();
    }

    [ViewSample(Template + "don")]
    static void Sample(Node node)
    {
        var view = node.Get<WindowDoubleOrNothingView>()!;
        Show(node, new WindowDoubleOrNothingParameters { TriggeredByWinningValue = 3_000_000 });
        WOFSectorType[] kinds = [WOFSectorType.doubleReward, WOFSectorType.nothing, WOFSectorType.even];
        view.InitSegments([.. Enumerable.Range(0, 6).Select(i => new WOFSector { id = i, type = kinds[i % 3] })]);
    }
}

/// <summary>The choice: spin for the double, or take what there is.</summary>
public class DoubleOrNothingMenu : WheelPanel
{
    Label menuTitle = null!, menuOr = null!, collectText = null!;
    Caption stake = null!;
    Button spinNowBtn = null!, collectBtn = null!;

    public event Action? SpinClicked, CollectClicked;

    public static DoubleOrNothingMenu Build(Node parent)
    {
        var menu = Build<DoubleOrNothingMenu>(parent, "Menu");
        menu.menuTitle = Title(menu.plate, size: 36);
        Kit.Icon(menu.plate, "double", shadow: true).Centred(Wide / 2, 146, 112);
        menu.stake = Kit.Caption(menu.plate, "coin", "", Fonts.Amount.At(40), new Ink(Hue.SunLight, Edge: Hue.Sea950, EdgeWidth: 5),
            iconSize: 44, name: "Stake").At(Side, 212, Within, 54);
        menu.spinNowBtn = Press(menu.plate, "SpinNow", ButtonHue.Green, 278);
        menu.menuOr = Kit.Text(menu.plate, "", Fonts.Strong, Hue.CreamSoft, name: "Or").At(Side, 347, Within, 26);
        (menu.collectBtn, menu.collectText) = CoinButton(menu.plate, "Collect", ButtonHue.Blue, 386);
        menu.Node.Active = true;
        return menu;
    }

    public void Init(long value)
    {
        (menuTitle.Text, menuOr.Text, collectText.Text) = (Text("LB_WOF_DOUBLE_OR_NOTHING"), Text("LB_OR"), CollectText(value));
        stake.Text = CoinsExtensions.MoneyToString(value);
        spinNowBtn.SetText(Text("LB_WOF_SPIN_NOW"));
        spinNowBtn.Clicked += () => SpinClicked?.Invoke();
        collectBtn.Clicked += () => CollectClicked?.Invoke();
    }

    public void Lock() => spinNowBtn.Interactable = collectBtn.Interactable = false;
    public void UnLock() => spinNowBtn.Interactable = collectBtn.Interactable = true;
    public void Hide() => Leave(.2);
}
