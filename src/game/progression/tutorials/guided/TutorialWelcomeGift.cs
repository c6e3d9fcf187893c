using System.Collections;
using Orb.Bingo.AutoOpen;
using Orb.Bingo.Game.CardPanel;
using Orb.Common.Client;
using Orb.Common.Gift;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>The host tells what the welcome gift is.</summary>
public class TutorialWelcomeGift(ITutorialManager manager, Quiet quiet) : TutorialBingoBase(manager, quiet)
{
    const string TUTORIAL_WELCOME_GIFT = "TutorialWelcomeGift";

    bool pressed;

    public override string Trigger => TutorialEvent.ON_WELCOME_GIFT_OPEN.Name;

    void ButtonPressedOk() => pressed = true;
    void ButtonPressedClose() => pressed = true;

    protected override IEnumerator StartTutorialStepImpl(TutorialStep step)
    {
        if (step.settings!.GetValueOrDefault("StepKey") != TUTORIAL_WELCOME_GIFT)
        {
            yield return base.StartTutorialStepImpl(step);
            yield break;
        }
        if (ObjectToOperate<Component>(OPERATE_WELCOME_GIFT_DIALOG).Live() is not { } dialog
            || ObjectToOperate<Button>(OPERATE_WELCOME_GIFT_BUTTON_OK).Live() is not { } ok
            || ObjectToOperate<Button>(OPERATE_WELCOME_GIFT_BUTTON_CLOSE).Live() is not { } close)
        {
            OrbLog.LogWarning(LogType.Tutorial, "No welcome gift dialog - finishing tutorial " + GetType().Name);
            FinishTutorial(bySkip: false, checkShowDialogs: true);
            yield break;
        }
        pressed = false;
        ok.Clicked += ButtonPressedOk;
        close.Clicked += ButtonPressedClose;
        try
        {
            // Whoever is quicker than the host needn't wait for him.
            HighlightObject(dialog.Node);
            yield return base.StartTutorialStepImpl(step);
            while (!pressed && !dialog.Destroyed) yield return null;
        }
        finally
        {
            UnHighlightObject(dialog.Node);
            ok.Clicked -= ButtonPressedOk;
            close.Clicked -= ButtonPressedClose;
        }
    }
}

public class TutorialWelcomeGiftMobile(ITutorialManager manager, Quiet quiet, IGiftManager _gifts) : TutorialWelcomeGift(manager, quiet)
{
    public override void FinishTutorial(bool bySkip, bool checkShowDialogs)
    {
        base.FinishTutorial(bySkip, checkShowDialogs: false);
        if (_gifts.OpenedGiftCounter == 0)
            TutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_CAROUSEL_OPEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }
}

public class TutorialWelcomeGiftWeb(ITutorialManager manager, Quiet quiet, ICardsPanelManager _cardsPanel)
    : TutorialWelcomeGift(manager, quiet)
{
    public override void FinishTutorial(bool bySkip, bool checkShowDialogs)
    {
        base.FinishTutorial(bySkip, checkShowDialogs: false);
        if (Features.Pane.IsScreenGameVisible) _cardsPanel.TryToStartFirstBuyRoundTutorial();
        TutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_ENTER_WELCOME_SCREEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }
}
