using Orb.Bingo.Coins;
using Orb.Bingo.Winners;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Bingo.Prizes;

/// <summary>One prize of the round with its pot. Once it is won, a press shows by whom.</summary>
public class Prize : RectTransformPanel
{
    const float DISABLED_ALPHA = 180 / 255f, missedPrizeTime = 3;

    PrizeLook look = null!;
    Button button = null!;
    [NotCopied] Tween? missed;

    public event Action<BingoPrizeType>? OnShowWinnerAction;

    public BingoPrizeType Type { get; private set; } = BingoPrizeType.None;

    /// <summary>It is won, and it is known by whom.</summary>
    public bool Claimed { get; private set; }
    public IReadOnlyList<BasicPlayer> Winners { get; private set; } = [];

    /// <summary>What each winner got, and for what.</summary>
    public long WinValue { get; private set; }
    public string WinPrize { get; private set; } = "";
    public long Amount { set => look.Pot = CoinsExtensions.MoneyToString(value); }
    public Sprite Icon { set => look.Icon = value; }

    /// <param name="main">The greatest prize of the round.</param>
    /// <param name="wide">There is room for a line.</param>
    public static Prize Create(Node parent, BingoPrizeType type, bool main = false, bool wide = false)
    {
        var node = new Node("Prize", parent).Stretch();
        var prize = node.Add<Prize>();
        node.Add<HitArea>();
        prize.button = node.Add<Button>();
        prize.button.Clicked += prize.ShowWinners;
        prize.look = node.Add<PrizeLook>().Build(PrizeIcons.Of(type), "", "", main, wide);
        return prize;
    }

    public virtual void Init(BingoPrizeType type, string name)
    {
        Type = type;
        Node.Name = "Prize_" + type;
        look.Title = name;
        Reset();
        Amount = 0;
    }

    /// <param name="winningsWhenClaimed">While balls roll, only what can still be won is told.</param>
    public void SetPrizeValue(long value, bool isPlaying, bool winningsWhenClaimed)
    {
        // What was won keeps the amount that was won.
        if (Claimed && value == 0 || winningsWhenClaimed && isPlaying && value < 0) return;
        Amount = value;
        SetBackgroundEnabled(value != 0 || winningsWhenClaimed && !isPlaying);
    }

    public void SetWinners(IReadOnlyList<BasicPlayer> players, long amount, string name)
    {
        missed?.Kill();
        Winners = players;
        WinValue = amount;
        WinPrize = name;
        Claimed = players.Count > 0;
        SetBackgroundEnabled(true);
        if (!Claimed) return;
        look.Won(players[0].Name, players.Count - 1);
        look.Winner!.Show(players[0]);
        SetButtonInteractable(true);
    }

    public void ShowWinners()
    {
        Selection.Select(null);
        if (Claimed) OnShowWinnerAction?.Invoke(Type);
    }

    /// <summary>For a new round.</summary>
    public void Reset()
    {
        missed?.Kill();
        (Winners, Claimed) = ([], false);
        look.Won("");
        SetBackgroundEnabled(true);
        SetButtonInteractable(false);
    }

    public void SetBackgroundEnabled(bool enabled) => Node.GetOrAdd<CanvasGroup>().Alpha = enabled ? 1 : DISABLED_ALPHA;
    public void SetButtonInteractable(bool enabled) => button.Interactable = enabled;

    /// <summary>The player had it on a card, but somebody was faster.</summary>
    public void ShowPrizeFeedback()
    {
        missed?.Kill();
        look.Missed = true;
        missed = Tween.Call(missedPrizeTime, () => look.Missed = false).On(Node);
    }
}

public static class PrizeIcons
{
    /// <summary>An icon's name without its folder.</summary>
    public static string Of(BingoPrizeType type) => type switch
    {
        BingoPrizeType.Bingo or BingoPrizeType.ExtraBingo or BingoPrizeType.ColorBingo => "prize-bingo",
        BingoPrizeType.Vertical => "prize-column",
        BingoPrizeType.Horizontal => "prize-row",
        BingoPrizeType.DiagonalLR => "prize-down",
        BingoPrizeType.DiagonalRL => "prize-up",
        BingoPrizeType.Pattern or BingoPrizeType.DiagonalX => "prize-pattern",
        BingoPrizeType.NinetyBall1Line => "prize-line-1",
        BingoPrizeType.NinetyBall2Line => "prize-line-2",
        BingoPrizeType.NinetyBall3Line => "prize-line-3",
        _ => "trophy",
    };
}
