namespace Orb.Bingo.Experience;

public enum LogType { Experience = 0 }

/// <summary>The tables of levels have arrived.</summary>
public class SLpsDataUpdateSync : Message, IMessageSync, Logger.Network.IEmptyLogSignal
{
    public Dictionary<sbyte, Segment>? Segments;
}

public class SLpsDataUpdateHandler() : PlatformSyncHandler<SLpsDataUpdateSync, SLpsData>(Protocol.S_LPS_DATA)
{
    protected override void Fill(SLpsDataUpdateSync to, SLpsData from) => to.Segments = from.segments;
}
