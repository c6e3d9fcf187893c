using System.Collections;
using System.Collections.Concurrent;

namespace Orb.Framework.Core.Logger.Strategies.Loggly;

public interface ILogglyConfig
{
    string Token { get; }
    string SingleEventEndpoint { get; }
    string BulkEndpoint { get; }
    IReadOnlyList<string>? Tags { get; }
}

/// <summary>Where the events go. The token is a secret and part of the addresses.</summary>
public class LogglyConfig(string serviceAddress, string token, IReadOnlyList<string>? tags = null) : ILogglyConfig
{
    const string SingleEventEndpointFormat = "{0}/inputs/{1}", BulkEndpointFormat = "{0}/bulk/{1}";

    public string Token { get; } = token;
    public string SingleEventEndpoint { get; } = string.Format(SingleEventEndpointFormat, serviceAddress.TrimEnd('/'), token);
    public string BulkEndpoint { get; } = string.Format(BulkEndpointFormat, serviceAddress.TrimEnd('/'), token);
    public IReadOnlyList<string>? Tags { get; } = tags;
}

public interface ISender
{
    void Send(ILogEvent logEvent);
}

/// <summary>Sends events in batches. A batch that fails is lost. Callable from any thread.</summary>
public class Sender : ISender
{
    const int LogglyMaxEventSize = 1_000_000, LogglyMaxBatchSize = 5_000_000, DefaultMaxEventSize = 128_000, DefaultMaxBatchSize = 512_000;
    const byte LineFeedSymbolCode = 10;

    readonly ConcurrentQueue<ILogEvent> _eventQueue = new();
    readonly ILogglyConfig _logglyConfig;
    readonly string _tags;
    int _maxEventSize = DefaultMaxEventSize, _batchSplitThreshold = DefaultMaxBatchSize;
    int _sending;

    public Sender(ILogglyConfig logglyConfig)
    {
        if (string.IsNullOrWhiteSpace(logglyConfig.Token)) throw new ArgumentException("Token is null or empty", nameof(logglyConfig));
        if (string.IsNullOrEmpty(logglyConfig.SingleEventEndpoint))
            throw new ArgumentException("Url is null or empty", nameof(logglyConfig));
        _logglyConfig = logglyConfig;
        _tags = logglyConfig.Tags == null
            ? "client"
            : string.Join(',', logglyConfig.Tags.Select(t => t.Trim()).Where(t => t != "").Distinct());
    }

    public void SetLimits(int maxEventSize, int batchSplitThreshold)
    {
        if (maxEventSize < 1) throw new ArgumentException("Event size must be > 0", nameof(maxEventSize));
        if (maxEventSize > LogglyMaxEventSize) throw new ArgumentException("The maximum allowed event size is 1MB", nameof(maxEventSize));
        if (batchSplitThreshold < 0) throw new ArgumentException("Batch split threshold can't be negative", nameof(batchSplitThreshold));
        if (maxEventSize + (long)batchSplitThreshold - 1 > LogglyMaxBatchSize)
            throw new ArgumentException("Batch split threshold is too big", nameof(batchSplitThreshold));
        (_maxEventSize, _batchSplitThreshold) = (maxEventSize, batchSplitThreshold);
    }

    public void Send(ILogEvent logEvent)
    {
        _eventQueue.Enqueue(logEvent);
        if (Interlocked.Exchange(ref _sending, 1) == 0) MainThread.Post(() => Routines.Run(SendAll()));
    }

    IEnumerator SendAll()
    {
        yield return Wait.EndOfFrame;
        do
        {
            while (TakeBatch() is { Count: > 0 } batch)
            {
                var request = Post(batch).Send();
                yield return request;
                if (!request.Result.Success) EngineConsole.LogWarning($"{batch.Count} log events were not sent: {request.Result.Error}");
            }
            _sending = 0;
            // Somebody may have added an event just before and counted on this routine.
        } while (!_eventQueue.IsEmpty && Interlocked.Exchange(ref _sending, 1) == 0);
    }

    List<byte[]> TakeBatch()
    {
        var batch = new List<byte[]>();
        for (var size = 0; (batch.Count == 0 || size < _batchSplitThreshold) && _eventQueue.TryDequeue(out var next);)
        {
            batch.Add(next.ToUrlEncodedContent(_maxEventSize));
            size += batch[^1].Length;
        }
        return batch;
    }

    WebRequest Post(List<byte[]> batch)
    {
        var body = new MemoryStream();
        foreach (var content in batch)
        {
            if (body.Length > 0) body.WriteByte(LineFeedSymbolCode);
            body.Write(content);
        }
        var request = WebRequest.Post(batch.Count == 1 ? _logglyConfig.SingleEventEndpoint : _logglyConfig.BulkEndpoint, body.ToArray());
        request.Headers["Content-Type"] = "application/x-www-form-urlencoded";
        if (_tags != "") request.Headers["X-LOGGLY-TAG"] = _tags;
        return request;
    }
}
