namespace com.orbalt.common.nio.cmd.data;

public class Segment : IRecord
{
    public sbyte id;
    public Settings[]? settings;
    public Level[]? levels;

    public void Fields(Codec c)
    {
        c.F(ref id); c.List(ref settings); c.List(ref levels);
    }

    public class Settings : IRecord
    {
        public short currency;
        public double[]? coeffs;
        public double totalMultiplier, vipMultiplier, svipMultiplier;

        public void Fields(Codec c)
        {
            c.F(ref currency); c.F(ref coeffs); c.F(ref totalMultiplier); c.F(ref vipMultiplier); c.F(ref svipMultiplier);
        }
    }
}

public class Level : IRecord
{
    public short num;
    public long exp;
    public Settings[]? settings;

    /// <summary>First those of players without a membership, then of VIPs, then of super VIPs.</summary>
    public HourlyGift[]?[]? hourlyGifts;

    public void Fields(Codec c)
    {
        c.F(ref num);
        if (c.Version > 0) c.F(ref exp);
        else
        {
            int narrow = (int)exp;
            c.F(ref narrow, nameof(exp));
            if (c.Reading) exp = narrow;
        }
        c.List(ref settings); c.List(ref hourlyGifts, Item.Array(Item.Record<HourlyGift>()));
    }

    public class Settings : IRecord
    {
        public short currency;
        public long minStake, maxStake, levelUpGift, levelUpGiftVIP, levelUpGiftSVIP;
        public double giftBonus, depositBonus;

        public void Fields(Codec c)
        {
            c.F(ref currency); c.F(ref minStake); c.F(ref maxStake); c.F(ref levelUpGift); c.F(ref levelUpGiftVIP);
            c.F(ref levelUpGiftSVIP); c.F(ref giftBonus); c.F(ref depositBonus);
        }
    }
}

public class HourlyGift : IRecord
{
    public sbyte day;
    public long amount;

    public void Fields(Codec c)
    {
        c.F(ref day); c.F(ref amount);
    }
}
