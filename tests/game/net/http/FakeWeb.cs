using System.Reflection;
using System.Text;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;

namespace Orb.Game.Tests.Net.Http;

/// <summary>The web in a test: every request gets the same answer at once, or none.</summary>
public class FakeWeb : DispatchProxy
{
    public string? Answer { get; set; }
    public int Status { get; set; } = 200;
    public List<(string Method, string Uri, IDictionary<string, string?> Headers)> Requests { get; } = [];

    public static FakeWeb New() => (FakeWeb)(object)Create<IHttpClient, FakeWeb>();

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        Requests.Add((method!.Name, args![0]!.ToString()!, (IDictionary<string, string?>?)args[2] ?? new Dictionary<string, string?>()));
        var outcome = Answer == null ? WebOutcome.ConnectionError : Status < 400 ? WebOutcome.Success : WebOutcome.ProtocolError;
        var response = new WebResponse(outcome, Answer == null ? 0 : Status, new Dictionary<string, string>(),
            Encoding.UTF8.GetBytes(Answer ?? ""), outcome.ToString());
        if (response.Success) ((SuccessfulResponseHandler?)args[3])?.Invoke(new SuccessfulResponse(response));
        else ((ErrorResponseHandler?)args[4])?.Invoke(new ErrorResponse(response));
        return null;
    }
}
