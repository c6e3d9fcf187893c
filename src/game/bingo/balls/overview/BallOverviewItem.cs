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
    int column;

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
        (Number, this.column, _numberLabel.Text, Name) = (number, column, number.ToString(), "ballOverview_number_" + number);
        _fill.Show((c, r) => BallRack.Mark(c, r, column), 2, ("number mark", column));
        Mark(false);
    }

    public void Mark(bool drawn)
    {
        _fill.Node.Active = drawn;
        _numberLabel.Style = Fonts.Amount.At(drawn ? 20 : 18);
        _numberLabel.Ink = drawn ? new Ink(SKColors.White, Drop: 1.4f, DropColor: Hue.ColumnDeep[column]) : waiting;
    }
}
