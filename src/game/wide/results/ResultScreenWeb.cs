using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Game;
using Orb.Bingo.Prizes;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.ResultScreen.Web;

public enum LogType { ResultScreen = 0 }

/// <summary>The end of a round on large screens: winners with their gains or medals, the round's details, what the player nears.</summary>
public class ResultScreenWeb : ResultScreenBase
{
    public enum ResultType { Medals = 0, Score = 1 }

    /// <summary>What the server calls a colour bingo.</summary>
    const int ColorBingo = 256;

    [Inject] readonly Container _container = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly IGameManager _gameManager = null!;
    [Inject] readonly ILocalizationManager _texts = null!;
    [Inject] readonly IPrizeTypeManager _prizeTypes = null!;
    [Inject] readonly IWinnersManager _winners = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;
    [Inject] readonly RoundDetails _details = null!;

    /// <summary>Made when the game screen asks for it.</summary>
    public override RectTransformPanel View => view ??= CreateView();

    ResultScreenWebView Look => (ResultScreenWebView)View;

    double counted;
    public override bool IsCounting => IsVisible && Clock.RealNow < counted;

    ResultScreenWebView CreateView()
    {
        var made = Env.GetPrefab<ResultScreenWebView>("resultscreen/ResultScreen")!;
        _container.InjectTree(made.Node);
        made.TabChosen += ShowTab;
        made.Controls.FinalScreenClicked += ShowFinalScreen;
        _gameManager.RoundStarts += OnSecond;
        Env.GetClient().resultScreenNextRoundEvent += vote => made.Results.SetVote(vote.name ?? "", vote.want);
        Env.GetClient().resultScreenHideButtonsEvent += made.Controls.HideButtons;
        return made;
    }

    public override void Init(SRoundResultSync result)
    {
        Look.Accomplishments.Show();
        Look.Results.Init(Groups(result), HasYourEntry(result) ? null : OwnEntry(), result);
        Look.Results.StartAnimations();
        counted = Clock.RealNow + PlayerInfoPanelView.Counted;
        Look.Controls.Init(result.RoundId, _gameManager.TimeLeft, hasCards: result.Cards > 0);
        Look.Details.Show(_details.Of(result));
        Look.SetSelectedTab(0);
        ShowTab(0);
    }

    void ShowTab(int tab)
    {
        Look.Details.Node.Active = tab == 2;
        Look.Results.Node.Active = tab != 2;
        if (tab != 2) Look.Results.SwitchPlayerInfo(tab == 1 ? ResultType.Medals : ResultType.Score);
    }

    void ShowFinalScreen() => ((ScreenGameWeb)_screenGame.Value).ShowPlayedCards();

    void OnSecond(int seconds)
    {
        if (!IsVisible) return;
        Look.Controls.UpdateTime(seconds);
        if (seconds > 0) _gameManager.TryPlaySoundOnTime(seconds);
        else OnFinish();
    }

    void OnFinish()
    {
        if (Env.GetClient().StateId != Protocol.STATE_GAME_ENTRANCE) ShowFinalScreen();
        Look.Accomplishments.Clear();
        Look.Results.Clear();
    }

    // ---- winners

    bool HasYourEntry(SRoundResultSync result) => result.Players.Exists(e => e.name == _currentUserManager.Name);

    /// <summary>Whoever has won nothing still sees what the round has brought him.</summary>
    SRoundResult.Entry OwnEntry() => new()
    {
        place = -1, name = _currentUserManager.Name, exp = _experienceManager.GetExperienceTotal(),
        levelProgressionSegment = _experienceManager.GetSegment(), gainExp = (short)(Env.GetClient().PersonalRoundResultMsg?.GainExp ?? 0),
        bonuses = Env.GetClient().PersonalRoundResultMsg?.Bonuses ?? 0,
    };

    /// <summary>Those who share a prize, the greatest prize first.</summary>
    List<WinnersOfPrize> Groups(SRoundResultSync result)
    {
        var most = Env.GetInt("MAX_SHOWING_WINNERS_RESULT_SCREEN", 50);
        var groups = new List<WinnersOfPrize>();
        foreach (var all in result.Players.Where(e => e.place >= 0).Order(Comparer<SRoundResult.Entry>.Create(Compare))
            .GroupBy(e => e.place))
        {
            var winners = all.ToList();
            var type = _prizeTypes.ConvertServerPrizeType(all.Key);
            var label = GetPlaceLabel(type);
            if (winners.Count > most)
            {
                label += $" ({winners.Count} {_texts.GetTextValue("LB_WINNERS")})";
                winners = [.. winners.Where((e, i) => i < most || _currentUserManager.IsCurrentPlayer(e.name))];
            }
            if (winners.Count > 0) groups.Add(new(label, type == BingoPrizeType.None ? "trophy" : PrizeIcons.Of(type), winners));
        }
        return groups;
    }

    public static int Compare(SRoundResult.Entry a, SRoundResult.Entry b) => a.place == b.place ? string.CompareOrdinal(a.name, b.name)
        : a.place == ColorBingo ? -1
        : b.place == ColorBingo ? 1
        : a.place - b.place;

    /// <summary>The icon beside them tells the diagonals apart.</summary>
    string GetPlaceLabel(BingoPrizeType type) => type switch
    {
        BingoPrizeType.DiagonalLR => _texts.GetTextValue("LB_DIAGONAL_LR"),
        BingoPrizeType.DiagonalRL => _texts.GetTextValue("LB_DIAGONAL_RL"),
        BingoPrizeType.None => "Unknown place",
        _ => _winners.GetPrizeName(type),
    };
}

/// <summary>Who has won a prize, and what it is called.</summary>
public sealed record WinnersOfPrize(string Label, string Icon, IReadOnlyList<SRoundResult.Entry> Winners);
