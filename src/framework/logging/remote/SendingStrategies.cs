using Orb.Framework.Core.Collections;

namespace Orb.Framework.Core.Logger.Strategies.Loggly.SendingStrategies;

/// <summary>Decides which events leave the machine.</summary>
public interface ISendingStrategy
{
    void EnqueueEvent(ILogEvent logEvent);
}

public class FullSendingStrategy(ISender _sender) : ISendingStrategy
{
    public void EnqueueEvent(ILogEvent logEvent) => _sender.Send(logEvent);
}

/// <summary>Sends certain events, and a number of those before and after each.</summary>
public abstract class TriggeredWithContextSendingStrategy(ISender _sender, int preEventCount, int _postEventCount) : ISendingStrategy
{
    readonly Lock _counterLock = new();
    readonly FixedSizedConcurrentQueue<ILogEvent> _tailEventQueue = new(preEventCount);
    int _postEventCounter;

    protected abstract bool IsTriggered(ILogEvent logEvent);

    public void EnqueueEvent(ILogEvent logEvent)
    {
        lock (_counterLock)
        {
            if (IsTriggered(logEvent))
            {
                while (_tailEventQueue.TryDequeue(out var earlier)) _sender.Send(earlier);
                _postEventCounter = _postEventCount;
            }
            else if (_postEventCounter < 1)
            {
                _tailEventQueue.Enqueue(logEvent);
                return;
            }
            else _postEventCounter--;
            _sender.Send(logEvent);
        }
    }
}

public class ErrorTriggeredWithContextSendingStrategy(ISender sender, int preEventCount, int postEventCount)
    : TriggeredWithContextSendingStrategy(sender, preEventCount, postEventCount)
{
    protected override bool IsTriggered(ILogEvent logEvent) => logEvent.CommonType is CommonLogType.Error or CommonLogType.Exception;
}
