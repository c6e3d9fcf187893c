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
        to.Address = from.address;
        to.ServerVersion = from.serverVersion;
        to.Name = from.name;
        to.ShortName = from.shortName;
        to.Lang = from.lang;
        to.VisibleLanguages = from.visibleLanguages;
        to.Settings = from.settings;
        to.StartTime = from.startTime;
        to.GameId = from.gameId;
        to.ThemeId = from.themeId;
        to.Mode = from.mode;
        to.Type = from.type;
        to.JoinPrice = from.joinPrice;
        to.Jackpot = from.jackpot;
        to.JackpotLimit = from.jackpotLimit;
        to.Players = from.players;
        to.MaxPlayers = from.maxPlayers;
        to.MinBalance = from.minBalance;
        to.MaxBalance = from.maxBalance;
        to.MinLevel = from.minLevel;
        to.MaxLevel = from.maxLevel;
        to.Visible = from.visible;
        to.Maintenance = from.maintenance;
        to.Deleted = from.deleted;
        to.Full = from.full;
    }
}
