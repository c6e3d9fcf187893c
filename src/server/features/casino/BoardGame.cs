using static com.orbalt.common.nio.cmd.data.BoardGameMap;

namespace Orb.Server;

/// <summary>
/// Cards bring dice power, power buys throws, and throws bring the player over the boards of an event. A throw is
/// booked as a whole before
/// it is answered: whatever the client still shows, the player stands where he will be.
/// </summary>
public sealed class BoardGame(Game game) : Feature(game)
{
    const sbyte Failed = 1, NoEvent = 11, TooLittlePower = 12, Over = 13;

    /// <summary>The header mustn't tell the prize before the token has arrived.</summary>
    static readonly TimeSpan prizeShownAfter = TimeSpan.FromSeconds(10);

    sealed class Stand
    {
        public int Board, Position;
        public long Power;
    }

    sealed class Note
    {
        public bool HasBoard;

        /// <summary>What the staff wants the next dice to show.</summary>
        public (int A, int B)? Dice;
    }

    readonly record struct Landing(int Position, long Power, List<SBoardGameMove.Move> Moves);

    BoardsPlan plan = null!;
    long running, ends;

    public override string Tables => """
        CREATE TABLE IF NOT EXISTS board_events (id INTEGER PRIMARY KEY, ends INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS board_players (
            event INTEGER NOT NULL, account INTEGER NOT NULL REFERENCES accounts (id), board INTEGER NOT NULL, position INTEGER NOT NULL,
            power INTEGER NOT NULL CHECK (power >= 0), PRIMARY KEY (event, account)) WITHOUT ROWID;
        """;

    public override void Register(Answers on)
    {
        on.Player(Protocol.C_BOARDGAME_MOVE, Throw);
        on.Refusal(Protocol.C_BOARDGAME_MOVE, (from, _) => Refuse(from.Player!, Of(from.Player!.Account), Failed));
        on.Staff<CReqCheatCommand>(Protocol.C_REQ_CHEAT_COMMAND, Obey);
        on.Console("power", "power PLAYER NUMBER: gives dice power for the board game", words
            => Game.Players.Values.FirstOrDefault(p => p.Name.Equals(words[0], StringComparison.OrdinalIgnoreCase)) is
            { } player
            && Give(player, int.Parse(words[1]))
                ? $"{player.Name} has {Of(player.Account).Power}."
                : "There is no such player, or no board for him.");
        on.Console("dice", "dice A B: what everybody's next dice of the board game show", words =>
        {
            var dice = (int.Parse(words[0]), int.Parse(words[1]));
            return Game.Players.Values.ToList().TrueForAll(p => Fix(p, dice))
                ? "They are loaded."
                : "Dice have 1 to 6.";
        });
        on.Console("board-end", "board-end: the board game's event ends, and the next one begins", _ =>
        {
            Change();
            return $"Event {running} has begun.";
        });
    }

    public override void Start()
    {
        plan = Content.Read<BoardsPlan>("boards");
        plan.Check();
        (running, ends) = Db.Rows("SELECT id, ends FROM board_events ORDER BY id DESC LIMIT 1",
                r => (r.GetInt64(0), r.GetInt64(1)))
            .FirstOrDefault((plan.FirstEvent - 1, 0));
        Game.Thread.Every(TimeSpan.FromSeconds(1), EndInTime);
        EndInTime();
    }

    long Length => plan.Days * 24L * 3600;

    void EndInTime()
    {
        // A clock that was once ahead has begun an event that would last forever.
        ends = Math.Min(ends, Clock.Seconds + Length);
        if (Clock.Seconds >= ends) Change();
    }

    void Change()
    {
        long before = running, end = Clock.Seconds + Length;
        Db.Run("INSERT INTO board_events VALUES (@0, @1)", running + 1, end);
        (running, ends) = (running + 1, end);
        foreach (var player in Game.Players.Values.Where(p => p.Loaded).ToList())
        {
            player.Send(new SBoardGameEventFinished { eventId = before });
            Tell(player);
        }
    }

    // ---- where players stand

    Stand Of(Account account) => Db.Rows(
            "SELECT board, position, power FROM board_players WHERE event = @0 AND account = @1",
            r => new Stand { Board = r.GetInt32(0), Position = r.GetInt32(1), Power = r.GetInt64(2) }, running,
            account.Id)
        .FirstOrDefault(new Stand { Power = plan.StartPower });

    void Keep(Account account, Stand stand) => Db.Run(
        "INSERT OR REPLACE INTO board_players VALUES (@0, @1, @2, @3, @4)", running, account.Id, stand.Board,
        stand.Position, stand.Power);

    bool IsOpenFor(Account account) => Game.Feature<Levels>().Of(account) >= Content.Levels.BoardGame;
    bool Plays(Account account, Stand stand) => IsOpenFor(account) && stand.Board < plan.Boards.Count;

    public override void Loaded(Player player) => Tell(player);

    void Tell(Player player)
    {
        var stand = Of(player.Account);
        bool plays = player.Note<Note>().HasBoard = Plays(player.Account, stand);
        player.Send(new SBoardGame
        {
            eventId = running, eventEndDate = ends, pathId = 1, dicePowerBalance = stand.Power,
            map = plays ? Describe(stand.Board) : null, mapPosition = (short)stand.Position,
        });
    }

    /// <summary>Another one with each event.</summary>
    PrizePlan PrizeOf(BoardPlan board) => board.Prizes[(int)(running % board.Prizes.Count)];

    BoardGameMap? Describe(int number)
    {
        if (number >= plan.Boards.Count) return null;
        var board = plan.Boards[number];
        var fields = board.Fields.Select(f => new Tile
        { id = board.Id * 100 + f.At, index = (short)f.At, type = f.Type, assetName = "" });
        var prize = PrizeOf(board);
        var (type, value) = prize.Reward.Type switch
        {
            MissionReward.Type.coins => (TileType.coins, prize.Reward.Value * Ledger.Coin),
            MissionReward.Type.stamps => (TileType.stamps, prize.Reward.Value),
            MissionReward.Type.wofSpins => (TileType.wofSpins, prize.Reward.Value),
            _ => (TileType.vouchers, prize.Reward.Value),
        };
        return new BoardGameMap
        {
            id = board.Id, diceThrowPrice = plan.ThrowPrice,
            nextMapId = number + 1 < plan.Boards.Count ? plan.Boards[number + 1].Id : -1,
            lastTileIndex = (short)board.Last, assetName = board.Picture, tileLayout = board.Path,
            // Clients take the last one for the prize.
            tiles =
            [
                .. fields,
                new Tile
                {
                    id = board.Id * 100 + board.Last, index = (short)board.Last, type = type, valueMin = value,
                    valueMax = value,
                    assetName = prize.Picture
                }
            ],
        };
    }

    // ---- power

    /// <summary>What the cards of a round bring; it belongs to the booking of that round.</summary>
    public long Earn(Account account, int cards, int price)
    {
        var stand = Of(account);
        if (cards == 0 || !Plays(account, stand)) return 0;
        long power = cards * plan.Power.Last(p => p.Price <= price || p.Price == 0).Card;
        stand.Power += power;
        Keep(account, stand);
        return power;
    }

    public void TellPower(Account account, long received)
    {
        if (received == 0 || Game.Players.GetValueOrDefault(account.Id) is not { Loaded: true } player) return;
        // This very round has opened the boards to him.
        if (!player.Note<Note>().HasBoard) Tell(player);
        player.Send(new SBoardGameDicePowerReceived { balance = Of(account).Power, received = received });
    }

    bool Give(Player player, int power)
    {
        var stand = Of(player.Account);
        if (!Plays(player.Account, stand)) return false;
        stand.Power = Math.Max(0, stand.Power + power);
        Keep(player.Account, stand);
        TellPower(player.Account, power);
        return true;
    }

    static bool Fix(Player player, (int A, int B) dice)
    {
        if (dice.A is < 1 or > 6 || dice.B is < 1 or > 6) return false;
        player.Note<Note>().Dice = dice;
        return true;
    }

    /// <summary>A name may have spaces.</summary>
    void Obey(Player by, CReqCheatCommand m)
    {
        var words = (m.command ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 3 || !int.TryParse(words[^1], out int last)) return;
        if (words[0] == "/addDicePower")
        {
            string name = string.Join(' ', words[1..^1]);
            if (Game.Players.Values.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is
                { } player)
                Give(player, last);
        }
        else if (words[0] == "/boardGameSetDice" && int.TryParse(words[1], out int first)) Fix(by, (first, last));
    }

    // ---- a throw

    void Throw(Player player)
    {
        var (account, stand) = (player.Account, Of(player.Account));
        sbyte refused = !IsOpenFor(account) ? NoEvent
            : stand.Board >= plan.Boards.Count ? Over
            : stand.Power < plan.ThrowPrice ? TooLittlePower
            : (sbyte)0;
        if (refused != 0)
        {
            Refuse(player, stand, refused);
            return;
        }

        var (from, board) = (stand.Position, plan.Boards[stand.Board]);
        var landing = Move(board, from, player.Note<Note>());
        bool won = landing.Position == board.Last;
        stand.Power += landing.Power - plan.ThrowPrice;
        (stand.Board, stand.Position) = won ? (stand.Board + 1, 0) : (stand.Board, landing.Position);
        if (!won) Keep(account, stand);
        else
        {
            var reward = PrizeOf(board).Reward;
            Game.Feature<Missions>().Give(account, $"board:{running}:{board.Id}", reward, () => Keep(account, stand));
            Game.Thread.After(prizeShownAfter, () =>
            {
                if (Game.Players.GetValueOrDefault(account.Id) is { Loaded: true } here)
                    Game.Feature<Missions>().TellOf(here, reward);
            });
        }
        player.Send(new SBoardGameMove
        {
            dicePowerBalance = stand.Power, fromMapPosition = (short)from, moves = landing.Moves,
            nextMap = won ? Describe(stand.Board) : null,
        });
    }

    static void Refuse(Player player, Stand stand, sbyte why) => player.Send(new SBoardGameMove
    {
        statusCode = why, dicePowerBalance = stand.Power, fromMapPosition = (short)stand.Position, moves = [],
    });

    /// <summary>The dice, and all that follows from the fields on the way.</summary>
    static Landing Move(BoardPlan board, int position, Note note)
    {
        var moves = new List<SBoardGameMove.Move>();
        long power = 0;
        var dice = note.Dice ?? Roll();
        note.Dice = null;
        int by = dice.A + dice.B;
        while (true)
        {
            position = Math.Clamp(position + by, 0, board.Last);
            var field = board.Fields.Find(f => f.At == position);
            var move = new SBoardGameMove.Move { to = (short)position, die1 = (sbyte)dice.A, die2 = (sbyte)dice.B };
            moves.Add(move);
            switch (field?.Type)
            {
                case TileType.diceThrow:
                    dice = Roll();
                    by = dice.A + dice.B;
                    break;
                case TileType.moveForward or TileType.moveBackward:
                    dice = (0, 0);
                    by = field.Type == TileType.moveForward ? field.Value : -field.Value;
                    break;
                case TileType.dicePower:
                    power += move.value = field.Value;
                    return new Landing(position, power, moves);
                default: return new Landing(position, power, moves);
            }
        }
    }

    static (int A, int B) Roll() => (Random.Shared.Next(1, 7), Random.Shared.Next(1, 7));
}

public sealed record BoardsPlan(
    long FirstEvent,
    int Days,
    long StartPower,
    long ThrowPrice,
    List<CardPowerPlan> Power,
    List<BoardPlan> Boards)
{
    /// <summary>Fields that move the player to each other would never let him go.</summary>
    public void Check()
    {
        foreach (var board in Boards)
            foreach (var field in board.Fields)
                if (field.Step != 0 && board.Fields.Exists(f => f.At == field.At + field.Step && f.Step != 0))
                    throw new InvalidDataException($"On board {board.Id}, field {field.At} leads to one that leads on.");
    }
}

/// <param name="Price">From this card price on, in coins.</param>
/// <param name="Card">The power that one card brings.</param>
public sealed record CardPowerPlan(int Price, int Card);

public sealed record BoardPlan(
    int Id,
    string Picture,
    string Path,
    int Last,
    List<PrizePlan> Prizes,
    List<FieldPlan> Fields);

public sealed record PrizePlan(RewardPlan Reward, string Picture);

public sealed record FieldPlan(int At, TileType Type, int Value = 0)
{
    /// <summary>How far it moves whoever lands on it.</summary>
    public int Step => Type switch
    {
        TileType.moveForward => Value,
        TileType.moveBackward => -Value,
        _ => 0,
    };
}
