using System.Reflection;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;

namespace Orb.Game.Tests.Net.Http;

/// <summary>The web in a test: every request gets the same answer at once, or fails when there is none.</summary>
public class FakeWeb : DispatchProxy
{
    public string? Answer { get; set; }
    public List<(string Method, string Uri, IDictionary<string, string?> Headers)> Requests { get; } = [];

    public static FakeWeb New() => (FakeWeb)(object)Create<IHttpClient, FakeWeb>();

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        Requests.Add((method!.Name, args![0]!.ToString()!, (IDictionary<string, string?>?)args[2] ?? new Dictionary<string, string?>()));
        if (Answer is { } text) ((SuccessfulResponseHandler?)args[3])?.Invoke(new SuccessfulResponse(new WebResponse(WebOutcome.Success, 200, new Dictionary<string, string>(), System.Text.Encoding.UTF8.GetBytes(text), "")));
        else ((ErrorResponseHandler?)args[4])?.Invoke(new ErrorResponse(new WebResponse(WebOutcome.ConnectionError, 0, new Dictionary<string, string>(), [], "Nobody there")));
        return null;
    }
}
