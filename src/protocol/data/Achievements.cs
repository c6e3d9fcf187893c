using com.orbalt.util.support;

namespace com.orbalt.common.nio.cmd.data;

public class Achievement : IRecord
{
    public int id, name, description, objective, visibleFrom, visibleUntil, secret, imageSmall, imageMedium, imageLarge, category,
        subcategory, stock, sold, startTime, endTime, marketCategory, marketSubcategory, saleStart, saleEnd, sortField;
    public long utime, price, salePrice;
    public BitSet? games;
    public Event @event;
    public Status status;
    public MarketContentType marketContentTyp;

    // The names are those that the log shows.
    public void Fields(Codec c)
    {
        c.F(ref id, "aid"); Number(c, ref @event, nameof(@event)); c.F(ref name); c.F(ref description); c.F(ref objective);
        c.F(ref visibleFrom, "legendarySince");
        if (!c.Logging) c.F(ref visibleUntil);
        c.F(ref secret); c.F(ref utime); Number(c, ref status, nameof(status)); c.F(ref imageSmall); c.F(ref imageMedium);
        c.F(ref imageLarge); c.F(ref category); c.F(ref subcategory); c.F(ref games);
        Number(c, ref marketContentTyp, nameof(marketContentTyp));
        if (marketContentTyp == MarketContentType.none && !c.Logging) return;
        c.F(ref stock); c.F(ref sold); c.F(ref price); c.F(ref startTime); c.F(ref endTime); c.F(ref marketCategory);
        c.F(ref marketSubcategory); c.F(ref salePrice); c.F(ref saleStart); c.F(ref saleEnd); c.F(ref sortField);
    }

    static void Number<T>(Codec c, ref T value, string name) where T : struct, Enum
    {
        if (c.Logging)
        {
            c.Enum(ref value, name: name);
            return;
        }
        sbyte id = IdOf(value);
        c.F(ref id);
        if (c.Reading) value = ValueOf<T>(id);
    }

    /// <summary>The enumerations of achievements travel as numbers, and unknown ones are refused.</summary>
    internal static T ValueOf<T>(sbyte id) where T : struct, Enum
    {
        var value = (T)Enum.ToObject(typeof(T), (int)id);
        return Enum.IsDefined(value) ? value : throw new InvalidDataException($"No enum const Achievement.{typeof(T).Name}.{id}");
    }

    internal static sbyte IdOf<T>(T value) where T : struct, Enum => Enum.IsDefined(value) ? (sbyte)Convert.ToInt32(value) : (sbyte)-1;

    public class Progress : IRecord
    {
        public int statId, value, endValue;
        public bool equalTo;

        public void Fields(Codec c)
        {
            c.F(ref statId); c.F(ref value); c.F(ref endValue); c.F(ref equalTo);
        }
    }

    public enum Event { afterround = 0, ingamelogin = 1, payment = 2, ingameevent = 3 }

    public enum Status { active = 0, inactive = 1, testing = 2, deleted = 3 }

    public enum MarketContentType { none = 0, achievement = 1, smileypack = 2, ingamefeature = 3 }
}

public class Tutorial : IRecord
{
    public int id, groupId;
    public long bucketId;
    public short platform, gameMode, minLevel, maxLevel;
    public string? trigger;
    public sbyte finishCount, priority, startCount;
    public TutorialStatus status;
    public List<TutorialStep>? steps;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref groupId); c.F(ref bucketId); c.F(ref platform); c.F(ref gameMode); c.F(ref minLevel);
            c.F(ref maxLevel); c.F(ref trigger); c.F(ref finishCount); c.Enum(ref status, strict: true); c.F(ref priority); c.List(ref steps);
        }
        if (c.In(1)) c.F(ref startCount);
    }
}

public class TutorialStep : IRecord
{
    public int id;
    public sbyte order;
    public TutorialStatus status;
    public Dictionary<string, string?>? settings;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref order); c.Enum(ref status, strict: true); c.Map(ref settings, Item.StringKey, Item.String);
    }
}

public class TutorialGroup : IRecord
{
    public int id;
    public TutorialStatus status;
    public short gameId;

    public void Fields(Codec c)
    {
        c.F(ref id); c.Enum(ref status, strict: true); c.F(ref gameId);
    }
}

public enum TutorialStatus { enabled = 0, disabled = 1, testing = 2 }
