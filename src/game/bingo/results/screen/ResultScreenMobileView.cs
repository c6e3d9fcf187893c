using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>The board with its two pages.</summary>
public class ResultScreenMobileView : RectTransformPanel
{
    const int PAGE_COUNT = 2;
    const float TitleWidth = 240;

    static readonly string[] titles = ["LB_RESULTS", "LB_CARDS"];

    readonly Still[] indicators = new Still[PAGE_COUNT];
    Label title = null!;
    Node[] pages = [];
    readonly List<Node> turning = [];
    int page;

    public ResultsPanelView ResultsPanel { get; private set; } = null!;
    public ResultCardsPanelView CardsPanel { get; private set; } = null!;

    [ViewTemplate("resultscreen/ResultScreen")]
    static Node Build()
    {
        var node = new Node("Results").Stretch();
        var view = node.Add<ResultScreenMobileView>();
        var board = Kit.Stall(node, "Board", stripe: 38).Inside(top: 16);
        view.ResultsPanel = Templates.Build("resultscreen/ResultsPanel", board)!.Get<ResultsPanelView>()!.Inside(22, 66, 22, 22);
        view.CardsPanel = Templates.Build("resultscreen/ResultCardsPanel", board)!.Get<ResultCardsPanelView>()!.Inside(22, 66, 22, 22);
        view.pages = [view.ResultsPanel.Node, view.CardsPanel.Node];

        view.title = Kit.Title(board, "", 400, TitleWidth);
        var sign = view.title.Node.Parent!;
        sign.AnchoredPosition = new(0, 16);
        view.title.Inside(28, 0, 28, 6);
        for (var i = 0; i < PAGE_COUNT; i++)
        {
            view.indicators[i] = Kit.Piece(sign, "Page" + i, static (_, _) => { });
            view.indicators[i].Node.Dock(.5f, 0, (i - (PAGE_COUNT - 1) / 2f) * 14, 7, 7, 7);
            view.turning.Add(view.indicators[i].Node);
        }
        Turner("back", -1);
        Turner("next", 1);
        view.ShowPage(0);
        return node;

        void Turner(string icon, int way)
        {
            var button = Kit.IconButton(board, icon, ButtonHue.Orange, () => view.ShowPage(view.page + way), round: true, name: icon).Node;
            button.Dock(.5f, 1, way * (TitleWidth / 2 + 30), 13, 44, 44);
            view.turning.Add(button);
        }
    }

    /// <summary>Whoever has only watched has no page with cards.</summary>
    public void Offer(bool cards)
    {
        foreach (var node in turning) node.Active = cards;
        if (!cards) ShowPage(0);
    }

    void ShowPage(int next)
    {
        page = (next + PAGE_COUNT) % PAGE_COUNT;
        title.Text = Text(titles[page]);
        for (var i = 0; i < PAGE_COUNT; i++)
        {
            pages[i].Active = i == page;
            var on = i == page;
            indicators[i].Show((c, r) => c.Disc(r.MidX, r.MidY, r.Width / 2, on ? Hue.SunLight : Hue.Sea400.A(.6f)), 0, ("page", on));
        }
    }

    protected override void OnEnable() => title.Text = Text(titles[page]);

    [ViewSample("resultscreen/ResultScreen")]
    static void Sample(Node view)
    {
        view.At(12, 84, 940, 658);
        foreach (var page in (string[])["ResultsPanel", "ResultCardsPanel"])
        {
            var node = view.Get<ResultScreenMobileView>()!.pages[page == "ResultsPanel" ? 0 : 1];
            Templates.FillSample("resultscreen/" + page, node);
            node.Inside(22, 66, 22, 22);
        }
    }
}
