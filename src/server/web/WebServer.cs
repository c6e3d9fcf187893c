using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using BadHttpRequestException = Microsoft.AspNetCore.Http.BadHttpRequestException;

namespace Orb.Server;

/// <summary>The web services: everything over https, and over plain http what is no secret.</summary>
static class WebServer
{
    internal const int MaxBody = 1024 * 1024;
    const int MaxFields = 100, MaxConnections = 1000, MaxFromOne = 200;
    static readonly ConcurrentDictionary<IPAddress, int> visitors = [];

    /// <param name="taken">The ports, open already, so that no other program takes them.</param>
    public static WebApplication Build(Game game, IEnumerable<Socket> taken, Task<SslStreamCertificateContext> identity)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.ClearProviders();
        // The program that the server runs in decides itself when it ends.
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        var tls = new TlsHandshakeCallbackOptions
        { OnConnection = async _ => new SslServerAuthenticationOptions { ServerCertificateContext = await identity } };
        var sockets = taken.ToDictionary(s => (IPEndPoint)s.LocalEndPoint!);
        builder.WebHost.UseSockets(o => o.CreateBoundListenSocket = endPoint => sockets[(IPEndPoint)endPoint]);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxBody;
            kestrel.Limits.MaxConcurrentConnections = MaxConnections;
            kestrel.Limits.KeepAliveTimeout = TimeSpan.FromSeconds(60);
            kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromSeconds(15);
            foreach (var endPoint in sockets.Keys)
                kestrel.Listen(endPoint, o =>
                {
                    o.Protocols = HttpProtocols.Http1; // one request at a time on each connection
                    o.Use(next => connection => Welcome(connection, next));
                    if (endPoint.Port == game.Addresses.Https.Port) o.UseHttps(tls);
                });
        });
        var app = builder.Build();
        foreach (var answer in game.Answers.Web) app.MapMethods(answer.Path, [answer.Method], context => Answer(game, answer, context));
        return app;
    }

    /// <summary>Nobody takes all the connections there are.</summary>
    static async Task Welcome(ConnectionContext connection, ConnectionDelegate serve)
    {
        var from = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
        try
        {
            if (visitors.AddOrUpdate(from, 1, (_, count) => count + 1) <= MaxFromOne) await serve(connection);
            else connection.Abort();
        }
        finally
        {
            visitors.AddOrUpdate(from, 0, (_, count) => count - 1);
            visitors.TryRemove(new(from, 0));
        }
    }

    static async Task Answer(Game game, Answers.WebAnswer answer, HttpContext context)
    {
        Reply reply;
        context.Features.Get<IHttpMaxRequestBodySizeFeature>()!.MaxRequestBodySize = answer.MaxBody;
        if (Outgoing.Lag > 0) await Task.Delay(Outgoing.Lag);
        var trouble = game.WebTroubles.GetValueOrDefault(answer.Path);
        if (trouble == WebTrouble.Before)
        {
            context.Abort();
            return;
        }
        bool here = answer.PlainHere && IPAddress.IsLoopback(context.Connection.RemoteIpAddress ?? IPAddress.None);
        if (!answer.Plain && !here && !context.Request.IsHttps) reply = Reply.NotFound;
        else
        {
            try { reply = await answer.Give(new WebRequest(game, context, await ReadForm(context.Request, answer.MaxBody))); }
            catch (Exception e) when (e is BadHttpRequestException or InvalidDataException)
            {
                reply = Reply.Text("") with { Status = 400 };
            }
            catch (OperationCanceledException) { reply = Reply.Text("") with { Status = 503 }; }
            catch (Exception e)
            {
                OrbLog.LogException(e);
                reply = Reply.Text("") with { Status = 500 };
            }
        }
        if (trouble == WebTrouble.Silent)
        {
            try { await Task.Delay(TimeSpan.FromMinutes(2), context.RequestAborted); }
            catch (OperationCanceledException) { return; }
        }
        if (trouble == WebTrouble.None) await Send(reply, context);
        else context.Abort();
    }

    static async Task<IFormCollection?> ReadForm(HttpRequest request, int maxBody)
    {
        if (!request.HasFormContentType) return null;
        try { return await request.ReadFormAsync(new FormOptions { ValueCountLimit = MaxFields, MultipartBodyLengthLimit = maxBody }); }
        catch (IOException e) { throw new InvalidDataException("The form has no end", e); }
    }

    static async Task Send(Reply reply, HttpContext context)
    {
        if (reply.Tag != null)
        {
            context.Response.Headers.ETag = reply.Tag;
            if (context.Request.Headers.IfNoneMatch == reply.Tag)
            {
                context.Response.StatusCode = StatusCodes.Status304NotModified;
                return;
            }
        }
        context.Response.StatusCode = reply.Status;
        context.Response.ContentType = reply.ContentType;
        if (reply.Location != null) context.Response.Headers.Location = reply.Location;
        if (reply.File != null)
        {
            await context.Response.SendFileAsync(reply.File, context.RequestAborted);
            return;
        }
        context.Response.ContentLength = reply.Body.Length;
        await context.Response.Body.WriteAsync(reply.Body, context.RequestAborted);
    }

    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }
}

/// <summary>What befalls a web request in a trial: it is lost, its answer is lost, or no answer comes for a long time.</summary>
public enum WebTrouble { None, Before, After, Silent }
