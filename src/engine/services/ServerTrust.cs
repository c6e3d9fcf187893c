using System.Net;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Orb.Engine;

/// <summary>Which servers a TLS connection may trust: the usual ones, and a local server by its own certificate.</summary>
public static class ServerTrust
{
    /// <summary>The local server's certificate. When set, loopback addresses and those that it names must show exactly this one.</summary>
    public static X509Certificate2? Local { get; set; }

    /// <summary>For every TLS connection of the application; the checked name is the one it was opened for.</summary>
    public static bool Check(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (certificate == null) return false;
        if (Local is { } known && sender is SslStream stream && IsLocal(stream.TargetHostName))
            return known.RawDataMemory.Span.SequenceEqual(certificate.GetRawCertData());
        return errors == SslPolicyErrors.None;
    }

    public static bool IsLocal(string host) => Local is { } known && (IsLoopback(host) || known.MatchesHostname(host));

    /// <summary>
    /// For connections to the local server. Nobody knows the issuer of its certificate: Windows would look for it on the Internet, and wait
    /// for 15 seconds where that is out of reach.
    /// </summary>
    public static X509ChainPolicy LocalPolicy => new() { DisableCertificateDownloads = true, RevocationMode = X509RevocationMode.NoCheck };

    public static bool IsLoopback(string host) => host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
        || IPAddress.TryParse(host, out var ip) && IPAddress.IsLoopback(ip);
}
