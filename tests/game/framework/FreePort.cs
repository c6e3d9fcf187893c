using System.Net;

namespace Orb.Game.Tests;

static class FreePort
{
    /// <summary>A web server on a port that nobody has. One that couldn't start is of no further use, so each try has its own.</summary>
    public static HttpListener Listen(out string address)
    {
        // Windows lets only administrators listen by any other name.
        var host = OperatingSystem.IsWindows() ? "localhost" : "127.0.0.1";
        while (true)
        {
            address = $"http://{host}:{Random.Shared.Next(10_000, 32_768)}/";
            var listener = new HttpListener { Prefixes = { address } };
            try
            {
                listener.Start();
                return listener;
            }
            catch (HttpListenerException) { }
        }
    }
}
