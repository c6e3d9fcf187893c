using System.Security.Cryptography;

namespace Orb.Server;

static class Secrets
{
    /// <summary>Unguessable, and fit for addresses.</summary>
    public static string New() => Convert.ToBase64String(RandomNumberGenerator.GetBytes(24)).Replace('+', '-').Replace('/', '_');
}
