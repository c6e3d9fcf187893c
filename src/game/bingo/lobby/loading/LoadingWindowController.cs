using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Loading;

public class LoadingWindowModel : WindowModel;

[WindowLayer(WindowLayer.Screen)]
public class LoadingWindowController : WindowController<LoadingWindowView, LoadingWindowModel>
{
    [Inject] readonly IAssetDownloader<Sprite> _loaderTextureSystem = null!;

    // The view may come after the first news.
    int progress;
    string status = "";

    public void SetProgress(int percent)
    {
        progress = percent;
        View?.SetLoadingProgress(percent);
    }

    public void SetStatus(string text)
    {
        status = text;
        View?.SetLoadingText(text);
    }

    protected override void OnApplyView(LoadingWindowView view)
    {
        view.SetLoadingProgress(progress);
        view.SetLoadingText(status);
        if (LoginScreen.IsShown) view.FollowSignIn();
        view.ShowHideView(false);
        var address = Env.GetString("URL_PRELOAD_PANEL_BG_IMG", null);
        if (!string.IsNullOrEmpty(address))
        {
            LoadBackground(address).ReportFailure();
            return;
        }
        OrbLog.Log(LogType.Loading, LogLevel.Info, "URL_PRELOAD_PANEL_BG_IMG is not set - using default");
        view.SetEventSprite(null);
    }

    async Task LoadBackground(string address)
    {
        var picture = (await _loaderTextureSystem.Download(address)).Data;
        // It may have closed meanwhile.
        if (View is not { } view) return;
        view.SetEventSprite(picture);
        if (picture != null) OrbLog.Log(LogType.Loading, LogLevel.Debug, "Bg image set");
        else OrbLog.Log(LogType.Loading, LogLevel.Info, "Cannot download image - using default");
    }
}
