namespace Orb.Common.Room;

/// <summary>The rooms by port, or what has changed about them. A map is null when there is no news of that kind.</summary>
public class SUpdateRoomListSync : Message, IMessageSync
{
    public Dictionary<short, string?>? Address, ServerVersion, Name, ShortName, Lang, Settings, VisibleLanguages;
    public Dictionary<short, sbyte>? GameId, ThemeId, Mode;
    public Dictionary<short, int>? JoinPrice, Type, StartTime;
    public Dictionary<short, long>? Jackpot, JackpotLimit, MinBalance, MaxBalance;
    public Dictionary<short, short>? Players, MaxPlayers, MinLevel, MaxLevel;
    public Dictionary<short, bool>? Visible, Maintenance;
    public HashSet<short>? Deleted;

    /// <summary>These are all rooms.</summary>
    public bool Full;

    /// <summary>The rooms of which there is any news.</summary>
    public IEnumerable<short> GetPorts() => new IEnumerable<short>?[]
    {
        Address?.Keys, ServerVersion?.Keys, Name?.Keys, ShortName?.Keys, Lang?.Keys, VisibleLanguages?.Keys, ThemeId?.Keys, JoinPrice?.Keys,
        Type?.Keys, Mode?.Keys,
        Jackpot?.Keys, JackpotLimit?.Keys, Players?.Keys, MaxPlayers?.Keys, MinBalance?.Keys, MaxBalance?.Keys, MinLevel?.Keys,
        MaxLevel?.Keys, Visible?.Keys, Maintenance?.Keys,
        StartTime?.Keys, Settings?.Keys
    }.SelectMany(keys => keys ?? []).Distinct();
}

public class SUpdateRoomListHandler() : PlatformSyncHandler<SUpdateRoomListSync, SUpdateRoomList>(Protocol.S_UPDATE_ROOM_LIST)
{
    protected override void Fill(SUpdateRoomListSync to, SUpdateRoomList from)
    {
        (to.Address, to.ServerVersion, to.Name, to.ShortName) = (from.address, from.serverVersion, from.name, from.shortName);
        (to.Lang, to.VisibleLanguages, to.Settings, to.StartTime) = (from.lang, from.visibleLanguages, from.settings, from.startTime);
        (to.GameId, to.ThemeId, to.Mode, to.Type, to.JoinPrice) = (from.gameId, from.themeId, from.mode, from.type, from.joinPrice);
        (to.Jackpot, to.JackpotLimit, to.Players, to.MaxPlayers) = (from.jackpot, from.jackpotLimit, from.players, from.maxPlayers);
        (to.MinBalance, to.MaxBalance, to.MinLevel, to.MaxLevel) = (from.minBalance, from.maxBalance, from.minLevel, from.maxLevel);
        (to.Visible, to.Maintenance, to.Deleted, to.Full) = (from.visible, from.maintenance, from.deleted, from.full);
    }
}
