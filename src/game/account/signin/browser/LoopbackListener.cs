using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Orb.Framework.Login.Browser;

/// <summary>
/// Waits on this machine for the browser to come back from a page. The address holds a value that counts for this one attempt, so no link
/// and no other page can answer it. Works off the main thread.
/// </summary>
sealed class LoopbackListener : IDisposable
{
    const int LongestRequest = 16 * 1024;
    static readonly TimeSpan requestPatience = TimeSpan.FromSeconds(10);
    static readonly byte[] notFound = "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray();

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource over;
    readonly TaskCompletionSource<NameValueCollection> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly string path = "/" + Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
    readonly byte[] thanks;

    /// <param name="words">For whoever has come back, in his browser.</param>
    public LoopbackListener(string words, CancellationToken cancel)
    {
        over = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var page = "<!doctype html><meta charset=utf-8><title>Orb Bingo</title>"
            + $"<body style=\"font:20px/1.6 sans-serif;text-align:center;margin-top:20vh;color:#0b2b3a\">{WebUtility.HtmlEncode(words)}";
        thanks = Encoding.UTF8.GetBytes("HTTP/1.1 200 OK\r\nContent-Type: text/html; charset=utf-8\r\nCache-Control: no-store\r\n"
            + $"Content-Length: {Encoding.UTF8.GetByteCount(page)}\r\nConnection: close\r\n\r\n{page}");
        listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}{path}";
        Task.Run(Listen);
    }

    public string Address { get; }

    /// <summary>The parameters of the address with which the browser came back.</summary>
    public Task<NameValueCollection> Answer => answer.Task;

    public void Dispose() => over.Cancel();

    async Task Listen()
    {
        try
        {
            // Browsers open connections that they never use, so each one is served beside the others.
            while (true) _ = Serve(await listener.AcceptTcpClientAsync(over.Token));
        }
        catch (Exception e) when (e is OperationCanceledException or SocketException) { }
        finally { listener.Stop(); }
    }

    async Task Serve(TcpClient browser)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(over.Token);
        patience.CancelAfter(requestPatience);
        try
        {
            using (browser)
            {
                var stream = browser.GetStream();
                var target = await ReadTarget(stream, patience.Token);
                var isMine = target.StartsWith(path + "?", StringComparison.Ordinal);
                await stream.WriteAsync(isMine ? thanks : notFound, patience.Token);
                if (!isMine) return;
                browser.Client.Shutdown(SocketShutdown.Send);
                answer.TrySetResult(HttpUtility.ParseQueryString(target[(path.Length + 1)..]));
            }
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or SocketException) { }
    }

    /// <summary>Reads the whole head, or the browser would take the answer for a broken connection.</summary>
    static async Task<string> ReadTarget(NetworkStream stream, CancellationToken cancel)
    {
        var head = new byte[LongestRequest];
        var length = 0;
        while (length < head.Length && head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) < 0)
        {
            var read = await stream.ReadAsync(head.AsMemory(length), cancel);
            if (read == 0) break;
            length += read;
        }
        return Encoding.ASCII.GetString(head, 0, length).Split(' ', 3) is ["GET", var target, _] ? target : "";
    }
}
