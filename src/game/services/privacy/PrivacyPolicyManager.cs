using Orb.Common.Url;
using Orb.Framework.Configs.Configs;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.PrivacyPolicy;

public class PrivacyPolicyConfig : Config
{
    [Config(Name = "TERMS_OF_USE_URL")]
    public string TermsOfUseUrl { get; set; } = "https://localhost/help/eula.php";

    [Config(Name = "PRIVACY_NOTICE_URL")]
    public string PrivacyNoticeUrl { get; set; } = "https://localhost/help/eula.php";
}

/// <summary>Asks once for each installation, whoever plays there.</summary>
public class PrivacyPolicyManager(IWindowManager _windowManager) : IPrivacyPolicyManager, IDisposable
{
    const string Accepted = "USER_CFG_PRIVACY_POLICY_ACCEPTED";

    WindowPrivacyPolicyController? controller;
    Action? onAccept;

    public bool ShowPrivacyPolicyWindow(Action accepted)
    {
        if (Preferences.Has(Accepted)) return false;
        onAccept = accepted;
        // The client asks again when it has lost its server meanwhile.
        if (controller is { IsOpen: true }) return true;
        StopListening();
        controller = _windowManager.Open<WindowPrivacyPolicyController>();
        if (controller != null) controller.OnClickAcceptPrivacyPolicy += OnAccepted;
        return true;
    }

    public void Dispose()
    {
        StopListening();
        onAccept = null;
    }

    void StopListening()
    {
        if (controller != null) controller.OnClickAcceptPrivacyPolicy -= OnAccepted;
        controller = null;
    }

    void OnAccepted()
    {
        StopListening();
        Preferences.Set(Accepted, 1);
        Preferences.Save();
        onAccept?.Invoke();
    }
}

[WindowLayer(WindowLayer.System)]
public class WindowPrivacyPolicyController : WindowController<WindowPrivacyPolicyView, WindowPrivacyPolicyModel>
{
    [Inject] readonly PrivacyPolicyConfig _config = null!;
    [Inject] readonly IUrlManager _urlManager = null!;

    public event Action? OnClickAcceptPrivacyPolicy;

    protected override void OnApplyView(WindowPrivacyPolicyView view)
    {
        view.OpenTermsOfUsePage += OpenTermsOfUse;
        view.OpenPrivacyNoticePage += OpenPrivacyNotice;
        view.AcceptPrivacyPolicy += Accept;
    }

    void OpenTermsOfUse() => _urlManager.OpenURL(_config.TermsOfUseUrl);
    void OpenPrivacyNotice() => _urlManager.OpenURL(_config.PrivacyNoticeUrl);

    void Accept()
    {
        OnClickAcceptPrivacyPolicy?.Invoke();
        Close();
    }
}

public class WindowPrivacyPolicyModel : WindowModel;

public class WindowPrivacyPolicyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindWindow<WindowPrivacyPolicyController>("PrivacyPolicyDialog");
        Container.Bind<PrivacyPolicyManager>().Lazy();
    }
}
