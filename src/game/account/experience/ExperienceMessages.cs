namespace Orb.Bingo.CurrentUser.Experience;

/// <summary>How much experience a player has.</summary>
public class UpdateCurrentUserExperienceSync : Message, IPlayerRatingSync
{
    public const sbyte NotGiven = sbyte.MinValue;

    public int UserId;
    public long ExperienceTotal;

    /// <summary>The table by which the player's level counts.</summary>
    public sbyte LevelProgressionSegment = NotGiven;

    public override void Clear() => (UserId, ExperienceTotal, LevelProgressionSegment) = (0, 0, NotGiven);

    public void Take(SPlayerList.Entry player)
        => (UserId, ExperienceTotal, LevelProgressionSegment) = (player.uid, player.exp, player.levelProgressionSegment);
    public void Take(SUpdatePlayerRating rating) => (UserId, ExperienceTotal) = (rating.uid, rating.experience);
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateCurrentUserExperienceSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateCurrentUserExperienceSync>;

public class SUpdatePlayerRatingHandler : PlayerRatingHandler<UpdateCurrentUserExperienceSync>;

public class SUpdatePlayersSyncHandler() : PlatformSyncHandler<UpdateCurrentUserExperienceSync, SUpdatePlayers>(Protocol.S_UPDATE_PLAYERS)
{
    public override void Handle(SUpdatePlayers msg)
    {
        foreach (var user in msg.users ?? [])
        {
            var message = GetMessage();
            (message.UserId, message.ExperienceTotal) = (user.uid, user.experience);
            Send(message);
        }
    }
}

/// <summary>The gift of a level has been paid.</summary>
public class SLevelUpGiftClaimed : Message, IMessageSync
{
    public int LastClaimedLevel;
}

public class SLevelUpGiftClaimedMsgHandler() : PlatformSyncHandler<SLevelUpGiftClaimed, Msg.Int>(Protocol.S_LEVEL_UP_GIFT_CLAIMED)
{
    protected override void Fill(SLevelUpGiftClaimed to, Msg.Int from) => to.LastClaimedLevel = from.Value;
}
