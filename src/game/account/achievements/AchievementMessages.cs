using Orb.Bingo.CurrentUser;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.Achievements;

public class SAchievementInfoPackSync : Message, IMessageSync, ITraceLogSignal
{
    public IReadOnlyList<AchievementModel> Achievements = [];
}

public class SAchievementInfoPackHandler()
    : PlatformSyncHandler<SAchievementInfoPackSync, SAchievementInfoPack>(Protocol.S_ACHIEVEMENT_INFO_PACK)
{
    protected override void Fill(SAchievementInfoPackSync to, SAchievementInfoPack from)
        => to.Achievements = [.. from.achievs.Select(AchievementsMapper.Map)];
}

/// <summary>One that is new or has changed.</summary>
public class SAchievementInfoSync : Message, IMessageSync
{
    public AchievementModel? Achievement;
}

public class SAchievementInfoHandler() : PlatformSyncHandler<SAchievementInfoSync, SAchievementInfo>(Protocol.S_ACHIEVEMENT_INFO)
{
    protected override void Fill(SAchievementInfoSync to, SAchievementInfo from)
        => to.Achievement = from.achiev == null ? null : AchievementsMapper.Map(from.achiev);
}

static class AchievementsMapper
{
    public static AchievementModel Map(Achievement a) => new()
    {
        Id = a.id, Name = a.name, Description = a.description, ImageSmall = a.imageSmall, ImageMedium = a.imageMedium,
        ImageLarge = a.imageLarge, Category = a.category, Utime = a.utime,
        IsPlayedFor = a.@event is Achievement.Event.afterround or Achievement.Event.ingameevent,
        Games = a.games is { } games ? Enumerable.Range(0, 64).Where(games.Get).ToHashSet() : [],
    };
}

/// <summary>How far a player has come.</summary>
public class SAchievementProgressSync : Message, IMessageSync
{
    public int UserId;
    public IReadOnlyList<AchievementProgressModel> Progress = [];
}

public class SAchievementProgressSyncHandler() : PlatformSyncHandler<SAchievementProgressSync, SAchievProgress>(Protocol.S_ACHIEV_PROGRESS)
{
    protected override void Fill(SAchievementProgressSync to, SAchievProgress from) =>
        (to.UserId, to.Progress) = (from.uid,
        [
            .. (from.data ?? []).Select(p
                => new AchievementProgressModel(p.Key, 0, p.Value.statId, p.Value.value, p.Value.endValue, p.Value.equalTo))
        ]);
}

/// <summary>A player's achievements with the times when he unlocked them.</summary>
public abstract class AchievementsOfPlayerSync : Message, IMessageSync
{
    public int UserId;
    public IReadOnlyDictionary<int, int> Achievements = new Dictionary<int, int>();
}

/// <summary>What he has achieved this moment.</summary>
public class SAchievementUnlockedSync : AchievementsOfPlayerSync;

/// <summary>What he had achieved before.</summary>
public class SAddAchievementsSync : AchievementsOfPlayerSync, ITraceLogSignal;

public class SAchievementUnlockedHandler() : PlatformSyncHandler<SAchievementUnlockedSync, SAchievUnlocked>(Protocol.S_ACHIEV_UNLOCKED)
{
    protected override void Fill(SAchievementUnlockedSync to, SAchievUnlocked from)
        => (to.UserId, to.Achievements) = (from.uid, Times(from.aid, from.index));

    /// <summary>The last time counts where an id comes twice.</summary>
    internal static Dictionary<int, int> Times(int[]? ids, int[]? times)
    {
        var all = new Dictionary<int, int>();
        foreach (var (id, time) in (ids ?? []).Zip(times ?? [])) all[id] = time;
        return all;
    }
}

public class SAchievementUnlockedAccHandler()
    : PlatformSyncHandler<SAchievementUnlockedSync, SAchievUnlockedAcc>(Protocol.S_ACHIEV_UNLOCKED_ACC)
{
    public override void Handle(SAchievUnlockedAcc msg)
    {
        foreach (var player in msg.entries ?? [])
        {
            var message = GetMessage();
            (message.UserId, message.Achievements) = (player.uid, SAchievementUnlockedHandler.Times(player.aid, player.index));
            Send(message);
        }
    }
}

public class SAddAchievementsHandler() : PlatformSyncHandler<SAddAchievementsSync, SAddAchievs>(Protocol.S_ADD_ACHIEVS)
{
    protected override void Fill(SAddAchievementsSync to, SAddAchievs from)
        => (to.UserId, to.Achievements) = (from.uid, from.achievs ?? []);
}

/// <summary>Which achievements a player shows.</summary>
public class SUpdateShowcaseSync : Message, IPlayerValueSync, ITraceLogSignal
{
    public int UserId;
    public string? Showcase;

    public void Take(SPlayerList.Entry player) => (UserId, Showcase) = (player.uid, player.showcase);
}

public class SAddPlayerHandler : AddPlayerHandler<SUpdateShowcaseSync>;

public class SUpdatePlayerShowCaseHandler()
    : PlatformSyncHandler<SUpdateShowcaseSync, SUpdatePlayerShowcase>(Protocol.S_UPDATE_PLAYER_SHOWCASE)
{
    protected override void Fill(SUpdateShowcaseSync to, SUpdatePlayerShowcase from)
        => (to.UserId, to.Showcase) = (from.uid, from.showcase);
}

public class SUpdatePlayerShowCaseAccHandler()
    : PlatformSyncHandler<SUpdateShowcaseSync, SUpdatePlayerShowcaseAcc>(Protocol.S_UPDATE_PLAYER_SHOWCASE_ACC)
{
    public override void Handle(SUpdatePlayerShowcaseAcc msg)
    {
        foreach (var player in msg.entries ?? [])
        {
            var message = GetMessage();
            (message.UserId, message.Showcase) = (player.uid, player.showcase);
            Send(message);
        }
    }
}

public class SStatisticsHandler() : PlatformSyncHandler<SUpdateShowcaseSync, SStatistics>(Protocol.S_STATISTICS)
{
    public override void Handle(SStatistics msg)
    {
        if (msg.newVersion) base.Handle(msg);
    }
    protected override void Fill(SUpdateShowcaseSync to, SStatistics from) => (to.UserId, to.Showcase) = (from.uid, from.showcase);
}
