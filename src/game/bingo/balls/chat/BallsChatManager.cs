using Orb.Common.Chat;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Game.Balls.Chat;

public interface IBallsChatManager : IDisposable;

/// <summary>Tells those who play, in the chat, of the golden ball.</summary>
public class BallsChatManager : IBallsChatManager
{
    readonly IBallsManager _ballsManager;
    readonly IGameManager _gameManager;
    readonly IChatManager _chatManager;
    readonly ILocalizationManager _localizationManager;

    public BallsChatManager(IBallsManager ballsManager, IGameManager gameManager, IChatManager chatManager,
        ILocalizationManager localizationManager)
    {
        _ballsManager = ballsManager;
        _gameManager = gameManager;
        _chatManager = chatManager;
        _localizationManager = localizationManager;
        _ballsManager.BallShown += OnBallShown;
    }

    public void Dispose() => _ballsManager.BallShown -= OnBallShown;

    void OnBallShown(int number)
    {
        if (number == 0 && _gameManager.BoughtCardsCount.Value > 0)
            _chatManager.SendAnnouncement(_chatManager.LobbyChannel, ChatAnnouncementType.GAME_EVENT,
                _localizationManager.GetTextValue("LB_GOLDEN_BALL_CHAT_MSG"));
    }
}

public class BallsChatInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<BallsChatManager>();
}
