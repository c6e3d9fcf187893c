namespace com.orbalt.slots.nio.cmd;

public class SSlotsSettings() : Msg(CasinoProtocol.S_SLOTS_SETTINGS)
{
    public List<Level>? levels;
    public List<Bet>? bets;
    public List<Theme>? themes;
    public long[]? allBets;
    public int linesMin, linesMax;

    public override void Fields(Codec c)
    {
        c.List(ref levels); c.List(ref bets); c.List(ref themes); c.F(ref allBets); c.F(ref linesMin); c.F(ref linesMax);
    }

    public class Level : IRecord
    {
        public short level;
        public long xp, coinsOnLevelUp;

        public void Fields(Codec c)
        {
            c.F(ref level); c.F(ref xp); c.F(ref coinsOnLevelUp);
        }
    }

    public class Bet : IRecord
    {
        public long value;
        public short unlockLevel;

        public void Fields(Codec c)
        {
            c.F(ref value); c.F(ref unlockLevel);
        }
    }

    public class Theme : IRecord
    {
        public short id, unlockLevel;
        public int smallWinCriterion, mediumWinCriterion, highWinCriterion, bigWinCriterion, superWinCriterion, megaWinCriterion;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref unlockLevel); c.F(ref smallWinCriterion); c.F(ref mediumWinCriterion); c.F(ref highWinCriterion);
            c.F(ref bigWinCriterion); c.F(ref superWinCriterion); c.F(ref megaWinCriterion);
        }
    }
}

public class SSlotsConfig() : Msg(CasinoProtocol.S_SLOTS_CONFIG, 1)
{
    public sbyte index, numOfVisibleSymbols, freeSpinSymbol, wildSymbol, pickerLength;
    public List<List<sbyte[]?>?>? reels;
    public sbyte[]? lowSymbols;
    public long[]? bets;

    public override void Fields(Codec c)
    {
        c.F(ref index); c.F(ref numOfVisibleSymbols); c.List(ref reels, Item.List(Item.Int8s)); c.F(ref freeSpinSymbol);
        c.F(ref wildSymbol); c.F(ref lowSymbols); c.F(ref pickerLength);
        if (!c.Since(1)) return;
        c.F(ref bets);
    }
}

public class SSlotsBonus() : Msg(CasinoProtocol.S_SLOTS_BONUS)
{
    public long[]? values;
    public sbyte selected;

    public override void Fields(Codec c)
    {
        c.F(ref values, true); c.F(ref selected);
    }
}

public class SSlotsMove(short id) : Msg(id, 2)
{
    public bool freeMode, bonus;
    public sbyte freeSpins;
    public sbyte[]? stop, specialSymbol, winLine;
    public bool[]? anticipation;
    public long[]? winLineWinnings;
    public List<sbyte[]?>? winSymbol;
    public long bet, winnings;
    public int exp, droppedComponents;

    public SSlotsMove() : this(140) { }

    public override void Fields(Codec c)
    {
        c.F(ref freeMode); c.F(ref freeSpins); c.F(ref stop, true); c.F(ref specialSymbol, true); c.F(ref anticipation, true);
        c.F(ref winLine, true); c.F(ref winLineWinnings, true); c.List(ref winSymbol, Item.Int8s, true); c.F(ref bet);
        c.F(ref winnings); c.F(ref bonus);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}

public class SSlotsMove02(short id) : SSlotsMove(id)
{
    public long[]? pickerValues;

    public SSlotsMove02() : this(426) { }

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref pickerValues);
    }
}

public class SSlotsRestoreMove02() : SSlotsMove02(CasinoProtocol.S_SLOTS_RESTORE_MOVE_02)
{
    public bool[]? picked;
    public sbyte[]? variantCount;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref picked); c.F(ref variantCount);
    }
}

public class SSlotsMove04() : SSlotsMove(CasinoProtocol.S_SLOTS_MOVE_04)
{
    public sbyte reelSet, wildAccCount, pickerAccCount, freeAccCount;
    public bool wildRespin;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref reelSet); c.F(ref wildRespin); c.F(ref wildAccCount); c.F(ref pickerAccCount);
        c.F(ref freeAccCount);
    }
}

public class SSlotsMove07() : SSlotsMove(CasinoProtocol.S_SLOTS_MOVE_07)
{
    public sbyte freeModeMultiplier;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref freeModeMultiplier);
    }
}

public class SSlotsMove08() : SSlotsMove(CasinoProtocol.S_SLOTS_MOVE_08)
{
    public sbyte mode;
    public List<bool[]?>? stickyWild;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref mode); c.List(ref stickyWild, Item.Bools);
    }
}

public class SSlotsMove10(short id) : SSlotsMove(id)
{
    public bool stagedPicker;

    public SSlotsMove10() : this(419) { }

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref stagedPicker);
    }
}

public class SSlotsRestoreMove10() : SSlotsMove10(CasinoProtocol.S_SLOTS_RESTORE_MOVE_10)
{
    public long[]? values;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref values, true);
    }
}
