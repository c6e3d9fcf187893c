using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Game;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Common.Client;
using Orb.Common.Gift;
using Orb.Common.Gift.Welcome;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using TutorialRecord = com.orbalt.common.nio.cmd.data.Tutorial;

namespace Orb.Bingo.Tutorial.Old;

/// <summary>With an arrow of its own for whoever has never bought a card.</summary>
public abstract class TutorialManagerBingo : TutorialManager
{
    protected TutorialManagerBingo(IMessageSubscriber messages, ISignalSubscriber signals, IWelcomeGiftManager welcomeGiftManager)
        : base(messages, signals) => welcomeGiftManager.WelcomeGiftWindowDisplayed += TriggerWelcomeGiftTutorial;

    protected override IReadOnlyList<TutorialRecord> LocalTutorialsSettings =>
    [
        new()
        {
            platform = 255, maxLevel = 1, trigger = TutorialEventBingo.ON_FIRST_BUY_ROUND.Name,
            steps = [new() { id = 1, order = 1, settings = FirstCard() }],
        }
    ];

    /// <summary>The server tells with the parameters which card it is to be.</summary>
    static Dictionary<string, string?> FirstCard()
    {
        var settings = new Dictionary<string, string?>
        { ["TutorialArrowActive"] = "True", ["ArrowSettings"] = "{\"size\": {\"x\": 100, \"y\": 100}}" };
        if (Env.GetString("TUTORIAL_BUY_FIRST_CARD_ARROW_CARD_NUMBER", null) is { } number) settings["CardNumber"] = number;
        return settings;
    }

    void TriggerWelcomeGiftTutorial(WelcomeGift gift)
    {
        if (gift.Given) StartTutorialByTrigger(TutorialEvent.ON_WELCOME_GIFT_OPEN, TutorialGameModes.NONE_SPECIFIC.Code);
    }
}

public class TutorialManagerBingoMobile(IMessageSubscriber messages, ISignalSubscriber signals, IWelcomeGiftManager welcomeGiftManager)
    : TutorialManagerBingo(messages, signals, welcomeGiftManager), IClearable
{
    [Inject] readonly Quiet _quiet = null!;
    [Inject] readonly ICurrentUserCoinsManager _coins = null!;
    [Inject] readonly IGiftManager _gifts = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly Lazy<ITutorialClassicGameManager> _firstGame = null!;

    protected override IEnumerable<TutorialBase> CreateTutorials() =>
    [
        new TutorialRoomlistMobile(this, _quiet, _coins, _signalSender),
        new TutorialWelcomeGiftMobile(this, _quiet, _gifts),
        new TutorialBuyFirstCardPhone(this, _quiet, _screenGame.Value, _gameUserConfig, _firstGame.Value),
    ];
}

/// <summary>Large screens show all rooms at once, and sell cards where they are played.</summary>
public class TutorialManagerBingoWeb : TutorialManagerBingo, IClearable
{
    [Inject] readonly Quiet _quiet = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;
    [Inject] readonly Lazy<ICardsPanelManager> _cardsPanel = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly Lazy<ITutorialClassicGameManager> _firstGame = null!;

    public TutorialManagerBingoWeb(IMessageSubscriber messages, ISignalSubscriber signals, IWelcomeGiftManager welcomeGiftManager,
        IGiftManager gifts) : base(messages, signals, welcomeGiftManager)
        => gifts.LastGiftHidden += () => _cardsPanel.Value.TryToStartFirstBuyRoundTutorial();

    protected override IEnumerable<TutorialBase> CreateTutorials() =>
    [
        new TutorialWelcomeGiftWeb(this, _quiet, _cardsPanel.Value),
        new TutorialBuyFirstCard(this, _quiet, _screenGame.Value, _gameUserConfig, _firstGame.Value),
    ];
}

public class TutorialOldInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) Container.Bind<TutorialManagerBingoWeb>();
        else Container.Bind<TutorialManagerBingoMobile>();
    }
}
