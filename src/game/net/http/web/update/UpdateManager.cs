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
    /// <summary>Seconds for the browser to open.</summary>
    const double BrowserTime = 3;

    /// <summary>The player goes on with this version until the application ends.</summary>
    public bool SessionPlayWithoutUpdate;

    static bool IsLoading => Env.GetClient() is { StateId: Protocol.STATE_LOADING };

    WindowUpdateController? _window;
    WindowUpdateParameters? _news;

    public virtual void Show(string? header, string? title, string? body, bool isForceUpdate) =>
        Show(new() { Header = header, Title = title, Body = body, IsForceUpdate = isForceUpdate });

    void Show(WindowUpdateParameters news)
    {
        // Whoever comes back to the game with the question still open hears it again.
        if (_window is { State: not (WindowState.Close or WindowState.SilentClose) }) _window.Close();
        _window = _windowManager.Open<WindowUpdateController>(_news = news);
    }

    /// <summary>The start waits meanwhile: whoever comes back from the browser, or has got none, is asked again.</summary>
    public void Update()
    {
        _urls.OpenUrl(_updateConfig.AndroidUpdateUrl);
        var news = _news!;
        Delay.Call(BrowserTime, () =>
        {
            if (IsLoading && news == _news) Show(news);
        });
    }

    /// <summary>The start goes on from where it asked for the version.</summary>
    public void NoUpdate()
    {
        SessionPlayWithoutUpdate = true;
        if (IsLoading) Env.GetClient().SEndParams();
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
