using System.Text.Json;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Serialization;

namespace Orb.Game.Tests.Net.Http;

public sealed class RestProxyTests : IDisposable
{
    readonly LogCapture log = new();
    readonly FakeServer gameServer = new();
    readonly FakeWeb web = FakeWeb.New();
    readonly SessionInfo session = new();
    readonly RoomsProxy proxy;

    public RestProxyTests()
    {
        var c = gameServer.Container;
        c.BindInstance((IHttpClient)(object)web);
        c.BindInstance<IRestConfig>(new RestConfig(new Uri("https://api/v1/")));
        c.BindInstance<ISessionInfo>(session);
        c.Bind<DefaultJsonSerializer>();
        c.Bind<WebAuthInfo>().With(20);
        proxy = c.Create<RoomsProxy>();
    }

    public void Dispose()
    {
        gameServer.Dispose();
        log.Dispose();
    }

    public class Room
    {
        public string? name;
    }

    public class RoomsProxy : RestProxy
    {
        public string? Told;
        protected override string RootRoute => "rooms/";

        void Fail(IErrorInfo e) => Told = $"{e.Type} {e.Code} {e.Message} {e.HttpStatusCode}";

        public void Call(string method)
        {
            if (method == "GET")
                GetRequest<Room>("/7", null, new Dictionary<string, string?> { ["orb-context-device"] = "mine", ["More"] = "1" },
                    r => Told = r.name, Fail);
            if (method == "POST")
                PostRequest("/7", new Dictionary<string, string?> { ["password"] = "s3cret" }, null, () => Told = "posted", Fail);
            if (method == "PUT") PutRequest<Room>("/7", """{"newPassword":"s3cret"}""", null, r => Told = r.name, Fail);
            if (method == "PUT away") PutRequest<object>("/7", "{}", null, _ => Told = "put", Fail);
            if (method == "DELETE") DeleteRequest<Room>("/7", null, null, r => Told = r?.name ?? "gone", Fail);
        }
    }

    [Theory]
    [InlineData("GET", 200, """{"Name":"Castle","more":[]}""", "Castle")]
    [InlineData("POST", 200, "whatever", "posted")]
    [InlineData("PUT", 204, """{"name":"Beach"}""", "Beach")]
    [InlineData("PUT away", 200, "", "put")]
    [InlineData("DELETE", 200, "", "gone")]
    [InlineData("GET", 401, """{"result":false,"errorData":{"code":1000,"message":"Who?"}}""", "Api 1000 Who? 401")]
    [InlineData("POST", 400, """{"error":"No"}""", "Api 0 No 400")]
    [InlineData("POST", 400, """{"result":false}""", "Api 0  400")]
    [InlineData("PUT", 500, "<html>Sorry</html>", "Http 0 ProtocolError 500")]
    [InlineData("PUT", 500, "null", "Http 0 ProtocolError 500")]
    [InlineData("DELETE", 0, null, "Network 0 ConnectionError 0")]
    public void Each_call_ends_in_one_callback_with_the_best_explanation(string method, int status, string? answer, string told)
    {
        (web.Status, web.Answer) = (status, answer);
        proxy.Call(method);
        Assert.Equal(told, proxy.Told);
        Assert.Equal("https://api/v1/rooms/7", web.Requests.Single().Uri);
        Assert.DoesNotContain(log.Lines, l => l.Contains("s3cret"));
    }

    [Theory, InlineData("<html>"), InlineData(""), InlineData("""{"name":{}}""")]
    public void An_answer_that_cannot_be_read_counts_as_failed(string answer)
    {
        web.Answer = answer;
        proxy.Call("GET");
        Assert.StartsWith("Data 0 ", proxy.Told);
        Assert.EndsWith(" 0", proxy.Told);
    }

    [Fact]
    public void Every_call_tells_its_context()
    {
        proxy.Call("GET");
        session.ChangeState(SessionState.Started, " ");
        proxy.Call("GET");
        var (first, second) = (web.Requests[0].Headers, web.Requests[1].Headers);
        Assert.Equal(("20", "android", "phone", "1"),
            (first["Orb-Context-GameID"], first["ORB-CONTEXT-DEVICE"], first["Orb-Context-Device-Type"], first["more"]));
        Assert.Matches("^[0-9a-f]{32}$", first["Orb-Context-CorrelationID"]);
        Assert.NotEqual(first["Orb-Context-CorrelationID"], second["Orb-Context-CorrelationID"]);
        Assert.True(first.ContainsKey("Orb-Context-SessionID") && !second.ContainsKey("Orb-Context-SessionID"));
    }

    [Theory]
    [InlineData("\"No\"", "No", null), InlineData("""{"email":"Bad"}""", null, "email=Bad"), InlineData("5", null, null)]
    public void An_error_is_one_message_or_one_for_each_field(string json, string? message, string? fields)
    {
        var error = JsonSerializer.Deserialize<ErrorMessage>(json);
        Assert.Equal((message, fields),
            (error?.ApiErrorMessage, error?.UserInputErrorMessages?.Select(e => $"{e.Key}={e.Value}").Single()));
    }
}
