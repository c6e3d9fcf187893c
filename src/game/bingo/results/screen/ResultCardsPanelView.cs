using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls.Tube;
using Orb.Bingo.Game.Card;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using CardState = Orb.Bingo.Game.Card.CardState;

namespace Orb.Bingo.ResultScreen.Mobile;

/// <summary>The page with the player's cards as they were at the end, and the last balls.</summary>
public class ResultCardsPanelView : RectTransformPanel
{
    const int LAST_BALLS_COUNT = 6;
    const float BallStep = 60, Gap = 12;

    readonly List<BallView> shownBalls = [];
    Node lastBalls = null!, cards = null!;

    [ViewTemplate("resultscreen/ResultCardsPanel")]
    static Node Build()
    {
        var node = new Node("Cards").Stretch();
        var view = node.Add<ResultCardsPanelView>();
        var strip = Kit.Sign(node, "LastBalls", 16, bolts: false);
        Across(strip, 0, 62);
        Kit.Text(strip, "", Fonts.Heading, Hue.Cream, Align.Left, "Title").Inside(20, 0, 500).Localize("LB_LAST_DRAWN_NUMBERS");
        view.lastBalls = Kit.Group(strip, "Balls");
        view.lastBalls.Dock(1, .5f, -12, 0, LAST_BALLS_COUNT * BallStep, 60);
        Across(Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Center, "YourCards").Localize("LB_YOUR_CARDS").Node, 68, 24);
        view.cards = Kit.Group(node, "Cards").Inside(0, 98);
        return node;

        static void Across(Node part, float top, float height)
        {
            part.AnchorMin = new(0, 1);
            part.AnchorMax = new(1, 1);
            part.Pivot = new(.5f, 1);
            part.SizeDelta = new(0, height);
            part.AnchoredPosition = new(0, -top);
        }
    }

    public void Show(IReadOnlyList<ICard> bought, IReadOnlyList<int> balls, IBallsTubeFactory factory)
    {
        Clear(factory);
        // The last one stands on the right, as in the tube.
        for (var i = 0; i < Math.Min(LAST_BALLS_COUNT, balls.Count); i++)
        {
            var ball = factory.GetBall(lastBalls, (LAST_BALLS_COUNT / 2f - .5f - i) * BallStep, balls[balls.Count - 1 - i], atRest: true);
            ball.Latest = i == 0;
            shownBalls.Add(ball);
        }

        var views = new List<Node>();
        foreach (var card in bought)
        {
            card.SetCardState(CardState.RESULT, playBounceAnimation: false);
            if (card.GetMultiViewPresenter.Views.TryGetValue(ViewType.Regular, out var view)) views.Add(view.Node);
        }
        foreach (var view in views) view.SetParent(cards);
        Arrange(views);
    }

    /// <summary>Gives the balls back.</summary>
    public void Clear(IBallsTubeFactory factory)
    {
        foreach (var ball in shownBalls) factory.ReturnBall(ball);
        shownBalls.Clear();
    }

    /// <summary>As large as all of them fit.</summary>
    void Arrange(List<Node> views)
    {
        if (views.Count == 0) return;
        var (area, ratio) = (cards.Size, views[0].Size is { X: > 0, Y: > 0 } size ? size.X / size.Y : 1);
        var (columns, height) = Enumerable.Range(1, views.Count)
            .Select(n => (n, Math.Min((area.X - Gap * (n - 1)) / n / ratio, (area.Y - Gap * (Rows(n) - 1)) / Rows(n))))
            .MaxBy(fit => fit.Item2);
        var width = height * ratio;
        float left = (area.X - (width + Gap) * Math.Min(columns, views.Count) + Gap) / 2,
            top = (area.Y - (height + Gap) * Rows(columns) + Gap) / 2;
        for (var i = 0; i < views.Count; i++)
            views[i].Place(left + i % columns * (width + Gap), top + i / columns * (height + Gap), width, height);

        int Rows(int n) => (views.Count + n - 1) / n;
    }

    [ViewSample("resultscreen/ResultCardsPanel")]
    static void Sample(Node view)
    {
        view.At(34, 166, 896, 554);
        var cards = SampleRound.Cards(6);
        foreach (var card in cards)
        {
            card.Deal().CreateView(view, ViewType.Regular);
            card.Views[ViewType.Regular].Node.At(0, 0, 300, 291);
        }
        view.Get<ResultCardsPanelView>()!.Show(cards, [12, 63, 0, 38, 51, 7], SampleRound.Services().Resolve<IBallsTubeFactory>());
    }
}
