using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Bingo.Game.Balls.Overview;

/// <summary>One number of the game, marked once it is drawn.</summary>
public sealed class BallOverviewItem : RectTransformPanel
{
    static readonly Ink waiting = Hue.CreamSoft.A(.9f);

    Label _numberLabel = null!;
    Still _fill = null!;
    int _column;

    [ViewTemplate("NumberBallOverview/Classic/0"), ViewTemplate("NumberBallOverview/NinetyBall/0")]
    static Node Build()
    {
        var node = new Node("Number");
        var item = node.Add<BallOverviewItem>();
        item._fill = Kit.Piece(node, "Fill", static (_, _) => { });
        item._numberLabel = Kit.Text(node, "", Fonts.Amount, waiting);
        return node;
    }

    public int Number { get; private set; }
    public bool Active => _fill.Node.Active;

    /// <param name="column">Chooses the colour of the mark.</param>
    public void Init(int number, int column)
    {
        Number = number;
        _column = column;
        _numberLabel.Text = number.ToString();
        Name = "ballOverview_number_" + number;
        _fill.Show((c, r) => BallRack.Mark(c, r, column), 2, ("number mark", column));
        Mark(false);
    }

    public void Mark(bool drawn)
    {
        _fill.Node.Active = drawn;
        _numberLabel.Style = Fonts.Amount.At(drawn ? 20 : 18);
        _numberLabel.Ink = drawn ? new Ink(SKColors.White, Edge: Hue.ColumnDeep[_column], EdgeWidth: 2.2f) : waiting;
    }

    [ViewSample("NumberBallOverview/Classic/0"), ViewSample("NumberBallOverview/NinetyBall/0")]
    static void Sample(Node view)
    {
        var shelf = Kit.Piece(view.Parent!, "Shelf", static (c, r) => BallRack.Shelf(c, r), 2, "shelf").At(507, 320, 320, 100);
        for (var i = 0; i < 10; i++)
        {
            var item = (i == 0 ? view : Templates.Build("NumberBallOverview/Classic/0")!).Get<BallOverviewItem>()!;
            item.Node.SetParent(shelf.Node);
            item.At(9 + i % 5 * 62, 12 + i / 5 * 42, 54, 34);
            item.Init(i % 5 * 15 + 1 + i / 5, i % 5);
            item.Mark(i < 5);
        }
    }
}
