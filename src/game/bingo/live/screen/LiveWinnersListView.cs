using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.LiveBingo;

/// <summary>What can be won in the live game, and what is gone.</summary>
public class LiveWinnersListView : RectTransformPanel
{
    const float Height = 69, Gap = 8.5f;
    static readonly (string Name, string Icon)[] prizes =
    [
        ("bingo", "prize-bingo"), ("pattern", "prize-pattern"), ("diagonalLR", "prize-down"), ("diagonalRL", "prize-up"),
        ("horizontal", "prize-row"), ("vertical", "prize-column"), ("goldenBall", "")
    ];

    readonly Dictionary<string, LiveWinnersListItemView> _items = [];
    [NotCopied] ILiveBingoManager _liveBingoManager = null!;

    public static LiveWinnersListView Build(Node parent)
    {
        var view = new Node("Prizes", parent).Add<LiveWinnersListView>();
        foreach (var (i, (name, icon)) in prizes.Index())
            view._items[name] = LiveWinnersListItemView.Build(view.Node, icon, main: i == 0).At(0, i * (Height + Gap), 246, Height);
        return view;
    }

    public void Init(ILiveBingoManager liveBingoManager)
    {
        _liveBingoManager = liveBingoManager;
        _liveBingoManager.OnAPIUpdated += Begin;
        _liveBingoManager.OnWinConditionGlobal += UpdateClaimed;
        _liveBingoManager.OnBallDropped += UpdateGoldenBalls;
        if (_liveBingoManager.LiveBingoResponse is { } response) Begin(response);
    }

    protected override void OnDestroy()
    {
        if (_liveBingoManager == null) return;
        _liveBingoManager.OnAPIUpdated -= Begin;
        _liveBingoManager.OnWinConditionGlobal -= UpdateClaimed;
        _liveBingoManager.OnBallDropped -= UpdateGoldenBalls;
    }

    void Begin(LiveBingoResponse response)
    {
        Show(response.settings?.prizeData);
        UpdateClaimed(response.liveEventData?.winConditionsMet ?? []);
        UpdateGoldenBalls(response.liveEventData?.balls ?? []);
    }

    public void Show(PrizeData? data)
    {
        foreach (var (name, item) in _items)
        {
            var info = LivePrizes.Of(data, name);
            item.Node.Active = info != null;
            if (info != null) item.Show(LivePrizes.Word(name), info);
        }
    }

    public void UpdateClaimed(string[] won)
    {
        foreach (var (name, item) in _items)
            if (name != "goldenBall")
                item.Claimed = won.Contains(name);
    }

    public void UpdateGoldenBalls(string[] balls) => _items["goldenBall"].SetDrawn(balls.Count(b => b == LiveBalls.Golden));
}

public class LiveWinnersListItemView : RectTransformPanel
{
    Still backgroundImage = null!;
    Label titleLabel = null!;
    Caption prizeLabel = null!;
    PictureLook prizeIconImage = null!, claimedMark = null!;
    Component picture = null!;
    bool main, claimed;
    string _prizeName = "";
    int _drawMax, _drawn;

    public static LiveWinnersListItemView Build(Node parent, string icon, bool main)
    {
        var node = new Node("Prize", parent);
        var item = node.Add<LiveWinnersListItemView>();
        item.main = main;
        item.backgroundImage = Kit.Piece(node, "Ground", static (_, _) => { });
        item.picture = icon == "" ? Kit.Ball(node, 0).Centred(34, 34, 44) : Kit.Icon(node, icon).Centred(34, 34, 48);
        item.titleLabel = Kit.Text(node, "", Fonts.Label, Hue.InkSoft, Align.Left, "Name");
        item.prizeLabel = Kit.Caption(node, "coin", "", Fonts.Amount.At(23), Hue.Ink, Align.Left, 25, 5, "Amount").At(68, 33, 170, 30);
        item.prizeIconImage = Kit.Icon(node, "gift").Centred(220, 34, 36);
        item.claimedMark = Kit.Icon(node, "check").Centred(218, 34, 32);
        return item;
    }

    public void Show(string name, PrizeInfo info)
    {
        _prizeName = name;
        _drawMax = info.drawMax;
        _drawn = 0;
        claimed = false;
        prizeLabel.Node.Active = info.quantity != 0;
        prizeLabel.Text = LivePrizes.Amount(info.quantity);
        prizeLabel.Icon = info.type == "playmoney" ? "coin" : "";
        prizeIconImage.Node.Active = info.type == "surprise";
        Dress();
    }

    public bool Claimed
    {
        set
        {
            if (claimed == value) return;
            claimed = value;
            Dress();
        }
    }

    public void SetDrawn(int drawn)
    {
        _drawn = drawn;
        claimed = _drawMax > 0 && _drawn >= _drawMax;
        Dress();
    }

    void Dress()
    {
        var (gone, golden) = (claimed, main);
        var ink = gone ? Hue.CreamSoft : golden ? ButtonHue.Orange.Text : Hue.Ink;
        backgroundImage.Show((c, r) => Orb.Game.Kit.Recipes.LiveStage.Prize(c, r, gone, golden), 16, ("live prize", gone, golden));
        var withAmount = !gone && prizeLabel.Text != LivePrizes.Amount(0);
        prizeLabel.Node.Active = withAmount;
        prizeLabel.Ink = ink;
        claimedMark.Node.Active = gone;
        if (gone) prizeIconImage.Node.Active = false;
        picture.Node.GetOrAdd<CanvasGroup>().Alpha = gone ? .55f : 1;
        titleLabel.Text = _prizeName + (_drawMax == 0 ? "" : $" ({_drawn}/{_drawMax})");
        (titleLabel.Style, titleLabel.Ink) = (withAmount ? Fonts.Label : Fonts.Strong.At(_drawMax == 0 ? 17 : 16),
            withAmount && !golden ? Hue.InkSoft : ink);
        if (withAmount) titleLabel.At(68, 8, 168, 21);
        else titleLabel.At(66, 0, 134, 69);
    }
}
