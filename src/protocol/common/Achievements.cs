namespace com.orbalt.common.nio.cmd;

public class SAchievementInfo() : Msg(Protocol.S_ACHIEVEMENT_INFO)
{
    public Achievement? achiev;

    public SAchievementInfo(Achievement? achiev) : this() => this.achiev = achiev;

    public override void Fields(Codec c)
    {
        if (c.Logging) achiev?.Fields(c);
        else c.Record(ref achiev);
    }

    public static Achievement.Event eventValueOf(sbyte id) => Achievement.ValueOf<Achievement.Event>(id);
    public static Achievement.Status statusValueOf(sbyte id) => Achievement.ValueOf<Achievement.Status>(id);
    public static Achievement.MarketContentType marketContentTypeValueOf(sbyte id) => Achievement.ValueOf<Achievement.MarketContentType>(id);

    public static sbyte getID(Achievement.Event value) => Achievement.IdOf(value);
    public static sbyte getID(Achievement.Status value) => Achievement.IdOf(value);
    public static sbyte getID(Achievement.MarketContentType value) => Achievement.IdOf(value);
}

public class SAchievementInfoPack() : Msg(Protocol.S_ACHIEVEMENT_INFO_PACK)
{
    public List<Achievement> achievs = [];

    public override void Fields(Codec c)
    {
        List<Achievement>? list = achievs;
        c.List(ref list, int16: true, name: nameof(achievs));
        achievs = list ?? [];
    }
}

public class SAchievProgress() : Msg(Protocol.S_ACHIEV_PROGRESS)
{
    public int uid;
    public Dictionary<int, Achievement.Progress>? data;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.Map(ref data, Item.Int32, Item.Record<Achievement.Progress>());
    }
}

public class SAchievUnlocked() : Msg(Protocol.S_ACHIEV_UNLOCKED)
{
    public int uid;
    public int[]? aid, index;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref aid, true); c.F(ref index, true);
    }
}

public class SAchievUnlockedAcc() : Msg(Protocol.S_ACHIEV_UNLOCKED_ACC)
{
    public List<Entry>? entries;

    public override void Fields(Codec c) => c.List(ref entries);

    public class Entry : IRecord
    {
        public int uid;
        public int[]? aid, index;

        public void Fields(Codec c)
        {
            c.F(ref uid); c.F(ref aid); c.F(ref index);
        }
    }
}

public class SAddAchievs() : Msg(Protocol.S_ADD_ACHIEVS)
{
    public int uid;
    public Dictionary<int, int>? achievs;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.Map(ref achievs, Item.Int32, Item.Int32, true);
    }
}

public class STutorials() : Msg(Protocol.S_TUTORIALS, 1)
{
    public List<Tutorial>? tutorials;
    public Dictionary<int, TutorialGroup>? tutorialGroups;

    public override void Fields(Codec c)
    {
        c.List(ref tutorials); c.Map(ref tutorialGroups, Item.Int32, Item.Record<TutorialGroup>());
        if (!c.Since(1)) return;
        c.Supplement(ref tutorials, 1);
    }
}
