using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Orb.Engine;

/// <summary>ConnectionError: no answer came. ProtocolError: the answer's status is 400 or above.</summary>
public enum WebOutcome { Success, ConnectionError, ProtocolError, Aborted }

/// <summary>One part of a multipart form: a named text, or a file.</summary>
public sealed record FormPart(string Name, byte[] Data, string? FileName = null, string? ContentType = null)
{
    public FormPart(string name, string text) : this(name, Encoding.UTF8.GetBytes(text)) { }
}

/// <summary>How a request ended.</summary>
public sealed record WebResponse(WebOutcome Outcome, int Status, IReadOnlyDictionary<string, string> Headers, byte[] Data, string Error)
{
    public bool Success => Outcome == WebOutcome.Success;
    public string Text => text ??= Encoding.UTF8.GetString(Data);
    string? text;
}

/// <summary>
/// An HTTP request. It runs in the background; its callback comes on the main thread of the world in which it was sent,
/// exactly once, unless that world has ended.
/// </summary>
public sealed class WebRequest
{
    static readonly Dictionary<string, string> noHeaders = [];
    static readonly HttpClient usual = Client(null), local = Client(ServerTrust.LocalPolicy);

    static HttpClient Client(X509ChainPolicy? policy) => new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(20),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false,
        Proxy = new ProxyForOthers(),
        SslOptions = { RemoteCertificateValidationCallback = ServerTrust.Check, CertificateChainPolicy = policy },
    })
    { Timeout = System.Threading.Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = 256 << 20 };

    /// <summary>The system's proxy, which doesn't know this machine's own servers.</summary>
    sealed class ProxyForOthers : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set { } }
        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    readonly CancellationTokenSource stop = new();
    readonly HttpContent? body;
    bool sent;

    WebRequest(HttpMethod method, string address, HttpContent? body = null)
    {
        Method = method.Method;
        Address = address;
        this.body = body;
    }

    public static WebRequest Get(string address) => new(HttpMethod.Get, address);
    public static WebRequest Delete(string address) => new(HttpMethod.Delete, address);
    public static WebRequest Put(string address, byte[] data) => new(HttpMethod.Put, address, Raw(data));
    public static WebRequest Put(string address, string data) => Put(address, Encoding.UTF8.GetBytes(data));
    public static WebRequest Post(string address, byte[] data) => new(HttpMethod.Post, address, Raw(data));
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>>? form = null) =>
        new(HttpMethod.Post, address, form == null ? null : new FormUrlEncodedContent(form));

    public static WebRequest Post(string address, IEnumerable<FormPart> parts)
    {
        var body = new MultipartFormDataContent();
        foreach (var p in parts)
        {
            var content = new ByteArrayContent(p.Data);
            if (p.ContentType != null) content.Headers.ContentType = MediaTypeHeaderValue.Parse(p.ContentType);
            if (p.FileName == null) body.Add(content, p.Name);
            else body.Add(content, p.Name, p.FileName);
        }
        return new(HttpMethod.Post, address, body);
    }

    public string Method { get; }
    public string Address { get; }
    /// <summary>Sent with the request, those of the body included.</summary>
    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>Seconds for the whole exchange.</summary>
    public double Timeout { get; set; } = 100;

    /// <summary>Sends it. The callback runs later even when the request can't start.</summary>
    public WebRequest Send(Action<WebResponse> done)
    {
        Begin();
        var thread = World.Current.Thread;
        Task.Run(async () =>
        {
            var response = await Run().ConfigureAwait(false);
            thread.Post(_ => done(response), null);
        });
        return this;
    }

    /// <summary>The same for awaiting code and routines; never fails.</summary>
    public Task<WebResponse> Send()
    {
        Begin();
        return Task.Run(Run);
    }

    void Begin()
    {
        if (Interlocked.Exchange(ref sent, true)) throw new InvalidOperationException("A request is sent once.");
    }

    /// <summary>Ends it early; the callback then tells <see cref="WebOutcome.Aborted"/>.</summary>
    public void Abort() => stop.Cancel();

    async Task<WebResponse> Run()
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        try
        {
            late.CancelAfter(TimeSpan.FromSeconds(Timeout));
            using var message = new HttpRequestMessage(new HttpMethod(Method), Address) { Content = body };
            foreach (var (name, value) in Headers)
            {
                if (message.Headers.TryAddWithoutValidation(name, value) || message.Content == null) continue;
                message.Content.Headers.Remove(name);
                message.Content.Headers.TryAddWithoutValidation(name, value);
            }
            var isLocal = message.RequestUri is { IsAbsoluteUri: true, Scheme: "https" } to && ServerTrust.IsLocal(to.Host);
            using var answer = await (isLocal ? local : usual).SendAsync(message, late.Token).ConfigureAwait(false);
            var data = await answer.Content.ReadAsByteArrayAsync(late.Token).ConfigureAwait(false);
            var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
            foreach (var (name, values) in answer.Headers.Concat(answer.Content.Headers)) headers[name] = string.Join(", ", values);
            var status = (int)answer.StatusCode;
            return status < 400
                ? new(WebOutcome.Success, status, headers, data, "")
                : new(WebOutcome.ProtocolError, status, headers, data, $"HTTP/1.1 {status} {answer.ReasonPhrase}");
        }
        catch (OperationCanceledException) when (stop.IsCancellationRequested) { return Failed(WebOutcome.Aborted, "Request aborted"); }
        catch (OperationCanceledException) { return Failed(WebOutcome.ConnectionError, "Request timeout"); }
        catch (Exception e)
        {
            return Failed(WebOutcome.ConnectionError,
                e is HttpRequestException { InnerException: { } inner } ? $"{e.Message} {inner.Message}" : e.Message);
        }
    }

    static WebResponse Failed(WebOutcome outcome, string error) => new(outcome, 0, noHeaders, [], error);

    static ByteArrayContent Raw(byte[] data) => new(data) { Headers = { ContentType = new("application/octet-stream") } };
}
