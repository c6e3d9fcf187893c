namespace Orb.Common.LiveStream;

/// <summary>Adds up how long a stream has stalled, and pulls it to what happens now once that is too much.</summary>
public class StreamWatchdog(LiveStreamConfig _config, Action _refresh, string _prefix = "")
{
    double _stalledTimeStart = -1, _stalledAmount;
    bool _seeking;

    public void OnVideoEvent(StreamPlayer player, StreamEvent happened, string error)
    {
        OrbLog.Log(LogType.LiveStream, LogLevel.Debug, _prefix + "Received Event: {0}", happened);
        switch (happened)
        {
            case StreamEvent.Started: Delay.Call(0, _refresh); break;
            case StreamEvent.Stalled: _stalledTimeStart = Clock.RealNow; break;
            case StreamEvent.Unstalled when !_seeking && _stalledTimeStart >= 0:
                var seconds = Clock.RealNow - _stalledTimeStart;
                _stalledAmount += seconds;
                OrbLog.Log(LogType.LiveStream, LogLevel.Debug, _prefix + "Stalled for {0} | {1}", seconds, _stalledAmount);
                if (_stalledAmount > _config.MaxStreamDelayInMs / 1000) _refresh();
                break;
            case StreamEvent.StartedSeeking: _seeking = true; break;
            case StreamEvent.FinishedSeeking: (_seeking, _stalledTimeStart, _stalledAmount) = (false, -1, 0); break;
        }
    }
}
