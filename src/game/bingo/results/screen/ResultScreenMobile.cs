using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.ResultScreen.Web;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.SuperBingo;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.ResultScreen.Mobile;

public class ResultPanelMobileConfig : Config
{
    [Config(Name = "ENABLE_SUPERBINGO_EXPLANATION")]
    public bool EnableSuperBingoExplanation { get; set; } = true;
}

/// <summary>Two pages: who has won what, and the player's own cards.</summary>
public class ResultScreenMobile : ResultScreenBase
{
    [Inject] readonly IBingoRoomManager _roomManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly IBallsManager _ballsManager = null!;
    [Inject] readonly IBallsTubeFactory _ballsTubeFactory = null!;
    [Inject] readonly ICardsPanelManager _cardsPanelManager = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly ResultPanelMobileConfig _config = null!;
    [Inject] readonly ClansConfig _clansConfig = null!;

    /// <summary>Made when the game screen asks for it.</summary>
    public override RectTransformPanel View => view ??= CreateView();

    ResultScreenMobileView Look => (ResultScreenMobileView)View;

    public override bool IsCounting => IsVisible && Look.ResultsPanel.Count is { Alive: true };

    ResultScreenMobileView CreateView()
    {
        var made = Templates.Build("resultscreen/ResultScreen")!.Get<ResultScreenMobileView>()!;
        made.ResultsPanel.SuperBingoExplanationEnabled = _config.EnableSuperBingoExplanation;
        made.ResultsPanel.SuperBingoExplanationClicked += ()
            => _superBingoManager.OpenExplanationWindow(_superBingoManager.GetExplanationMessageWithLimit());
        _roomManager.RoomListUpdated += ShowRoom;
        return made;
    }

    public override void Init(SRoundResultSync result)
    {
        ShowRoom();
        var cards = _cardsPanelManager.GetBoughtCards();
        Look.Offer(cards: cards.Count > 0);
        Look.CardsPanel.Show(cards, _ballsManager.PlayedBalls, _ballsTubeFactory);
        Look.ResultsPanel.WinnersPanel.ShowsClans = _clansConfig.EnableOtherPlayerClanIcon;
        Look.ResultsPanel.Show(result, PrizeRows.Of(_ruleSetManager.GetRuleSet(_roomManager.GetCurrentRoom().RuleSetId)),
            _currentUserManager.Name ?? "");
    }

    public override void Hide()
    {
        Look.CardsPanel.Clear(_ballsTubeFactory);
        base.Hide();
    }

    void ShowRoom()
    {
        var room = _roomManager.GetCurrentRoom();
        Look.ResultsPanel.WinnersPanel.PlayersInRoom = room.Players;
        Look.ResultsPanel.ShowJackpot(room.Jackpot, _roomManager.IsSuperBingoActive(room) ? room.JackpotLimit : 0);
    }
}

public class ResultScreenInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ResultsScreenManager>();
        if (Env.IsWebOrWindows)
        {
            Container.Bind<RoundDetails>().Lazy();
            Container.Bind<ResultScreenWeb>().Lazy();
        }
        else Container.Bind<ResultScreenMobile>().Lazy();
    }
}
