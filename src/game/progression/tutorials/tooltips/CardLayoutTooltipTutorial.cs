using System.Collections;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Layout;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Localization.Core;
using R3;

namespace Orb.Bingo.TutorialTooltip;

/// <summary>Shows where the player chooses how his cards lie, until he has done so once.</summary>
public class CardLayoutTooltipTutorial : TooltipTutorial
{
    const int MOBILE_OFFSET_TIP_1 = 100, TABLET_OFFSET_TIP_1 = 68;

    /// <summary>Beside the list, which is so wide that the tail just touches it.</summary>
    const int MOBILE_OFFSET_TIP_2 = 148, TABLET_OFFSET_TIP_2 = 148;
    const int MOBILE_FONT_SIZE = 28, TABLET_FONT_SIZE = 32;
    const string CardLayoutTutorialTip1 = "LB_CARDS_LAYOUT_TUTORIAL_TIP_1", CardLayoutTutorialTip2 = "LB_CARDS_LAYOUT_TUTORIAL_TIP_2";

    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    LayoutSelectorButton? _layoutSelectorButton;
    int _currentStep;

    protected override bool ShouldSkipIfReset => true;
    public override int MinLevel => 2;
    public override bool IsEnabled => Config.CardLayoutTutorialEnabled;
    public override ReactiveProperty<bool> IsCompleted => UserConfig.CardLayoutTutorialCompleted;

    static bool IsTablet => LayoutManager.IsTablet;
    static int Fontsize => IsTablet ? TABLET_FONT_SIZE : MOBILE_FONT_SIZE;

    public override void SetupListeners()
    {
        StopListening();
        SignalSubscriber.Subscribe<CardLayoutSelectorVisibilitySignal>(OnSelectorVisibility);
        SignalSubscriber.Subscribe<StateChangeSignal>(OnStateChange);
        base.SetupListeners();
    }

    void StopListening()
    {
        SignalSubscriber.Unsubscribe<CardLayoutSelectorVisibilitySignal>(OnSelectorVisibility);
        SignalSubscriber.Unsubscribe<StateChangeSignal>(OnStateChange);
        SignalSubscriber.Unsubscribe<CardLayoutSelectorTooltipActiveSignal>(OnList);
        SignalSubscriber.Unsubscribe<CardLayoutUpdateSignal>(OnLayoutChanged);
    }

    void OnSelectorVisibility(CardLayoutSelectorVisibilitySignal signal)
    {
        if (!signal.Active)
        {
            if (Running) Reset();
            return;
        }
        if (Running || Env.GetClient().StateId != Protocol.STATE_GAME_ROUND_START) return;
        _layoutSelectorButton = (_screenGame.Value as ScreenGameMobile)?.LayoutSelector;
        if (_layoutSelectorButton.Exists()) TutorialManager.StartTutorial(this);
    }

    /// <summary>The first balls come: nothing lies over the cards any more, unless the player is just choosing.</summary>
    void OnStateChange(StateChangeSignal signal)
    {
        if (Running && _currentStep == 1 && signal.StateId == Protocol.STATE_GAME_YOU_MOVE) Reset();
    }

    protected override void StartTutorial()
    {
        _currentStep = 1;
        TutorialManager.SetTimer(MaxDisplayTime, Reset).ReportFailure();
        Show(_layoutSelectorButton!.Node, CardLayoutTutorialTip1, TooltipAlignment.Top,
            IsTablet ? TABLET_OFFSET_TIP_1 : MOBILE_OFFSET_TIP_1);
        SignalSubscriber.Subscribe<CardLayoutSelectorTooltipActiveSignal>(OnList);
    }

    void Show(Node target, string text, TooltipAlignment alignment, int offset)
    {
        CloseTooltip();
        ActiveTooltip = TutorialManager.CreateTooltip(target, _localizationManager.GetTextValue(text), alignment, offset, Fontsize,
            animated: true);
    }

    /// <summary>The list of layouts was opened or closed.</summary>
    void OnList(CardLayoutSelectorTooltipActiveSignal signal)
    {
        if (signal.Active) StartStepTwo();
        // It also closes because a layout was chosen, which is told in the same breath.
        else Delay.Call(0, ResetIfRunning);
    }

    void ResetIfRunning()
    {
        if (Running) Reset();
    }

    void StartStepTwo()
    {
        _currentStep = 2;
        TutorialManager.StopTimer();
        TutorialManager.SetTimer(MaxDisplayTime, Reset).ReportFailure();
        CloseTooltip();
        Routines.Run(PointAtLayout());
    }

    IEnumerator PointAtLayout()
    {
        yield return Wait.FixedStep;
        if (!Running || _currentStep != 2 || !_layoutSelectorButton.Exists()) yield break;
        Show(LayoutTarget(_layoutSelectorButton), CardLayoutTutorialTip2, TooltipAlignment.Right,
            IsTablet ? TABLET_OFFSET_TIP_2 : MOBILE_OFFSET_TIP_2);
        SignalSubscriber.Unsubscribe<CardLayoutUpdateSignal>(OnLayoutChanged);
        SignalSubscriber.Subscribe<CardLayoutUpdateSignal>(OnLayoutChanged);
    }

    static Node LayoutTarget(LayoutSelectorButton selector)
    {
        var proposed = IsTablet ? selector.BigCardToggle : selector.GridToggle;
        return (proposed.Chosen ? selector.ScrollToggle : proposed).Node;
    }

    void OnLayoutChanged(CardLayoutUpdateSignal signal) => StopTutorial();

    protected override void StopTutorial()
    {
        TutorialManager.StopTimer();
        base.StopTutorial();
        StopListening();
        Setup = false;
    }

    public override void Reset()
    {
        Running = false;
        TutorialManager.StopTimer();
        CloseTooltip();
        StopListening();
        Setup = false;
        var early = _currentStep < 2;
        TutorialManager.StopTutorial(this, unComplete: early, skip: early && ShouldSkipIfReset);
    }
}
