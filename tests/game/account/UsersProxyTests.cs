using Orb.Bingo.CurrentUser;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Localization.Core;
using Orb.Framework.Users;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Account;

public class UsersProxyTests
{
    [Theory]
    [InlineData("""{"successMessage":"Farewell"}""", true)]
    [InlineData("""{"accountMarkedForCancel":false}""", false)]
    [InlineData("""{"result":false,"errorData":{"code":3,"message":"Not yet"}}""", false)]
    [InlineData("""{"error":"Not yet"}""", false)]
    public async Task An_account_has_ended_unless_the_service_says_no(string answer, bool ended)
    {
        var web = FakeWeb.New();
        web.Answer = answer;
        var container = new Container();
        web.Serve(container);
        container.BindInstance(Fake.Of<ILocalizationManager>(("GetTextValue", _ => "Try again later.")));
        container.BindInert<ISignalSender>();
        container.BindInert<ISignalSubscriber>();
        container.Bind<UsersProxy>();
        Assert.Equal(ended, (await container.Resolve<UsersProxy>().CancelAccount()).Success);
    }

    [Theory, InlineData("{}", true), InlineData("""{"result":false}""", false), InlineData("""{"error":{"email":"Taken"}}""", false)]
    public void A_profile_is_accepted_unless_the_service_says_no(string answer, bool accepted)
        => Assert.Equal(accepted, new DefaultJsonSerializer().Deserialize<UserCommonResponse>(answer)!.Accepted);
}
