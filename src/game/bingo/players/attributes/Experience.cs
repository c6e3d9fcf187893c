using Orb.Bingo.CurrentUser;
using Orb.Bingo.Experience;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList.Experience;

public interface IPlayerListExperienceManager
{
    event Action<long, LevelExperienceData>? PlayerExperienceChanged;

    /// <summary>Zero for players who aren't known.</summary>
    LevelExperienceData GetLevelExperienceData(long userId);
    int GetPercentToNextLevel(long userId);
}

/// <summary>What the server told: the points, and by which table they make levels.</summary>
public readonly record struct PlayerExperienceInternal(sbyte LevelProgressionSegment, long ExperienceTotal);

public class PlayerListExperienceManager(IMessageSubscriber messageSubscriber, IExperienceCalculator _experienceCalculator)
    : PlayerAttribute<UpdatePlayerExperienceSync, (PlayerExperienceInternal Told, LevelExperienceData Level)>(messageSubscriber),
        IPlayerListExperienceManager
{
    public event Action<long, LevelExperienceData>? PlayerExperienceChanged;

    public LevelExperienceData GetLevelExperienceData(long userId) => Of((int)userId).Level;
    public int GetPercentToNextLevel(long userId) =>
        Knows((int)userId, out var player)
            ? _experienceCalculator.GetPercentToNextLevel(player.Told.LevelProgressionSegment, player.Told.ExperienceTotal)
            : 0;

    protected override void OnMessage(UpdatePlayerExperienceSync m)
    {
        var (id, known) = (m.UserId, Knows(m.UserId, out var player));
        var (segment, total) = (m.LevelProgressionSegment, m.ExperienceTotal);
        if (known && segment == UpdatePlayerExperienceSync.NoSegment) segment = player.Told.LevelProgressionSegment;
        var told = new PlayerExperienceInternal(segment, total);
        if (known && told == player.Told) return;
        var number = _experienceCalculator.CalculateLevel(segment, total);
        var level = new LevelExperienceData(number, _experienceCalculator.GetCurrentLevelExperience(segment, number, total),
            _experienceCalculator.GetNextLevelExperience(segment, number, total));
        Store(id, (told, level));
        PlayerExperienceChanged?.Invoke(id, level);
    }
}

public class UpdatePlayerExperienceSync : Message, IPlayerRatingSync, IPlayerNewsSync, ITraceLogSignal
{
    public const sbyte NoSegment = sbyte.MinValue;

    public int UserId;
    public long ExperienceTotal;
    public sbyte LevelProgressionSegment = NoSegment;

    public override void Clear() => LevelProgressionSegment = NoSegment;

    public void Take(SPlayerList.Entry player)
        => (UserId, ExperienceTotal, LevelProgressionSegment) = (player.uid, player.exp, player.levelProgressionSegment);
    public void Take(SUpdatePlayerRating rating) => (UserId, ExperienceTotal) = (rating.uid, rating.experience);
    public void Take(SUpdatePlayers.User player) => (UserId, ExperienceTotal) = (player.uid, player.experience);
}

public class SAddPlayerHandler : AddPlayerHandler<UpdatePlayerExperienceSync>;

public class SPlayerListHandler : PlayerListHandler<UpdatePlayerExperienceSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdatePlayerExperienceSync>;

public class SUpdatePlayersSyncHandler : PlayerNewsHandler<UpdatePlayerExperienceSync>;

public class PlayerListExperienceInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListExperienceManager>();
}
