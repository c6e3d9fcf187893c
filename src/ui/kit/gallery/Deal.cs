namespace Orb.Game.Kit.Gallery;

/// <summary>Cards for show, dealt alike each time.</summary>
sealed class Deal(int seed)
{
    static readonly string[] diamond = ["..#..", ".#.#.", "#...#", ".#.#.", "..#.."];
    readonly Random random = new(seed);

    public void Fill(CardLook card, bool almost = false, bool waits = false)
    {
        for (var column = 0; column < 5; column++)
        {
            var numbers = Enumerable.Range(column * 15 + 1, 15).ToArray();
            random.Shuffle(numbers);
            for (var row = 0; row < 5; row++)
            {
                var cell = card[column, row];
                cell.Number = column == 2 && row == 2 ? 0 : numbers[row];
                cell.Pattern = diamond[row][column] == '#';
                var line = column == row;
                if (cell.Number != 0 && (almost && line ? row != 3 : random.Next(3) == 0 && !(almost && line)))
                    cell.State = CellState.Daubed;
            }
        }
        if (waits) card[4, 0].State = CellState.Waiting;
        if (!almost) return;
        card[3, 3].State = CellState.Goal;
        card.Surround((c, r) => c == r);
        (card.Almost, card.Urgent) = (true, true);
        card.Tag = "1 to go!";
    }
}
