using Orb.Bingo.Login;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.Users;
using Orb.Framework.Users.AccountRemoval;
using Orb.Framework.Users.SigningUpWithEmail;
using Orb.Framework.Users.SsoUnlinking;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.AccountSettings;

public enum LogType { AccountSettings = 0 }

public class AccountSettingsConfig : Config
{
    [Config(Name = "ENABLE_ACCOUNT_SETTINGS_ANDROID")] public bool EnableAccountSettingsAndroid { get; set; }
}

public class WindowAccountSettingsParameters : IWindowParameters
{
    /// <summary>Null when nobody knows.</summary>
    public ISsoConnectionInfo? SsoConnectionInfo { get; init; }
}

public class WindowAccountSettingsModel : ParameterizedWindowModel<WindowAccountSettingsParameters>;

[WindowLayer(WindowLayer.Dialog)]
public class WindowAccountSettingsController : WindowController<WindowAccountSettingsView, WindowAccountSettingsModel>
{
    [Inject] readonly IAccountRemovalManager _accountRemovalManager = null!;
    [Inject] readonly ISsoUnlinkingManager _ssoUnlinkingManager = null!;
    [Inject] readonly ILoginManager _loginManager = null!;

    protected override void OnApplyView(WindowAccountSettingsView view)
    {
        view.OnDelete += DeleteAccount;
        view.OnUnlink += Unlink;
    }

    async void DeleteAccount()
    {
        Close();
        var result = await _accountRemovalManager.StartAccountRemovalFlow();
        OrbLog.Log(LogType.AccountSettings, "Account Removal result: {0}", result);
        if (result == RemovalResult.Succeeded) _loginManager.SendLogoutSignal();
    }

    async void Unlink(SsoProvider[] providers)
    {
        Close();
        OrbLog.Log(LogType.AccountSettings, "SSO unlinking result: {0}", await _ssoUnlinkingManager.StartSsoUnlinkingFlow(providers));
    }
}

public class WindowAccountSettingsView : WindowView<WindowAccountSettingsModel>
{
    public const string Template = "Prefabs/AccountSettings";
    const float Width = 420, Inner = Width - 48, Row = 60, First = 64;

    Button unlinkFacebookButton = null!, unlinkAppleButton = null!, unlinkAllButton = null!, deleteButton = null!, returnButton = null!;

    public event Action? OnDelete;
    public event Action<SsoProvider[]>? OnUnlink;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowAccountSettingsView>("", Width, 400);
        var body = view.Look.Content;
        Kit.Paragraph(body, "", Fonts.Body, Hue.Ink, Align.Center).At(0, 0, Inner, 50).Localize("LB_ACCOUNT_SETTINGS_DESCRIPTION");
        view.unlinkFacebookButton = Choice("LB_ACCOUNT_SETTINGS_UNLINK_FACEBOOK", ButtonHue.Blue,
            () => view.OnUnlink?.Invoke([SsoProvider.Facebook]));
        view.unlinkAppleButton =
            Choice("LB_ACCOUNT_SETTINGS_UNLINK_APPLE", ButtonHue.Blue, () => view.OnUnlink?.Invoke([SsoProvider.Apple]));
        view.unlinkAllButton = Choice("LB_ACCOUNT_SETTINGS_UNLINK_ALL", ButtonHue.Blue,
            () => view.OnUnlink?.Invoke([SsoProvider.Apple, SsoProvider.Facebook]));
        view.deleteButton = Choice("LB_ACCOUNT_SETTINGS_REMOVAL_ORBALT", ButtonHue.Red, () => view.OnDelete?.Invoke(), "trash");
        view.returnButton = Choice("LB_MENU_RETURN", ButtonHue.Gray, view.InitiateWindowClosing);
        return view.Node;

        Button Choice(string text, ButtonHue hue, Action clicked, string icon = "")
        {
            var button = Kit.Button(body, "", hue, clicked, icon, name: text);
            button.Caption().Localize(text);
            return button;
        }
    }

    protected override void OnApplyModel(WindowAccountSettingsModel model)
    {
        Look.Title = Text("LB_ACCOUNT_SETTINGS_TITLE");
        var (facebook, apple) = (model.Parameters?.SsoConnectionInfo?.FacebookConnected == true,
            model.Parameters?.SsoConnectionInfo?.AppleConnected == true);
        var y = First;
        foreach (var (button, shown) in new[]
            {
                (unlinkFacebookButton, facebook), (unlinkAppleButton, apple), (unlinkAllButton, facebook && apple), (deleteButton, true),
                (returnButton, true)
            })
        {
            button.Node.Active = shown;
            if (!shown) continue;
            button.At(0, y, Inner, 52);
            y += Row;
        }
        Look.Node.Height = y + 82;
    }

    [ViewSample(Template)]
    static void Sample(Node node) => Show(node,
        new WindowAccountSettingsParameters
        { SsoConnectionInfo = new SsoConnectionInfo(new Dictionary<string, bool> { ["facebook"] = true, ["apple"] = true }) });
}

public class AccountSettingsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<UsersProxy>();
        Container.Bind<SsoInfoService>();
        Container.Bind<AccountDialogs>().Lazy();
        Container.Bind<AccountRemovalManager>().Lazy();
        Container.Bind<SsoUnlinkingManager>().Lazy();
        Container.BindWindow<WindowAccountSettingsController>(WindowAccountSettingsView.Template);
        Container.BindWindow<SignUpWithEmailWindowController>(SignUpWithEmailWindowController.Template);
    }
}
