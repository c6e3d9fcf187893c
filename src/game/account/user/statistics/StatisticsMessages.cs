namespace Orb.Bingo.CurrentUser.Statistics;

public class CPlayerStatisticsNotify : Message, IMessageNotify
{
    public int UserId;
}

public class CPlayerStatisticsNotifyHandler() : PlatformNotifyHandler<CPlayerStatisticsNotify, Msg.Int>(Protocol.C_STATISTICS)
{
    protected override void Fill(Msg.Int to, CPlayerStatisticsNotify from) => to.Value = from.UserId;
}

public class SLoadedSync : Message, IMessageSync
{
    /// <summary>The server took up an earlier session.</summary>
    public bool Reconnection;
}

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED)
{
    protected override void Fill(SLoadedSync to, Msg.Bool from) => to.Reconnection = from.Value;
}

public class SStatisticsSync : Message, IMessageSync
{
    public int UserId;

    /// <summary>Otherwise it is for older clients.</summary>
    public bool NewVersion;
    public Dictionary<int, string?>? Stats;
}

public class SStatisticsHandler() : PlatformSyncHandler<SStatisticsSync, SStatistics>(Protocol.S_STATISTICS)
{
    protected override void Fill(SStatisticsSync to, SStatistics from)
        => (to.UserId, to.NewVersion, to.Stats) = (from.uid, from.newVersion, from.stats);
}

public class SUpdatePlayerRatingSync : Message, IMessageSync
{
    public int UserId;
    public float Rating;
    public long Experience, Balance;
}

public class SUpdatePlayerRatingHandler()
    : PlatformSyncHandler<SUpdatePlayerRatingSync, SUpdatePlayerRating>(Protocol.S_UPDATE_PLAYER_RATING)
{
    protected override void Fill(SUpdatePlayerRatingSync to, SUpdatePlayerRating from)
    {
        to.UserId = from.uid;
        to.Rating = from.rating;
        to.Experience = from.experience;
        to.Balance = from.balance;
    }
}
