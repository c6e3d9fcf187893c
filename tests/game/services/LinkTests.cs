using Orb.Framework.DeepLinks;
using Orb.Framework.DynamicLinks.AppsFlyer;
using Orb.Framework.Firebase.Core;
using Orb.Framework.FirebaseDeepLinks;
using Orb.Framework.NativeSharePlugin;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Services;

public sealed class LinkTests
{
    [Theory]
    [InlineData("?a=1&bb=22", "a=1 bb=22")]
    [InlineData("?a=&b=22", "b=22")]
    [InlineData("?flag&c=34", "c=34")]
    [InlineData("?a=1&a=2&b=3", "a=1 b=3")]
    [InlineData("?link=https%3A%2F%2Forb.example%2F%3Faction%3Dnews%26campaignId%3D7", "link=https://orb.example/ action=news campaignId=7")]
    [InlineData("", "")]
    public void A_link_is_read_as_far_as_it_makes_sense(string query, string expected)
        => Assert.Equal(expected, string.Join(' ', DeepLinkParameters.Read("https://orb.example/" + query).Select(p => $"{p.Key}={p.Value}")));

    [Fact]
    public void Links_that_the_game_makes_lead_back_into_it()
    {
        using var server = new FakeServer();
        using var log = new LogCapture();
        IShareData? shared = null;
        var c = server.Container;
        c.BindInstance(Fake.Of<IShareMediator>(("Share", a => shared = (IShareData)a[0]!)));
        c.Bind<DeepLinkManager>();
        c.Bind<FirebaseManager>();
        c.BindInstance(new DeepLinkSettings { Prefix = "https://go.example/" });
        var links = c.Resolve<IDeepLinkManager>();
        Assert.Null(links.CreateDeepLinks(new Dictionary<string, string>()));

        c.Bind<FirebaseDeepLinkCreator>();
        var creator = c.Resolve<FirebaseDeepLinkCreator>();
        creator.Initialize();
        var wanted = new Dictionary<string, string> { ["action"] = "news", ["campaignId"] = "7" };
        Assert.Empty(links.CreateDeepLinks(wanted)!);
        c.Resolve<FirebaseManager>().Initialize();
        var link = Assert.Single(links.CreateDeepLinks(wanted)!).Value;
        links.CreateDeepLink(typeof(FirebaseDeepLinkCreator).FullName!, wanted, share: true, null);
        Assert.Equal(link, shared?.Text);

        var received = new List<IReadOnlyDictionary<string, string>?>();
        links.SetOnDeepLinkAction(received.Add);
        links.OnDeepLink(DeepLinkParameters.Read(link));
        Assert.Equal(("news", "7"), (received[0]!["action"], received[0]!["campaignId"]));

        // The attribution service brings them, too.
        var adapter = new AppsFlyerDeepLinkAdapter(links);
        adapter.OnAppOpenAttribution("""{"action":"collections"}""");
        adapter.OnConversionDataSuccess("""{"is_first_launch":true}""");
        Assert.Equal(("collections", null), (received[1]!["action"], received[2]));

        log.Clear();
        links.OnDeepLink(new Dictionary<string, string> { ["authorizationCode"] = "s3cret" });
        Assert.DoesNotContain("s3cret", string.Join('\n', log.Lines));
    }
}
