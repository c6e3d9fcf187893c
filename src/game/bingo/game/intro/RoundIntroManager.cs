using Orb.Bingo.Factories;
using Orb.Bingo.Prizes;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Game.RoundIntro;

public class RoundIntroConfig : Config
{
    [Config(Name = "ENABLE_ROUND_INTRO")] public bool EnabledRoundIntro { get; set; } = true;
}

public interface IRoundIntroManager
{
    void HideRoundIntro();
}

public class RoundIntroFactoryMobile(
    Container container,
    IAddressableManager addressableManager,
    IRuleSetManager ruleSetManager,
    IBingoRoomManager roomManager) : FactoryBase(container, addressableManager)
{
    protected override string FeatureName => "RoundIntro";

    /// <summary>Null where the room has none.</summary>
    public async Task<RoundIntroPanel?> LoadIntroScreen(IBingoRoom room, Node container)
    {
        var mode = ruleSetManager.GetGameMode(room.RuleSetId).ToString();
        var panel = await LoadAssetAsync<RoundIntroPanel>("IntroScreen", mode, roomManager.GetRoomAssetName(room))
            ?? await LoadAssetAsync<RoundIntroPanel>("IntroScreen", mode, "0");
        panel?.Node.SetParent(container);
        return panel;
    }
}

/// <summary>
/// Where the usual game isn't played, the last seconds before the balls tell what the round is about. Cards stay on sale meanwhile.
/// </summary>
public class RoundIntroManager : IRoundIntroManager
{
    readonly IBingoRoomManager _roomsManager;
    readonly IRuleSetManager _ruleSetManager;
    readonly RoundIntroConfig _roundIntroConfig;
    RoundIntroPanel? _roundIntroPanel;
    GameMode _currentGameMode;

    [Inject] readonly Lazy<ScreenGameMobile> _screenGameMobile = null!;
    [Inject] readonly RoundIntroFactoryMobile _roundIntroFactoryMobile = null!;
    [Inject] readonly PrizesLocalizationManager _prizesLocalizationManager = null!;
    [Inject] readonly IPrizesManager _prizesManager = null!;
    [Inject] readonly IGameModeIconsFactory _gameModeIconsFactory = null!;

    public RoundIntroManager(IGameManager gameManager, IRoundSetup roundSetup, IMessageSubscriber messageSubscriber,
        IBingoRoomManager roomsManager, IRuleSetManager ruleSetManager, RoundIntroConfig config)
    {
        (_roomsManager, _ruleSetManager, _roundIntroConfig) = (roomsManager, ruleSetManager, config);
        gameManager.ShowRoundIntro += () => ShowRoundIntro().ReportFailure();
        roundSetup.Add(RoundStep.Layouts, _ => SetRound());
        messageSubscriber.Subscribe<SYouMakeMoveSync>(_ => HideRoundIntro());
    }

    public void HideRoundIntro()
    {
        if (_roundIntroPanel != null) _roundIntroPanel.Node.Active = false;
    }

    async Task SetRound()
    {
        if (_roomsManager.GetCurrentRoom() is not { } room) return;
        var mode = _ruleSetManager.GetGameMode(room.RuleSetId);
        if (mode != _currentGameMode)
        {
            _roundIntroPanel?.Node.Destroy();
            _roundIntroPanel = null;
        }
        _currentGameMode = mode;
        if (_roundIntroPanel != null || !_roundIntroConfig.EnabledRoundIntro
            || _screenGameMobile.Value.View is not ScreenGameMobileView view) return;
        _roundIntroPanel = await _roundIntroFactoryMobile.LoadIntroScreen(room, view.RoundIntroContainer);
        HideRoundIntro();
    }

    async Task ShowRoundIntro()
    {
        if (_roomsManager.GetCurrentRoom() is not { } room || _roomsManager.IsClassicRoom(room) || _roundIntroPanel == null
            || !_roundIntroConfig.EnabledRoundIntro) return;
        var prize = _currentGameMode == GameMode.NinetyBall
            ? BingoPrizeType.NinetyBall3Line
            : _ruleSetManager.GetSinglePrizeBingoPrizeType(room.RuleSetId);
        var icon = await _gameModeIconsFactory.LoadRoomListPrizeIcon(room, prize);
        _roundIntroPanel.Init(_prizesLocalizationManager.GetPrizeName(_currentGameMode, prize, isChatAnnouncement: false), icon);
        _prizesManager.HidePanel();
        _roundIntroPanel.Node.Active = true;
    }
}

public class RoundIntroInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) return;
        Container.Bind<RoundIntroManager>();
        Container.Bind<RoundIntroFactoryMobile>();
    }
}
