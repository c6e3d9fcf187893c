using com.orbalt.slots.nio.cmd;

namespace Orb.Server;

/// <summary>The slot machines: a game of several machines, at each of which a player can have something open.</summary>
public sealed class Slots : SideGame
{
    const short Move = CasinoProtocol.C_SLOTS_MOVE, WrongBet = CasinoProtocol.S_SLOTS_WRONG_BET, Pick = CasinoProtocol.C_SLOTS_PICK,
        Finished = CasinoProtocol.C_SLOTS_MOVE_FINISHED;
    public const int MostLines = 27;

    /// <summary>By machine.</summary>
    public sealed class Plays : Dictionary<int, SlotPlay>;

    public override int Id => 6;
    public override string? UnlockLevel(int machine) => machine == SlotMachine.Dice.Id ? "CASINO_DUZIVIZOVUVER_MINIGAME_UNLOCK_LEVEL" : null;

    static SlotMachine At(Visit visit) => SlotMachine.Of(visit.Machine);
    static Plays Load(Visit visit) => visit.Load<Plays>() ?? [];
    static SlotPlay Open(Plays plays, SlotMachine machine) => plays.GetValueOrDefault(machine.Id) ?? new();

    // ---- coming and going

    public override void Open(Visit visit)
    {
        var machine = At(visit);
        visit.Send(new SSlotsSettings
        {
            themes =
            [
                .. SlotMachine.All.Select(m => new SSlotsSettings.Theme
                {
                    id = (short)m.Id, smallWinCriterion = 50, mediumWinCriterion = 200, highWinCriterion = 500, bigWinCriterion = 1000,
                    superWinCriterion = 2000, megaWinCriterion = 5000,
                })
            ],
            levels = [], bets = [], allBets = Bets, linesMin = 1, linesMax = MostLines,
        });
        visit.Send(new SSlotsConfig
        {
            index = (sbyte)machine.Id, numOfVisibleSymbols = SlotMachine.Rows, pickerLength = (sbyte)machine.Picks,
            wildSymbol = (sbyte)machine.Wild,
            freeSpinSymbol = (sbyte)(machine.Prizes.Length > 0 ? SlotMachine.Free : -1), lowSymbols = [], bets = Bets,
            reels =
            [
                [
                    .. Enumerable.Range(0, machine.Reels).Select(reel => (sbyte[]?)
                        [.. machine.Strips[reel].Select((_, i) => (sbyte)machine.Symbol(reel, i, 0))])
                ]
            ],
        });
        Restore(visit, machine);
    }

    /// <summary>Tells what the player has left open; without stops, so that the reels rest.</summary>
    static void Restore(Visit visit, SlotMachine machine)
    {
        var open = Open(Load(visit), machine);
        if (open.Eggs != null)
            visit.Send(Fill(
                new SSlotsRestoreMove02
                { picked = open.Opened, variantCount = [(sbyte)open.Found(0), (sbyte)open.Found(1), (sbyte)open.Found(2)] }, machine,
                open));
        else if (open.Free > 0) visit.Send(Fill(machine.Picks > 0 ? new SSlotsMove02() : new SSlotsMove(), machine, open));
    }

    static SSlotsMove Fill(SSlotsMove move, SlotMachine machine, SlotPlay play)
    {
        move.bet = play.Bet;
        move.bonus = play.HasBonus;
        move.freeMode = play.Free > 0;
        move.freeSpins = (sbyte)play.Free;
        if (move is SSlotsMove02 word) word.pickerValues = [.. machine.Prizes.Select(p => p * play.Bet)];
        return move;
    }

    /// <summary>Dice that nobody has thrown are thrown for the player. Free spins and eggs wait for him.</summary>
    public override void Settle(Visit visit)
    {
        var plays = Load(visit);
        foreach (var machine in SlotMachine.All)
            if (Open(plays, machine) is { Dice: true } open)
                Throw(visit, plays, machine, open, tell: false);
    }

    public override void Refused(Visit visit) => visit.Send(new Msg(WrongBet));

    // ---- playing

    public override void Answer(Visit visit, Msg msg)
    {
        var machine = At(visit);
        switch (msg)
        {
            case Msg.LongM { MessageId: Move, Value: var bet } when machine.Lines > 0: Turn(visit, machine, bet, machine.Lines, bet); break;
            case CSlotsMoveMini mini
                when machine.Lines == 0 && mini.lines is >= 1 and <= MostLines:
                Turn(visit, machine, mini.bet, mini.lines, mini.bet * mini.lines); break;
            case Msg.LongM { MessageId: Move } or CSlotsMoveMini: visit.Refuse(); break;
            case Msg.ByteM { MessageId: Pick, Value: var drawer }: Choose(visit, machine, drawer); break;
            case CSlotsSetStops { stops: { } stops } when visit.Player?.Account.Staff is not (null or Staff.None):
                var plays = Load(visit);
                plays[machine.Id] = Open(plays, machine) with { Stops = stops };
                visit.Keep(plays);
                break;
            case { MessageId: Finished }: visit.Pay(); break;
        }
    }

    void Turn(Visit visit, SlotMachine machine, long bet, int lines, long stake)
    {
        // The player has seen the last turn to its end, or doesn't care.
        Settle(visit);
        visit.Pay();
        var plays = Load(visit);
        var open = Open(plays, machine);
        if (open.Eggs != null)
        {
            Restore(visit, machine);
            return;
        }
        if (open.Free > 0) stake = 0;
        else if (!IsBet(bet))
        {
            visit.Refuse();
            return;
        }
        var (next, spin, times) = open.Turn(machine, visit.Luck, bet, lines);
        plays[machine.Id] = next;
        if (!visit.Book(stake, spin.Winnings * times, plays)) return;
        var move = Fill(machine.Picks > 0 ? new SSlotsMove02() : new SSlotsMove(), machine, next);
        if (machine.Lines == 0) move.bet = stake;
        move.stop = spin.Stops;
        move.specialSymbol = spin.Special;
        move.anticipation = spin.Anticipation;
        move.winnings = spin.Winnings * times;
        (move.winLine, move.winLineWinnings, move.winSymbol) = ([.. spin.Lines.Select(l => (sbyte)l.Number)],
            [.. spin.Lines.Select(l => l.Winnings * times)], [.. spin.Lines.Select(l => l.Rows)]);
        visit.Send(move);
    }

    // ---- bonus games

    static void Choose(Visit visit, SlotMachine machine, int drawer)
    {
        var plays = Load(visit);
        var open = Open(plays, machine);
        if (open.Dice) Throw(visit, plays, machine, open, tell: true);
        else if (open.Eggs is { } eggs && drawer >= 0 && drawer < eggs.Length && !open.Opened[drawer])
            Seek(visit, plays, machine, open, drawer);
    }

    static void Throw(Visit visit, Plays plays, SlotMachine machine, SlotPlay open, bool tell)
    {
        int[] dice = DiceRoll.Throw(visit.Luck);
        int row = DiceRoll.Prize(dice);
        plays[machine.Id] = open with { Dice = false };
        visit.Keep(plays, machine.Prizes[row] * open.Bet);
        if (tell)
            visit.Send(new SSlotsBonus
            { selected = (sbyte)row, values = [.. machine.Prizes.Select(p => p * open.Bet), DiceRoll.Pack(dice)] });
    }

    static void Seek(Visit visit, Plays plays, SlotMachine machine, SlotPlay open, int drawer)
    {
        var eggs = open.Eggs!;
        var found = open with { Opened = [.. open.Opened.Select((o, i) => o || i == drawer)] };
        int kind = eggs[drawer];
        bool won = found.Found(kind) == SlotMachine.Enough;
        plays[machine.Id] = won ? found with { Eggs = null } : found;
        visit.Keep(plays, won ? machine.Prizes[kind] * open.Bet : 0);
        // The last number tells whether the game is over.
        visit.Send(new SSlotsBonus { selected = (sbyte)drawer, values = won ? [.. eggs.Select(e => (long)e), 1] : [kind, 0] });
    }
}
