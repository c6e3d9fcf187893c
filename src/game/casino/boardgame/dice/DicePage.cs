using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>A page of the gallery: throws dice with any values.</summary>
static class DicePage
{
    [ViewTemplate("gallery/dice")]
    static Node Build()
    {
        var page = new Node("Dice").Stretch();
        Kit.Piece(page, "Beach", static (c, _) => Boardwalk.Beach(c)).Solid = true;
        var logic = new DiceThrowLogicFullScreen();
        var table = DiceTable.Build(page, new(539, 474), new(32, 9, -9));
        var bar = Kit.Sea(page).At(16, 16, 470, 74);
        var values = new[] { 4, 3 };
        for (var i = 0; i < 2; i++)
        {
            var die = i;
            Kit.DropDown(bar, ["1", "2", "3", "4", "5", "6"], values[i] - 1, chosen => values[die] = chosen + 1)
                .At(16 + i * 118, 16, 106, 42);
        }
        CancellationTokenSource? last = null;
        Kit.Button(bar, "Throw", ButtonHue.Green, () =>
        {
            last?.Cancel();
            last = new CancellationTokenSource();
            logic.SetContainer(table);
            foreach (var old in table.Node.Children.ToArray()) old.Destroy();
            logic.Throw(values[0], values[1], last.Token).ReportFailure();
        }).At(260, 11, 194, 52);
        return page;
    }
}
