namespace Orb.Server;

/// <summary>The numbers of players' cards: dealt, daubed by hand or by themselves, and nearly won.</summary>
public sealed class Daubing(Game game) : Feature(game)
{
    /// <summary>What clients take for "nothing to daub" and "a drawn number waits".</summary>
    const int Nothing = -1, Waiting = -2;

    /// <summary>The part of the time between two balls that players have before the rooms' own players claim.</summary>
    const double Reaction = 0.8;
    static readonly string wholeCard = new('1', 25);

    public override void Register(Answers on) => on.Player<CScratch>(BingoProtocol.C_SCRATCH, Daub);

    public static Msg Describe(int slot, BingoCard card, Round round, int experience = 0)
    {
        int rest = Rest(card, round);
        var (item, cells) = card.Treasure is { } hidden ? (hidden.Item, hidden.Cells) : (-1, 0);
        return card.NinetyBall
            ? new SNinetyBallSetCard
            { cardId = slot, rest = rest, data = card.Numbers, scratched = card.Daubed, item = item, itemPattern = cells, exp = experience }
            : new SSetCard
            {
                id = slot, rest = rest, item = item, itemPattern = cells, exp = experience,
                data = [.. card.Numbers.Chunk(5).Select(row => (int[]?)[.. row.Select(n => (int)n)])],
                pattern =
                [
                    .. Enumerable.Range(0, 5).Select(r => (bool[]?)[.. Enumerable.Range(0, 5).Select(c => card.IsDaubed(5 * r + c))])
                ],
            };
    }

    /// <summary>Numbers missing for the next prize.</summary>
    static int Rest(BingoCard card, Round round) => round.Open.Select(p => card.Missing(p, round.PatternBits)).DefaultIfEmpty(0).Min();

    /// <summary>The cards of a player who has come to the table.</summary>
    public void ShowCards(Player player)
    {
        var round = player.Room!.Round;
        if (!round.Hands.TryGetValue(player.Id, out var hand)) return;
        foreach (var (slot, card) in hand.Cards) player.Send(Describe(slot, card, round));
        if (round.Room.Phase != Phase.Playing) return;
        foreach (var (slot, card) in hand.Cards)
        {
            if (!round.Room.Rules.Auto && Waits(card, round)) player.Send(Update(slot, Waiting));
            if (Nearly(card, round) is { } pattern) player.Send(new SHighlightPattern { id = slot, pattern = pattern });
        }
    }

    static bool Waits(BingoCard card, Round round)
        => card.Numbers.Where((n, cell) => n > 0 && !card.IsDaubed(cell) && round.IsDrawn(n)).Any();
    static SUpdateCard Update(int slot, int rest) => new() { id = slot, x = -1, y = -1, rest = rest };

    /// <summary>A ball has come.</summary>
    public void Drawn(Round round)
    {
        bool auto = round.Room.Rules.Auto;
        int ball = round.Balls[round.Drawn - 1];
        foreach (var hand in round.Hands.Values)
            foreach (var (slot, card) in hand.Cards)
                if (auto) MarkDrawn(round, hand, slot, card);
                else if (card.Find(ball) >= 0) round.PlayerAtTable(hand.Account.Id)?.Send(Update(slot, Waiting));
        if (auto) Game.Feature<Prizes>().Award(round, bots: true);
        else if (round.Open.Any(p => round.BotsWith(p).Any()))
            Game.Thread.After(TimeSpan.FromMilliseconds(round.Room.Rules.BallTime * Reaction), () =>
            {
                if (round.Room.Round == round && round.Room.Phase == Phase.Playing && !Game.Feature<Rounds>().IsHeld(round.Room))
                    Game.Feature<Prizes>().Award(round, bots: true);
            });
    }

    /// <summary>This ball, and whatever a failure has left out before.</summary>
    void MarkDrawn(Round round, Hand hand, int slot, BingoCard card)
    {
        for (int i = 0; i < round.Drawn; i++)
            if (card.Find(round.Balls[i]) is >= 0 and var cell && !card.IsDaubed(cell))
                Mark(round, hand, slot, card, cell);
    }

    void Mark(Round round, Hand hand, int slot, BingoCard card, int cell)
    {
        string? before = Nearly(card, round);
        card.Daub(cell);
        Game.Feature<Missions>().Count(hand.Account, MissionCount.Daub, price: round.Room.Rules.Price);
        bool found = Game.Feature<Collections>().Find(hand.Account, card, cell);
        if (round.PlayerAtTable(hand.Account.Id) is { } player) Tell(player, round, slot, card, cell, before);
        if (found) Game.Feature<Collections>().TellFound(hand.Account, card.Treasure!.Item);
    }

    /// <param name="before">What shone until now.</param>
    static void Tell(Player player, Round round, int slot, BingoCard card, int cell, string? before)
    {
        player.Send(new SUpdateCard
        {
            id = slot, x = cell / card.Columns, y = cell % card.Columns, rest = Rest(card, round),
            pieceCollected = card.Treasure?.IsIn(cell) == true, piecesCollected = card.Pieces,
        });
        if (!round.Room.Rules.Auto) player.Send(Update(slot, Waits(card, round) ? Waiting : Nothing));
        if (Nearly(card, round) is { } now && now != before) player.Send(new SHighlightPattern { id = slot, pattern = now });
    }

    void Daub(Player player, CScratch m)
    {
        var room = player.Room!;
        var round = room.Round;
        if (room.Phase != Phase.Playing || room.Rules.Auto || !round.Hands.TryGetValue(player.Id, out var hand)
            || !hand.Cards.TryGetValue(m.cardId, out var card)) return;
        if (m.x < 0 || m.x >= card.Numbers.Length / card.Columns || m.y < 0 || m.y >= card.Columns) return;
        int cell = m.x * card.Columns + m.y;
        if (card.IsDaubed(cell) || !round.IsDrawn(card.Numbers[cell])) return;
        Game.Feature<KeptRounds>().KeepDaub(round, hand, m.cardId, card.Daubed | 1 << cell);
        Mark(round, hand, m.cardId, card, cell);
        Buying.Marked(player);
        Game.Feature<Prizes>().Award(round, bots: false);
    }

    /// <summary>The cells that shine because little is missing, or none.</summary>
    static string? Nearly(BingoCard card, Round round)
    {
        if (card.NinetyBall) return Rest(card, round) == 1 ? wholeCard : null;
        if (Misses(Prize.Pattern) is 1 or 2) return round.Pattern;
        return Misses(Prize.Bingo) is >= 1 and <= 3 || Misses(Prize.Consolation) is >= 1 and <= 3 ? wholeCard : null;

        int Misses(Prize prize) => round.Open.Contains(prize) ? card.Missing(prize, round.PatternBits) : 0;
    }

    /// <summary>
    /// After a prize, cards need other numbers for the next one. Clients let all of them go dark then, and others may be near.
    /// </summary>
    public void TellWhatIsMissing(Round round, Prize won)
    {
        var dark = won is Prize.Pattern or Prize.Line1 or Prize.Line2;
        foreach (var hand in round.Hands.Values)
            if (round.PlayerAtTable(hand.Account.Id) is { } player)
                foreach (var (slot, card) in hand.Cards)
                {
                    if (Rest(card, round) is var rest && card.Missing(won, round.PatternBits) < rest) player.Send(Update(slot, rest));
                    if (dark && Nearly(card, round) is { } pattern) player.Send(new SHighlightPattern { id = slot, pattern = pattern });
                }
    }
}
