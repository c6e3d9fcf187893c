using Orb.Bingo.Common.DI;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Http;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Common.Guest;
using Orb.Common.Guest.Registration;
using Orb.Common.NameChecker;
using Orb.Framework.HttpClient;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Account;

public sealed class GuestTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly FakeWeb web = FakeWeb.New();

    public GuestTests()
    {
        stage.Bind<IHttpClient>((IHttpClient)(object)web);
        stage.Bind(new HttpConfig { MobileBaseUrl = "https://web" });
        stage.Bind(new InGameComConfig());
        stage.Bind(new LoginUsernameConfig());
        stage.Bind(ClientStage.Notes.Of<IGuestRegistrationManager>(stage.Calls));
        stage.Server.Container.Install<NameCheckerInstaller>();
        stage.Service<NameCheckerProxy>().Initialize();
        stage.Server.Container.Bind<GuestEngine>().As<GuestEngine>();
        stage.Service<GuestEngine>();
        Env.Put("URL_CHECK_PLAYER_NAME", "/check?n=<name>&l=<lang>");
        Env.Put("GAME_LANGUAGE", "en");
    }

    public void Dispose() => stage.Dispose();

    string? Name { get => stage.Service<ICurrentUserManager>().Name; set => stage.Service<ICurrentUserManager>().Name = value; }

    void Hear<T>(Action<T> fill) where T : IMessageSync
    {
        var sender = stage.Service<IMessageSyncSender>();
        var message = sender.GetMessage<T>();
        fill(message);
        sender.Send(message);
    }

    [Theory]
    [InlineData("1", true, null, "")]
    [InlineData("1:more", true, null, "")]
    [InlineData("0:invalidchars", false, "invalidchars", "")]
    [InlineData("0:Anna:", false, "Anna", "")]
    [InlineData("0:Anna:Anna1,Anna2", false, "LB_PLAYER_NAME_EXISTS_ERROR Anna Anna1,Anna2", "Anna1")]
    [InlineData("0", false, "Unknown error", "")]
    [InlineData("", false, "Unknown error", "")]
    [InlineData(null, false, "Unknown error", "")]
    public void Every_answer_about_a_name_is_passed_on_once(string? answer, bool free, string? error, string suggestion)
    {
        web.Answer = answer;
        var heard = new List<(bool, string?, string)>();
        stage.Service<INameChecker>().Check("Änne & Co", (success, message, suggested) => heard.Add((success, message, suggested)));
        Assert.Equal((free, error, suggestion), Assert.Single(heard));
        Assert.Equal("https://web/scripts/check?n=%C3%84nne%20%26%20Co&l=en", Assert.Single(web.Requests).Uri);
    }

    [Theory, InlineData("invalidchars", "LB_NAME_ERROR"), InlineData("Unknown error", "LB_ERROR_DEFAULT_TRY_AGAIN_LATER"),
     InlineData("Try Anna1,Anna2", "Try Anna1, Anna2")]
    public void Players_read_no_code(string error, string words) => Assert.Equal(words, INameChecker.Explain(error));

    [Theory, InlineData("Anna", 0), InlineData("Bob", 2)]
    public void An_identity_with_an_account_goes_on_as_its_player_if_he_wants_to(string before, int notices)
    {
        Name = before;
        Hear<SSOLoginResultSync>(m => (m.NameAlreadyRegistered, m.UserName, m.EncryptedPassword) = (true, "Anna", "new"));
        Assert.Equal(before, Name);
        if (before != "Anna") stage.Windows.Press("LB_YES");
        Assert.Equal(("Anna", "new"), (Name, stage.Service<ILoginManager>().PasswordEncrypted));
        stage.Service<GuestEngine>().PostReloadingActions();
        stage.Service<GuestEngine>().PostReloadingActions();
        Assert.Equal(notices, stage.Windows.Notices.Count);
    }

    [Fact]
    public void A_playing_guest_keeps_his_name_and_gets_the_new_credential()
    {
        Name = "Anna";
        Hear<SSOLoginResultSync>(m => m.UserName = "Facebook");
        Assert.Contains("FacebookRegister(Anna)", stage.Calls);
        Hear<SSORegisterResultSync>(_ => { });
        Assert.Equal("Anna", Name);
        Hear<SSORegisterResultSync>(m => (m.Success, m.UserName, m.EncryptedPassword) = (true, "Anna", "new"));
        Env.GetClient().LoadUserData();
        Assert.Equal(("Anna", "new"), (Name, stage.Service<ILoginManager>().PasswordEncrypted));
    }

    [Theory]
    [InlineData(" Ab ", false, false), InlineData("Abc", true, false), InlineData("1bc", false, false),
     InlineData("Abcdefghijklmno", true, false), InlineData("Abcdefghijklmnop", false, false)]
    [InlineData("a.b@c.example", false, true), InlineData("mine: a@b.example", false, true), InlineData("a@b", false, false)]
    public void Forgotten_passwords_are_sent_to_names_and_addresses(string text, bool name, bool address) =>
        Assert.Equal((name, address),
            (WindowForgotPasswordRequestController.CheckName(text), WindowForgotPasswordRequestController.CheckEmail(text)));
}
