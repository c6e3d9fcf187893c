using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Bingo.Prizes;

/// <summary>The players who share a prize, side by side. They pop up one after the other.</summary>
public class PrizesContainer : RectTransformPanel
{
    const int Line = 5;
    const float Large = 44, Small = 34, CELL_SPACING_X = 8, Intro = 1, Between = .1f;

    [NotCopied] readonly List<PrizeWinner> winners = [];

    public void SetWinners(IReadOnlyList<BasicPlayer> players)
    {
        foreach (var old in winners) old.Node.Destroy();
        winners.Clear();
        var size = players.Count > Line ? Small : Large;
        var step = Math.Min(size + CELL_SPACING_X, (Node.Size.X - size) / Math.Max(1, players.Count - 1));
        // Alone, a winner also has a name.
        var named = players.Count == 1;
        for (var i = 0; i < players.Count; i++)
        {
            var winner = PrizeWinner.Create(Node, players[i], named);
            winner.Node.Dock(0, .5f, step * i, 0, named ? Node.Size.X : size, size);
            winner.Node.ScaleTo(1, Intro).From(new(0)).Ease(Ease.OutElastic).Delay((i + 1) * Between);
            winners.Add(winner);
        }
    }
}

public class PrizeWinner : RectTransformPanel
{
    public static PrizeWinner Create(Node parent, BasicPlayer player, bool named)
    {
        var node = new Node(player.Name, parent);
        var winner = node.Add<PrizeWinner>();
        var face = Kit.Avatar(node, "", shadow: false);
        face.Show(player);
        if (!named) return winner;
        face.Node.Dock(0, .5f, 0, 0, 44, 44);
        Kit.Text(node, player.Name, Fonts.Heading, Hue.Cream, Align.Left, "Name").Inside(56);
        return winner;
    }
}
