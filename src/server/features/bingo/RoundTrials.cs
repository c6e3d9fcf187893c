namespace Orb.Server;

/// <summary>
/// Console commands that make happen what a round rarely does by itself. A room is named by its port or the beginning
/// of its name; without one, all rooms with players are meant.
/// </summary>
public sealed class RoundTrials(Game game) : Feature(game)
{
    Rounds Rounds => Game.Feature<Rounds>();

    public override void Register(Answers on)
    {
        ForRooms(on, "next", "", "whatever the room waits for happens now: the end of the sale, a ball, the next round",
            (room, _) => Rounds.Hurry(room));
        ForRooms(on, "hold", "[off]", "the room's clock stands still, or goes on",
            (room, words) => Rounds.Hold(room, words.FirstOrDefault() != "off"));
        ForRooms(on, "alone", "", "the sale ends with too few players", (room, _) => Rounds.LeaveAlone(room));
        ForRooms(on, "balls", "NUMBER…", "the next balls", (room, words) => Bring(room.Round, [.. words.Select(int.Parse)]));
        LockCards(on, "lock", BingoProtocol.MS_LOCK_CARDS, "all his cards are locked");
        LockCards(on, "unlock", BingoProtocol.MS_UNLOCK_CARDS, "his cards are open again");
        on.Console("win",
            "win PLAYER [PRIZE] [LEFT]: the next balls are what the player needs for this prize (bingo, pattern, row, line1…), all but the last LEFT ones",
            words =>
            {
                var player = Find(words[0]);
                string? prize = words.Skip(1).FirstOrDefault(w => char.IsLetter(w[0])),
                    left = words.Skip(1).FirstOrDefault(w => char.IsDigit(w[0]));
                return Help(player, prize == null ? null : Enum.Parse<Prize>(prize, true), int.Parse(left ?? "0"));
            });
    }

    /// <summary>What a server does to players who sit in too many rooms.</summary>
    void LockCards(Answers on, string name, Msg message, string help) => on.Console(name, $"{name} PLAYER: {help}", words =>
    {
        Find(words[0]).Send(message);
        return "Told.";
    });

    Player Find(string name) => Game.Players.Values.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new ArgumentException($"There is no player {name}.");

    string Help(Player player, Prize? wanted, int left)
    {
        var round = player.Room!.Round;
        if (!round.Hands.TryGetValue(player.Id, out var hand)) return player.Name + " has no cards.";
        var open = round.Open.Where(p => wanted == null || p == wanted).ToList();
        if (open.Count == 0) return "There is no such prize any more.";
        int[] numbers = hand.Cards.Values.SelectMany(c => open.Select(p => c.Needs(p, round.PatternBits, round.IsDrawn)))
            .MinBy(n => n.Length)!;
        int[] next = numbers[..Math.Max(0, numbers.Length - left)];
        Bring(round, next);
        return next.Length == 0 ? "All those numbers are drawn." : "Next come " + string.Join(' ', next);
    }

    void Bring(Round round, int[] numbers)
    {
        round.Bring(numbers);
        Game.Feature<KeptRounds>().KeepBalls(round);
    }

    void ForRooms(Answers on, string name, string arguments, string help, Action<Room, string[]> action) => on.Console(name,
        $"{name} [ROOM] {arguments}".TrimEnd() + ": " + help, words =>
        {
            var named = words.Length == 0
                ? null
                : Game.Rooms.FirstOrDefault(r
                    => r.Port.ToString() == words[0]
                    || char.IsLetter(words[0][0]) && r.Data.Name.StartsWith(words[0], StringComparison.OrdinalIgnoreCase));
            var rooms = named != null ? [named] : Game.Rooms.Where(r => r.Players.Any()).ToList();
            foreach (var room in rooms) action(room, named != null ? words[1..] : words);
            return string.Join('\n', rooms.Select(r => $"{r.Data.Name}: {r.Phase}, {r.Round.Drawn} balls"));
        });
}
