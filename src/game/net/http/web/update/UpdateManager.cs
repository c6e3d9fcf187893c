using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Url;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Update;

/// <summary>Where newer versions are found.</summary>
public class UpdateConfig : Config
{
    [Config(Name = "IOS_UPDATE_URL")]
    public string IosUpdateUrl { get; set; } = "https://example.com/orb-bingo/ios";

    [Config(Name = "ANDROID_UPDATE_URL")]
    public string AndroidUpdateUrl { get; set; } = "https://example.com/orb-bingo";
}

/// <summary>Offers a newer version of the application, or insists on it.</summary>
public class UpdateManager(IWindowManager _windowManager, IUrlHelper _urls, UpdateConfig _updateConfig)
{
    /// <summary>The player goes on with this version until the application ends.</summary>
    public bool SessionPlayWithoutUpdate;

    public virtual void Show(string? header, string? title, string? body, bool isForceUpdate) =>
        _windowManager.Open<WindowUpdateController>(new WindowUpdateParameters
        { Header = header, Title = title, Body = body, IsForceUpdate = isForceUpdate });

    public void Update() => _urls.OpenUrl(_updateConfig.AndroidUpdateUrl);

    /// <summary>The start goes on from where it asked for the version.</summary>
    public void NoUpdate()
    {
        SessionPlayWithoutUpdate = true;
        if (Env.GetClient() is { StateId: Protocol.STATE_LOADING } client) client.SEndParams();
    }

    public void Close() => NoUpdate();
}

public class UpdateInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<UpdateManager>();
        Container.BindWindow<WindowUpdateController>("UpdateDialog");
    }
}
