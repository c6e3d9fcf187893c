using System.Collections;
using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.Daubers;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.Card;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using CardState = Orb.Game.Kit.CardState;

namespace Orb.Bingo.LiveBingo;

/// <summary>The player's card for the live game, or the way to one, below the last balls.</summary>
public class LiveCardPanelView : RectTransformPanel
{
    const int Columns = 5, Centre = 12;
    const float TubeScale = .85f, CardTop = 68, CardWidth = 322, CardHeight = 312;
    const double WinTime = 5;

    CardLook card = null!;
    Node tubeHolder = null!;
    BallsTubeView ballsTubeClassicView = null!;
    [NotCopied] Button? claimButton;
    [NotCopied] WinLook? win;
    [NotCopied] ILiveBingoManager _liveBingoManager = null!;
    [NotCopied] readonly Dictionary<CellLook, CardCellDauber> daubs = [];
    [NotCopied] IReadOnlyList<int> _droppedBalls = [];
    [NotCopied] int _drawnBalls;
    [NotCopied] bool owned, late;

    [Inject(Optional = true)] readonly IDaubersManager? _daubersManager = null;
    [Inject(Optional = true)] readonly IBallsTubeFactory? _tubeFactory = null;

    public static LiveCardPanelView Build(Node parent)
    {
        var node = new Node("CardPanel", parent);
        var view = node.Add<LiveCardPanelView>();
        view.tubeHolder = new Node("Tube", node).Place(0, 0, 262 / TubeScale, 56 / TubeScale);
        view.tubeHolder.Pivot = new(0, 1);
        view.tubeHolder.AnchoredPosition = default;
        view.tubeHolder.Scale = new(TubeScale);
        view.card = Kit.BingoCard(node).At(0, CardTop, CardWidth, CardHeight);
        return view;
    }

    public void Init(ILiveBingoManager liveBingoManager)
    {
        _liveBingoManager = liveBingoManager;
        ballsTubeClassicView = _tubeFactory!.CreateBallsTubeView(tubeHolder);
        ballsTubeClassicView.Classic = true;
        _liveBingoManager.OnAPIUpdated += Begin;
        _liveBingoManager.OnCardClaimed += BuildCard;
        _liveBingoManager.OnClaimFailed += FreeClaimButton;
        _liveBingoManager.OnWinConditionPersonal += ShowPrize;
        _liveBingoManager.OnBallDropped += ApplyBalls;
        if (_liveBingoManager.LiveBingoResponse is { } response) Begin(response);
    }

    /// <summary>Also when the player comes back: what was called meanwhile lies there already.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (_liveBingoManager != null) FillTube();
        StartRoutine(LetBallsRoll());
    }

    protected override void OnDestroy()
    {
        if (_liveBingoManager == null) return;
        _liveBingoManager.OnAPIUpdated -= Begin;
        _liveBingoManager.OnCardClaimed -= BuildCard;
        _liveBingoManager.OnClaimFailed -= FreeClaimButton;
        _liveBingoManager.OnWinConditionPersonal -= ShowPrize;
        _liveBingoManager.OnBallDropped -= ApplyBalls;
    }

    /// <summary>Another game, or the current one seen again.</summary>
    void Begin(LiveBingoResponse response)
    {
        owned = false;
        _droppedBalls = LiveBalls.Parse(response.liveEventData?.balls);
        SetPattern(response.settings?.cardPattern ?? []);
        foreach (var cell in card.Cells) cell.Number = 0;
        ShowClaim(_droppedBalls.Count > 0);
        if (response.userData?.card is { } numbers) BuildCard(numbers);
        Daub(instant: true);
        FillTube();
    }

    void FillTube()
    {
        ballsTubeClassicView.Reset();
        ballsTubeClassicView.AddLastDrawnBalls(_droppedBalls);
        _drawnBalls = _droppedBalls.Count;
    }

    // ---- getting a card

    void ShowClaim(bool tooLate)
    {
        if (owned) return;
        late = tooLate;
        claimButton = late
            ? card.Offer(CardState.Locked, Text("LB_LIVEBINGO_TOO_LATE"), note: Text("LB_LIVEBINGO_NEXT_TIME"))
            : card.Offer(CardState.Free, Text("LB_LIVEBINGO_YOUR_CARD"), Text("LB_LIVEBINGO_CLAIM"), clicked: Claim);
    }

    void Claim()
    {
        claimButton!.Interactable = false;
        _liveBingoManager.ClaimCard();
    }

    void FreeClaimButton()
    {
        if (claimButton.Exists()) claimButton!.Interactable = true;
    }

    // ---- the card

    void BuildCard(string[][] rows)
    {
        var numbers = new int[card.Cells.Count];
        for (var i = 0; i < numbers.Length; i++)
            if (i != Centre && (rows.ElementAtOrDefault(i / Columns)?.ElementAtOrDefault(i % Columns) is not { } text
                || !int.TryParse(text, CultureInfo.InvariantCulture, out numbers[i])))
            {
                OrbLog.LogError(LogType.LiveBingo, "Card parsing error!");
                FreeClaimButton();
                return;
            }
        for (var i = 0; i < numbers.Length; i++) card.Cells[i].Number = numbers[i];
        (owned, claimButton, card.State) = (true, null, CardState.Play);
        Daub(instant: true);
    }

    /// <param name="places">The centre isn't counted.</param>
    void SetPattern(int[] places)
    {
        for (var i = 0; i < card.Cells.Count; i++) card.Cells[i].Pattern = i != Centre && places.Contains(i < Centre ? i : i - 1);
    }

    void ApplyBalls(string[] balls)
    {
        _droppedBalls = LiveBalls.Parse(balls);
        if (!owned && late != _droppedBalls.Count > 0) ShowClaim(_droppedBalls.Count > 0);
        Daub(instant: false);
    }

    void Daub(bool instant)
    {
        foreach (var cell in card.Cells)
        {
            var daubed = owned && cell.Number > 0 && _droppedBalls.Contains(cell.Number);
            if (daubed == daubs.ContainsKey(cell)) continue;
            cell.Bare = daubed;
            if (daubed) (daubs[cell] = CardCellDauber.Create(cell.Node, _daubersManager!)).Show(cell.Number, instant);
            else if (daubs.Remove(cell, out var mark)) mark.Release();
        }
    }

    /// <summary>Those that come together roll one after the other.</summary>
    IEnumerator LetBallsRoll()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            if (_drawnBalls < _droppedBalls.Count) ballsTubeClassicView.AddBall(_droppedBalls[_drawnBalls++]);
        }
    }

    // ---- winning

    void ShowPrize(string prize)
    {
        var info = LivePrizes.Of(_liveBingoManager.LiveBingoResponse?.settings?.prizeData, prize);
        if (win.Exists()) win!.Node.Destroy();
        win = Kit.Win(card, LivePrizes.Word(prize), info is { quantity: > 0 } ? LivePrizes.Amount(info.quantity) : "");
        win.Play();
        var shown = win.Node;
        Tween.Call(WinTime, shown.Destroy).RealTime().On(shown);
    }

    /// <summary>For samples.</summary>
    internal void Show(string[][] rows, int[] pattern, IReadOnlyList<int> balls)
    {
        SetPattern(pattern);
        BuildCard(rows);
        foreach (var cell in card.Cells)
            if (cell.Number > 0 && balls.Contains(cell.Number))
                cell.State = CellState.Daubed;
        var tube = Kit.Tube(tubeHolder);
        foreach (var (i, ball) in balls.TakeLast(5).Index()) Kit.Ball(tube.Find("Balls")!, ball, i == 4).Centred(34 + i * 59, 33, 50);
    }
}

/// <summary>The prizes of a live game, by the names that the operator uses.</summary>
static class LivePrizes
{
    public static PrizeInfo? Of(PrizeData? prizes, string name) => name switch
    {
        "bingo" => prizes?.bingo,
        "pattern" => prizes?.pattern,
        "diagonalLR" => prizes?.diagonalLR,
        "diagonalRL" => prizes?.diagonalRL,
        "horizontal" => prizes?.horizontal,
        "vertical" => prizes?.vertical,
        "goldenBall" => prizes?.goldenBall,
        _ => null,
    };

    public static string Word(string name) => Text(name switch
    {
        "bingo" => "LB_BINGO",
        "pattern" => "LB_PATTERN",
        "diagonalLR" => "LB_DIAGONAL_LR",
        "diagonalRL" => "LB_DIAGONAL_RL",
        "horizontal" => "LB_HORIZONTAL",
        "vertical" => "LB_VERTICAL",
        _ => "LB_GOLDEN_BALL",
    });

    /// <summary>These amounts are whole coins.</summary>
    public static string Amount(int coins) => CoinsExtensions.MoneyToString(coins * 10_000L);
}
