using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Rest;

namespace Orb.Framework.HttpClient.Signals;

public interface IHttpSignal : ISignal;

public interface IHttpRequestSignal : IHttpSignal;

public interface IHttpResponseSignal : IHttpSignal
{
    bool Success { get; }
    IErrorInfo? ErrorInfo { get; }
}

/// <summary>A feature asks its proxy for a request.</summary>
public abstract class HttpRequestSignal : Signal, IHttpRequestSignal;

/// <summary>The proxy tells how the request ended.</summary>
public abstract class HttpResponseSignal : Signal, IHttpResponseSignal
{
    public bool Success { get; set; }
    public IErrorInfo? ErrorInfo { get; set; }

    public override void Clear()
    {
        base.Clear();
        (Success, ErrorInfo) = (false, null);
    }

    public override string ToString() => $"{nameof(Success)}: {Success}, {nameof(ErrorInfo)}: {ErrorInfo}";
}
