using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.HttpClient.Utils;
using Orb.Framework.Json.Converters;

namespace Orb.Game.Tests.Net.Http;

public class HttpTests
{
    static readonly Dictionary<string, string> json = new(StringComparer.OrdinalIgnoreCase)
    { ["Content-Type"] = "Application/JSON; charset=utf-8", ["X-Token"] = "t0p" };

    [Theory]
    [InlineData("http://h/api?old=1", "a=1;b=", "http://h/api?a=1")]
    [InlineData("http://h/api?old=1", "b=", "http://h/api?old=1")]
    [InlineData("http://h/api", "a=&;c d=ü", "http://h/api?a=%26&c%20d=%C3%BC")]
    public void Parameters_replace_the_query_and_empty_ones_stay_away(string address, string parameters, string expected) => Assert.Equal(
        expected,
        EngineWebRequestHttpClient.AppendQueryString(new Uri(address),
            parameters.Split(';').Select(p => p.Split('=')).ToDictionary(p => p[0], p => p[1] == "" ? null : p[1])).AbsoluteUri);

    [Theory]
    [InlineData("http://h/api/", "/users", "http://h/api/users")]
    [InlineData("http://h/api", "users", "http://h/api/users")]
    [InlineData("http://h/api//", "", "http://h/api/")]
    public void One_slash_joins_the_parts_of_an_address(string first, string second, string expected)
        => Assert.Equal(expected, Helpers.Combine(new Uri(first), second).AbsoluteUri);

    [Theory]
    [InlineData("""{"name":"Ann","accessToken":"s3cret","list":[{"oldPassword":{"a":["s3cret"]}}],"n":1}""",
        """{"name":"Ann","accessToken":"***","list":[{"oldPassword":"***"}],"n":1}""")]
    [InlineData("""{"name":"Ann","password":["s3cret",""", """{"name":"Ann","password":…""")]
    [InlineData(
        """<?xml version="1.0"?><r><name>Ann</name><encryptedPassword a="1">s3cret</encryptedPassword><authToken><v>s3cret</v></authToken><token/><b>2</b></r>""",
        """<?xml version="1.0"?><r><name>Ann</name><encryptedPassword a="1">***</encryptedPassword><authToken>***</authToken><token/><b>2</b></r>""")]
    [InlineData("<r><authToken>s3cret", "<r><authToken>***</authToken>")]
    public void No_credential_of_an_answer_reaches_the_log(string body, string shown)
    {
        using var log = new LogCapture();
        var request = WebRequest.Get("https://h/a?accessToken=s3cret&x=1&ticket=s3cret");
        EngineWebRequestHttpClient.HandleResponse(request, new WebResponse(WebOutcome.Success, 200, json, Encoding.UTF8.GetBytes(body), ""),
            null, null);
        var line = Assert.Single(log.Lines);
        Assert.Contains(
            "[HTTP RESPONSE] GET 200 https://h/a?accessToken=***&x=1&ticket=***\nBODY DATA SIZE: " + Encoding.UTF8.GetByteCount(body),
            line);
        Assert.Contains($"TEXT: {shown}\nHEADERS: ", line);
        Assert.DoesNotContain("s3cret", line);
        Assert.DoesNotContain("t0p", line);
    }

    [Fact]
    public void Requests_are_listed_without_credentials_and_long_sections()
    {
        var text = new StringBuilder();
        Helpers.AppendDictionaryToLog(text, new Dictionary<string, string?> { ["a"] = "1", ["Password"] = "x" }, "P");
        Helpers.AppendMFSToLog(text, [new FormPart("short", new string('s', 64)), new FormPart("long", new string('l', 65))], "Q");
        Helpers.AppendDictionaryToLog(text, null, "R");
        Assert.Equal($$"""
            P {
              a : 1,
              Password : ***
            }
            Q {
              short : {{new string('s', 64)}},
              long : Section is too long - 65 bytes
            }
            R {
            }

            """, text.ToString());
    }

    sealed class Hand : TimeProvider
    {
        public long Now = 1000;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now);
    }

    [Fact]
    public void Too_many_requests_within_a_minute_fail_at_once()
    {
        using var log = new LogCapture();
        var (clock, web) = (new Hand(), FakeWeb.New());
        Epoch.Device = clock;
        try
        {
            var limiter = new Orb.Bingo.Http.RequestRateLimitHttpClient((IHttpClient)(object)web);
            IErrorResponse? refused = null;
            void Get() => limiter.Get("https://h/", null, new Dictionary<string, string?> { ["token"] = "s3cret" }, null,
                e => refused = e.StatusCode == 0 && !e.IsNetworkError ? e : null);
            for (var i = 0; i < 360; i++) Get();
            Assert.Null(refused);
            Get();
            Assert.Equal("[RequestRateLimitHttpClientProxy] Request blocked: limit exceeded", refused?.Error);
            Assert.Equal(360, web.Requests.Count);
            Assert.DoesNotContain("s3cret", Assert.Single(log.Lines));
            clock.Now += 60;
            limiter.Tick();
            Assert.Equal(6, limiter.RequestRate);
            clock.Now++;
            limiter.Tick();
            Get();
            Assert.Equal(361, web.Requests.Count);
            limiter.Get("no address", null, null, null, e => refused = e);
            Assert.Equal("Not an address", refused?.Error);
            Assert.Throws<ArgumentException>(() => limiter.Interval = 0);
            limiter.Limit = -5;
            Assert.Equal((60, 0), (limiter.Interval, limiter.Limit));
        }
        finally { Epoch.Device = TimeProvider.System; }
    }

    record Answer(string? Name, Dictionary<string, string?> More);

    [Fact]
    public void Texts_may_come_as_numbers()
    {
        var answer = new DefaultJsonSerializer().Deserialize<Answer>(
            """{"name":12.50,"more":{"id":7,"open":true,"none":null,"text":"1"}}""");
        Assert.Equal("12.50", answer.Name);
        Assert.Equal(["7", "true", null, "1"], answer.More.Values);
    }

    [Fact]
    public void Yes_and_no_may_come_as_numbers_or_texts()
    {
        var serializer = new DefaultJsonSerializer();
        Assert.Equal([true, false, true, false, true, false], serializer.Deserialize<bool[]>("""[1,0,"1","0","True",false]"""));
        Assert.Throws<JsonException>(() => serializer.Deserialize<bool>("-1"));
    }

    [Theory]
    [InlineData("app.exe.config", "text/xml"), InlineData("old.photos/PHOTO.JPG", "image/jpeg"),
     InlineData("a.tar.gz", "application/x-gzip")]
    [InlineData("data.json", "application/octet-stream"), InlineData("old.png/none", "application/octet-stream")]
    public void Files_have_the_type_of_their_longest_known_ending(string file, string type)
        => Assert.Equal(type, MimeMapping.GetMimeMapping(file));

    record Dates(
        [property: JsonConverter(typeof(MillisecondEpochConverter))] DateTime Milli,
        [property: JsonConverter(typeof(MicrosecondEpochConverter))] DateTimeOffset? Micro);

    [Fact]
    public void Dates_travel_as_numbers_since_1970()
    {
        var date = DateTime.UnixEpoch.AddSeconds(1.5);
        Assert.Equal("""{"Milli":1500,"Micro":1500000}""", JsonSerializer.Serialize(new Dates(date, date)));
        Assert.Equal(new Dates(date, DateTime.UnixEpoch.AddMilliseconds(3)),
            JsonSerializer.Deserialize<Dates>("""{"Milli":1500,"Micro":2500}"""));
        Assert.Null(JsonSerializer.Deserialize<Dates>("""{"Milli":0,"Micro":null}""")!.Micro);
        Assert.Contains("before Unix epoch",
            Assert.Throws<JsonException>(() => JsonSerializer.Serialize(new Dates(DateTime.UnixEpoch.AddDays(-1), null))).Message);
    }
}
