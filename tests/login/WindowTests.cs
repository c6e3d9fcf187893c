using Orb.Framework.Core.Signals;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.Login.UI;
using Orb.Framework.Login.UI.Factories;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.WindowSystem;
using Orb.Tests.Kits;
using ConnectionConfig = Orb.Framework.Login.Login2.ConnectionConfig;

namespace Orb.Login.Tests;

/// <summary>The sign-in's own windows, with the pointer and the keyboard.</summary>
public class WindowTests
{
    static async Task<LoginHost> Start(string language = "en")
    {
        Templates.Scan(typeof(LoginMainPresenter).Assembly);
        var host = await LoginHost.Start(c =>
        {
            c.BindInstance<IConnectionConfig>(new ConnectionConfig
            {
                GameId = Protocol.GAME_ID_BINGO, FastReconnectEnabled = true, AutoFastReconnect = true,
            });
            c.Install<LoginMachineInstaller>();
            c.Bind<LoginUIFactory>();
            c.Bind<LoginUIMapper>();
            c.BindWindow<RegisterGuestPresenter>("Login/RegisterGuest.prefab");
        }, language: language);
        OpenWindows(host);
        return host;
    }

    static void OpenWindows(LoginHost host)
    {
        host.Get<IWindowManager>().Open<LoginHolderPresenter>();
        host.Get<IWindowManager>().Open<LoginMainPresenter>();
        host.Get<ILoginManager>().Connect();
    }

    static void See(LoginHost host, LoginState state)
        => host.Until(() => host.Get<ISharedLoginModel>().State.Value == state, state.ToString());

    [Fact]
    public async Task An_account_is_made_after_what_was_wrong_and_signs_in_later()
    {
        await using var host = await Start();
        See(host, LoginState.WaitForSignInWeb);
        host.Click("CreateAccount");
        host.Fill("Name", "Annabel");
        host.Fill("Email", "anna@mail.example.com");
        host.Fill("Password", "secret");
        host.Fill("RepeatPassword", "secre");
        host.Click("Create");
        host.Until(() => Texts(host).Contains("Password fields does not match."), "what is wrong");
        host.Fill("RepeatPassword", "secret");
        host.Click("Create");
        See(host, LoginState.SignedInGameServerIdle);
        host.Get<ILoginManager>().SignOut();
        See(host, LoginState.WaitForSignInWeb);

        host.Click("Back");
        host.Click("Orbalt");
        host.Click("Login");
        host.Until(() => Texts(host).Contains("Please fill in all required fields"), "what is missing");
        host.Fill("Email", "Annabel");
        host.Fill("Password", "wrong");
        host.Click("Login");
        host.Until(() => Texts(host).Any(t => t.StartsWith("3103: ", StringComparison.Ordinal)), "the refusal");
        host.Fill("Password", "secret");
        host.Click("Login");
        See(host, LoginState.SignedInGameServerIdle);

        host.Restart();
        OpenWindows(host);
        See(host, LoginState.SignedInGameServerIdle);
        host.Server.Command("drop");
        host.Until(() => host.Get<ISharedLoginModel>().State.Value != LoginState.SignedInGameServerIdle, "the loss");
        See(host, LoginState.SignedInGameServerIdle);
        Assert.Equal("Annabel", host.Get<ILoginManager>().Username);
        Assert.Empty(host.Failures);
    }

    [Fact]
    public async Task Guests_and_identities_come_in_names_are_mailed_and_a_guest_gets_an_account()
    {
        await using var host = await Start();
        See(host, LoginState.WaitForSignInWeb);
        host.Click("Orbalt");
        host.Click("ForgotPassword");
        host.Fill("Email", " nobody@example.org ");
        host.Click("Send");
        host.Until(() => Texts(host).Contains("Username Recovery"), "the answer");
        host.Get<IWindowManager>().CloseWindows(WindowLayer.Screen);
        host.Get<IWindowManager>().Open<LoginMainPresenter>();
        host.Click("Apple");
        await host.SignInAs("Anna", 1);
        See(host, LoginState.SignedInGameServerIdle);
        host.Get<ILoginManager>().SignOut();
        See(host, LoginState.WaitForSignInWeb);
        host.Click("Facebook");
        await host.SignInAs("Carl", 2);
        See(host, LoginState.SignedInGameServerIdle);
        host.Get<ILoginManager>().SignOut();
        See(host, LoginState.WaitForSignInWeb);
        host.Click("Guest");
        host.Fill("Name", "Bob");
        host.Click("Create");
        See(host, LoginState.SignedInGameServerIdle);
        Assert.Equal("Bob", host.Get<ILoginManager>().Username);

        host.Get<IWindowManager>().Open<RegisterGuestPresenter>();
        host.Settle();
        host.Fill("Email", "bob@example.org");
        host.Fill("Password", "secret");
        host.Fill("RepeatPassword", "secret");
        host.Click("Create");
        host.Until(() => Texts(host).Contains("Account has been successfully created"), "the account");
        Assert.False(host.Get<ILoginManager>().IsGuest.Value);
        host.Click("Button");
        host.Until(() => host.Find("Email") == null, "the window to close");
        Assert.Empty(host.Failures);
    }

    /// <summary>With long names and everything that can be wrong.</summary>
    [Theory, InlineData("en"), InlineData("de"), InlineData("es"), InlineData("fr")]
    public async Task Every_window_can_be_read(string language)
    {
        await using var host = await Start(language);
        See(host, LoginState.WaitForSignInWeb);
        Read("main");

        host.Click("Guest");
        host.Fill("Name", "Wilhelmina_Abcdefgh");
        Read("guest");
        host.Get<ILoginManager>().ShowError("3103 Dieser Name ist leider schon vergeben. Diese hier sind noch frei: "
            + "Wilhelmina_A1, Wilhelmina_A2");
        Read("guest-refused");
        host.Click("Back");

        host.Click("Orbalt");
        host.Click("Login");
        Read("account-wrong");
        host.Click("ForgotPassword");
        host.Click("Send");
        Read("forgot-wrong");
        var answer = host.Get<ISignalSender>().GetSignal<PasswordResetResponse>();
        answer.Success = true;
        host.Get<ISignalSender>().Send(answer);
        Read("forgot-answer", dimmed: true);
        host.Get<IWindowManager>().CloseWindows(WindowLayer.Dialog);
        host.Click("Back");
        host.Click("Back");

        host.Click("CreateAccount");
        Read("create");
        host.Click("Create");
        Read("create-wrong");
        host.Get<IWindowManager>().CloseWindows(WindowLayer.Screen);
        host.Get<IWindowManager>().Open<RegisterGuestPresenter>();
        host.Settle();
        host.Click("Create");
        Read("register-wrong", dimmed: true);

        void Read(string name, bool dimmed = false)
        {
            host.Settle();
            host.Save($"{name}-{language}");
            Assert.DoesNotContain(TextAudit.Check(host.World), remark => !dimmed || !remark.StartsWith("contrast"));
        }
    }

    static IEnumerable<string> Texts(LoginHost host) => host.World.Root.All<Label>().Where(l => l.Node.ActiveInTree).Select(l => l.Text);

    [Theory, InlineData("anna@mail.example.com", true), InlineData("a.b@c.info", true), InlineData("anna@example", false),
     InlineData("@example.org", false), InlineData("anna@example.org\n", false)]
    public void Addresses_are_those_that_exist(string text, bool fine) => Assert.Equal(fine, SignUpWithEmailPasswordModel.IsEmail(text));
}
