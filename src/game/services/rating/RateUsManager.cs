using Orb.Bingo.Game;
using Orb.Bingo.Login;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat.Command;
using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.RateUs;

public interface IRateUsManager
{
    void ShowRateUsPopup();
}

/// <summary>For features with stars of their own.</summary>
public class RatingSubmittedSignal : Framework.Core.Signals.Domain.Signal
{
    public int Rating { get; set; }
    public override void Clear() => Rating = 0;
}

public class RateUsConfig : Config
{
    [Config(Name = "APP_LAUNCH_COUNT_NEEDED_TO_RATE_APP")]
    public int AppLaunchCountNeededToRateApp { get; set; } = 2;

    [Config(Name = "PLAYED_GAMES_IN_A_ROW_NEEDED_TO_RATE_APP")]
    public int PlayedGamesInRowNeededToRateApp { get; set; } = 1;
}

public class RateUsUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_DONT_SHOW_RATING_POPUP", false, false)]
    public ReactiveProperty<bool> DontShowRatingPopup { get; } = new(false);
}

/// <summary>Asks a player once what he thinks of the game, when he has just bought all the cards he can have.</summary>
public class RateUsManager(
    IGameManager _gameManager,
    RateUsConfig _config,
    RateUsUserConfig _userConfig,
    LoginUserConfig _loginUserConfig,
    IInvitations _invitations,
    Framework.RateUs.Managers.IRateUsManager _store) : IRateUsManager, IInitializable, IDisposable
{
    const int SecondsNeeded = 15, Width = 260;

    IDisposable? _cards;

    public void Initialize() => _cards = _gameManager.BoughtCardsCount.Subscribe(OnCardsBought);
    public void Dispose() => _cards?.Dispose();

    void OnCardsBought(int count)
    {
        if (Env.IsWeb || _userConfig.DontShowRatingPopup.Value || count != _gameManager.MaxCardsPlayerCanHave.Value
            || _gameManager.TimeLeft < SecondsNeeded) return;
        if (_loginUserConfig.AppLaunchCount.Value < _config.AppLaunchCountNeededToRateApp
            && _gameManager.PlayedGamesInRow < _config.PlayedGamesInRowNeededToRateApp) return;
        if (_invitations.TakeTurns) _invitations.Add(Invitation.Rating, Ask);
        else Ask();
    }

    bool Ask()
    {
        if (_userConfig.DontShowRatingPopup.Value) return false;
        ShowRateUsPopup();
        return true;
    }

    public void ShowRateUsPopup()
    {
        _userConfig.DontShowRatingPopup.Value = true;
        Windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text("LB_RATING_DIALOG_TITLE"), Width = Width, Optional = true,
            Content = Text("LB_RATING_DIALOG_QUESTION_TITLE") + "\n" + Text("LB_RATING_DIALOG_QUESTION_TEXT"),
            Buttons =
            [
                Notice.Button("LB_YES", _store.ShowNativeRateUsPopup),
                Notice.Button("LB_NO", AskForFeedback, ConfirmationButtonColor.Red),
            ],
        });
    }

    static void AskForFeedback() => Notice.Open("LB_RATING_DIALOG_FEEDBACK_TITLE", Text("LB_RATING_DIALOG_FEEDBACK_TEXT"), Width,
        Notice.Button("LB_SEND_FEEDBACK", () => Env.GetClient().SendFeedback()), Notice.Button("LB_NO", null, ConfirmationButtonColor.Red));
}

public class ChatCommandRateGame(IRateUsManager _rateUsManager)
    : ChatCommand(["rg", "rateGame"], ["/rg"], "Force show rating dialog.", Flags.Employee)
{
    protected override void Run(string[] words) => _rateUsManager.ShowRateUsPopup();
}

public class RateUsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<Framework.RateUs.Adapters.DesktopRateUsAdapter>().Lazy();
        Container.Bind<Framework.RateUs.Managers.RateUsManager>();
        Container.Bind<RateUsManager>();
        Container.Bind<ChatCommandRateGame>().Lazy();
    }
}
