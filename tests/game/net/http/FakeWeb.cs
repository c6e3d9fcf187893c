using System.Reflection;
using System.Text;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Net.Http;

/// <summary>The web in a test: every request gets the same answer at once, or none.</summary>
public class FakeWeb : DispatchProxy
{
    public string? Answer { get; set; }
    public int Status { get; set; } = 200;
    public List<(string Method, string Uri, IDictionary<string, string?> Headers)> Requests { get; } = [];

    public static FakeWeb New() => (FakeWeb)(object)Create<IHttpClient, FakeWeb>();

    /// <summary>Binds what the proxies of web services need, a player's token included.</summary>
    public void Serve(Container container)
    {
        container.BindInstance((IHttpClient)(object)this);
        container.BindInstance<IRestConfig>(new RestConfig(new Uri("https://api/")));
        container.BindInstance<ISessionInfo>(new SessionInfo());
        container.BindInstance(Fake.Of<IAccessTokenService>(("RequestAccessToken", _ => Task.FromResult(true))));
        container.Bind<DefaultJsonSerializer>();
        container.Bind<WebAuthInfo>().With(20);
    }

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
