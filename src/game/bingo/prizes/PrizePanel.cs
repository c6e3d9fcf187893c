using System.Numerics;
using Orb.Bingo.Coins;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Bingo.Prizes;

/// <summary>What can be won in this round. When something is won, the strip tells for a moment by whom.</summary>
public class PrizePanel : RectTransformPanel
{
    const float Gap = 8, AnimationDelay = .5f, Short = 700;

    static readonly BingoPrizeType[] classic =
    [
        BingoPrizeType.Horizontal, BingoPrizeType.Vertical, BingoPrizeType.DiagonalLR, BingoPrizeType.DiagonalRL, BingoPrizeType.Pattern,
        BingoPrizeType.Bingo
    ];

    Node prizesGrid = null!, winnerGroup = null!;
    Caption win = null!, winAmount = null!;
    [NotCopied] Sequence? animation;

    public event Action<BingoPrizeType>? OnShowWinners;
    public event Action? OnShowWinnersEnd;

    public Dictionary<BingoPrizeType, Prize> Prizes { get; } = [];
    public bool IsPlayingWinAnimation { get; private set; }

    /// <summary>Leaves out the prizes that have no pot.</summary>
    public bool HidesEmpty { get; set; }
    public PrizesContainer WinnersContainer { get; private set; } = null!;

    [ViewTemplate("Classic/0/PrizePanel_Manual")]
    [ViewTemplate("Classic/0/PrizePanel_Automatic")]
    static Node BuildClassic() => Build<PrizePanel>().Node;

    protected static T Build<T>() where T : PrizePanel, new()
    {
        var node = new Node("Prizes").Stretch();
        var panel = node.Add<T>();
        panel.prizesGrid = Kit.Group(node, "Grid");
        panel.winnerGroup = Kit.Sign(node, "Winners", bolts: false);
        panel.WinnersContainer = Kit.Group(panel.winnerGroup, "Players").Add<PrizesContainer>();
        panel.win = Kit.Caption(panel.winnerGroup, "", "", Fonts.Heading.At(24), Hue.Cream, Align.Left, 42, 10, "Prize");
        panel.winAmount = Kit.Caption(panel.winnerGroup, "coin", "", Fonts.Amount, Hue.SunLight, Align.Right, 36, name: "Amount");
        panel.winnerGroup.Active = false;
        return panel;
    }

    public virtual void Init(IBingoRoom room, IRuleSetManager ruleSetManager)
    {
        foreach (var type in classic) Add(type, main: type == BingoPrizeType.Bingo);
    }

    protected Prize Add(BingoPrizeType type, bool main, bool wide = false)
    {
        var prize = Prizes[type] = Prize.Create(prizesGrid, type, main, wide);
        prize.Init(type, new PrizesLocalizationManager(LocalizationManager.Instance).GetNonClassicBingoPrizeName(type, false));
        prize.OnShowWinnerAction += t => OnShowWinners?.Invoke(t);
        Arrange();
        return prize;
    }

    protected override void OnWake() => Arrange();
    protected override void OnRectChanged() => Arrange();

    /// <summary>The prizes share the strip; a single one has the middle of it.</summary>
    void Arrange()
    {
        ArrangeWinners();
        var shown = prizesGrid.Children.Where(p => p.Active).ToList();
        if (shown.Count == 0) return;
        var size = prizesGrid.Size;
        var w = Math.Min(420, (size.X - Gap * (shown.Count - 1)) / shown.Count);
        var x = (size.X - (w + Gap) * shown.Count + Gap) / 2;
        foreach (var prize in shown)
        {
            prize.Place(x, 0, w, size.Y);
            x += w + Gap;
        }
    }

    /// <summary>On a short strip a winner has no name.</summary>
    void ArrangeWinners()
    {
        var width = Node.Size.X;
        var brief = width < Short;
        WinnersContainer.Inside(10, 0, brief ? width - 60 : 500);
        win.Inside(brief ? 68 : 470, 0, brief ? 160 : 210);
        winAmount.Inside(brief ? width - 160 : 700, 0, 20);
    }

    public void SetPrizeValues(IReadOnlyDictionary<BingoPrizeType, long[]> balances, bool isPlaying, bool winningsWhenClaimed)
    {
        foreach (var (type, prize) in Prizes)
        {
            var value = balances.GetValueOrDefault(type) is [var pot, ..] ? pot : 0;
            prize.SetPrizeValue(value, isPlaying, winningsWhenClaimed);
            if (HidesEmpty) prize.Node.Active = value != 0 || prize.Claimed;
        }
        if (HidesEmpty) Arrange();
    }

    /// <summary>False when the panel doesn't have the prize.</summary>
    public bool SetWinners(BingoPrizeType type, IReadOnlyList<BasicPlayer> winners, long amount, string name)
    {
        if (!Prizes.TryGetValue(type, out var prize)) return false;
        prize.SetWinners(winners, amount, name);
        return true;
    }

    /// <summary>For a new round. Nobody waits for the winners of the last one any more.</summary>
    public void ResetPrizes()
    {
        foreach (var prize in Prizes.Values) prize.Reset();
        if (!IsPlayingWinAnimation) return;
        animation!.Kill();
        prizesGrid.GetOrAdd<CanvasGroup>().Alpha = 1;
        (winnerGroup.Active, IsPlayingWinAnimation) = (false, false);
    }

    public void ManageButtonInteractables(bool enabled)
    {
        foreach (var prize in Prizes.Values) prize.SetButtonInteractable(enabled && prize.Claimed);
    }

    public void WinAnimation(BingoPrizeType type)
    {
        if (!Prizes.TryGetValue(type, out var prize)) return;
        IsPlayingWinAnimation = true;
        ManageButtonInteractables(false);
        (win.Icon, win.Text, winAmount.Text) = (PrizeIcons.Of(type), prize.WinPrize, CoinsExtensions.MoneyToString(prize.WinValue));
        WinnersContainer.SetWinners(prize.Winners);
        ShowWinners();
    }

    void ShowWinners()
    {
        var grid = prizesGrid.GetOrAdd<CanvasGroup>();
        var group = winnerGroup.GetOrAdd<CanvasGroup>();
        (group.Alpha, winnerGroup.Scale) = (0, new(1, 0));
        winnerGroup.Active = true;
        animation = new Sequence()
            .Wait(AnimationDelay)
            .Append(grid.FadeTo(0, .5).Ease(Ease.InQuad))
            .Join(group.FadeTo(1, .25).Delay(.25))
            .Join(winnerGroup.ScaleTo(1, 1).Ease(Ease.OutElastic).Delay(.25))
            .Append(winnerGroup.ScaleTo(new Vector2(1, 0), .5).Ease(Ease.InBack).Delay(2))
            .Append(grid.FadeTo(1, .25).Ease(Ease.InOutSine))
            .OnComplete(EndAnimation)
            .On(Node);
    }

    void EndAnimation()
    {
        (winnerGroup.Active, winnerGroup.Scale) = (false, new(1));
        IsPlayingWinAnimation = false;
        ManageButtonInteractables(true);
        OnShowWinnersEnd?.Invoke();
    }

    [ViewSample("Classic/0/PrizePanel_Manual"), ViewSample("Classic/0/PrizePanel_Automatic")]
    static void Sample(Node view)
    {
        view.At(12, 80, 940, 54);
        var panel = view.Get<PrizePanel>()!;
        panel.Init(null!, null!);
        panel.SetPrizeValues(new Dictionary<BingoPrizeType, long[]>
        {
            [BingoPrizeType.Horizontal] = [1_200_000], [BingoPrizeType.Vertical] = [1_200_000], [BingoPrizeType.DiagonalLR] = [1_800_000],
            [BingoPrizeType.Pattern] = [3_600_000], [BingoPrizeType.Bingo] = [12_400_000],
        }, true, false);
        panel.SetWinners(BingoPrizeType.Horizontal, [new(1, "Jonas"), new(2, "Emma")], 600_000, "Row");
        panel.Prizes[BingoPrizeType.Vertical].ShowPrizeFeedback();
    }
}

public class PrizePanelSinglePrize : PrizePanel
{
    [ViewTemplate("PrizePanel/SinglePrize/0")]
    static Node BuildSingle() => Build<PrizePanelSinglePrize>().Node;

    public override void Init(IBingoRoom room, IRuleSetManager ruleSetManager)
        => ShowIcon(Add(ruleSetManager.GetSinglePrizeBingoPrizeType(room.RuleSetId), main: true, wide: true), room).ReportFailure();

    /// <summary>The same picture as in the lobby, which the content host may have changed.</summary>
    static async Task ShowIcon(Prize prize, IBingoRoom room)
    {
        var icon = await Service<IGameModeIconsFactory>().LoadRoomListPrizeIcon(room, prize.Type);
        if (icon != null && !prize.Destroyed) prize.Icon = icon;
    }

    [ViewSample("PrizePanel/SinglePrize/0")]
    static void Sample(Node view)
    {
        view.At(12, 80, 940, 54);
        view.Get<PrizePanelSinglePrize>()!.Add(BingoPrizeType.DiagonalX, main: true, wide: true)
            .SetPrizeValue(12_400_000, isPlaying: true, winningsWhenClaimed: false);
    }
}

public class PrizePanelNinetyBall : PrizePanel
{
    [ViewTemplate("PrizePanel/NinetyBall/0")]
    static Node BuildNinety() => Build<PrizePanelNinetyBall>().Node;

    public override void Init(IBingoRoom room, IRuleSetManager ruleSetManager)
    {
        foreach (var type in new[] { BingoPrizeType.NinetyBall1Line, BingoPrizeType.NinetyBall2Line, BingoPrizeType.NinetyBall3Line })
            Add(type, main: type == BingoPrizeType.NinetyBall3Line, wide: true);
    }

    [ViewSample("PrizePanel/NinetyBall/0")]
    static void Sample(Node view)
    {
        view.At(12, 80, 940, 54);
        var panel = view.Get<PrizePanel>()!;
        panel.Init(null!, null!);
        panel.SetPrizeValues(
            new Dictionary<BingoPrizeType, long[]>
            {
                [BingoPrizeType.NinetyBall1Line] = [2_400_000], [BingoPrizeType.NinetyBall2Line] = [4_800_000],
                [BingoPrizeType.NinetyBall3Line] = [18_600_000]
            }, true, false);
        panel.SetWinners(BingoPrizeType.NinetyBall1Line, [new(1, "Marlene")], 2_400_000, Text("LB_NINETY_BALL_1_LINE"));
        panel.WinAnimation(BingoPrizeType.NinetyBall1Line);
    }
}
