using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Orb.Server;

/// <summary>
/// The server's own certificate, made at the first start. The private half stays in a file that only its owner can
/// read; the public half lies beside it for the clients, which trust exactly this one.
/// </summary>
static class Certificate
{
    const int Days = 3650;

    public static (X509Certificate2 Certificate, string PublicFile) Open(string folder, string host)
    {
        string secret = Path.Combine(folder, "certificate.pfx"), known = Path.Combine(folder, "certificate.pem");
        var certificate = Load(secret);
        if (certificate == null || certificate.NotAfter < DateTime.Now.AddDays(30) || !certificate.MatchesHostname(host))
        {
            using var key = Key(certificate);
            certificate?.Dispose();
            WriteSecret(secret, Make(host, key).Export(X509ContentType.Pkcs12));
            certificate = Load(secret)!;
        }
        Files.Write(known, certificate.ExportCertificatePem());
        return (certificate, known);
    }

    static X509Certificate2? Load(string file)
    {
        if (!File.Exists(file)) return null;
        try
        {
            var certificate = X509CertificateLoader.LoadPkcs12FromFile(file, null, X509KeyStorageFlags.Exportable);
            if (certificate.HasPrivateKey) return certificate;
            certificate.Dispose();
        }
        catch (CryptographicException e) { OrbLog.LogWarning(ServerLog.Web, "The certificate is made anew: {0}", e.Message); }
        return null;
    }

    /// <summary>The former one if possible: by it, clients know the server again at another address.</summary>
    static ECDsa Key(X509Certificate2? former)
    {
        try
        {
            if (former?.GetECDsaPrivateKey() is { } key) return ECDsa.Create(key.ExportParameters(true));
        }
        catch (CryptographicException e) { OrbLog.LogWarning(ServerLog.Web, "The certificate gets another key: {0}", e.Message); }
        return ECDsa.Create(ECCurve.NamedCurves.nistP256);
    }

    static X509Certificate2 Make(string host, ECDsa key)
    {
        var request = new CertificateRequest("CN=Orb Bingo local server", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        names.AddIpAddress(IPAddress.Loopback);
        names.AddIpAddress(IPAddress.IPv6Loopback);
        if (!IPAddress.TryParse(host, out var address)) names.AddDnsName(host);
        else if (!address.Equals(IPAddress.Loopback) && !address.Equals(IPAddress.IPv6Loopback)) names.AddIpAddress(address);
        request.CertificateExtensions.Add(names.Build());
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(false, false, 0, true));
        request.CertificateExtensions.Add(new X509EnhancedKeyUsageExtension([new Oid("1.3.6.1.5.5.7.3.1", "Server authentication")],
            false));
        return request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(Days));
    }

    static void WriteSecret(string file, byte[] bytes)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Delete(file);
        using var stream = new FileStream(file, options);
        stream.Write(bytes);
    }
}
