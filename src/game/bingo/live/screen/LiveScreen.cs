using System.Collections;
using Orb.Common.Chat;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.LiveStream;
using Orb.Common.Util;
using Orb.Framework.Core.AssetDownloading.DownloadTextures;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.LiveBingo;

/// <summary>The live game: the host's stream, and around it the player's card, the prizes and the chat.</summary>
public class LiveScreen : Presenter<LiveScreenBaseView>, ILiveScreen, IDisposable
{
    readonly ILiveBingoManager _liveBingoManager;
    readonly IWindowManager _windowManager;
    readonly IChatManager _chatManager;
    readonly LiveBingoConfig _liveBingoConfig;
    readonly LoaderTextureSystem _loaderTextureSystem;
    readonly Lazy<ContentPane> _contentPane;
    readonly Container _container;

    bool _seeking;
    DateTimeOffset? _stalledTimeStart;
    double _stalledAmount;
    string? _channel, _preview;

    public LiveScreen(ILiveBingoManager liveBingoManager, IWindowManager windowManager, IChatManager chatManager,
        LiveBingoConfig liveBingoConfig, LoaderTextureSystem loaderTextureSystem,
        Lazy<ContentPane> contentPane, Container container)
    {
        _liveBingoManager = liveBingoManager;
        _windowManager = windowManager;
        _chatManager = chatManager;
        _liveBingoConfig = liveBingoConfig;
        (_loaderTextureSystem, _contentPane, _container) = (loaderTextureSystem, contentPane, container);
        _liveBingoManager.OnLeave += LeaveLiveBingo;
        _liveBingoManager.OnMutedUpdated += OnSoundSettingUpdate;
        _liveBingoManager.OnStreamReload += ReloadStream;
        _liveBingoManager.OnAPIUpdated += Take;
    }

    public void Dispose()
    {
        _liveBingoManager.OnLeave -= LeaveLiveBingo;
        _liveBingoManager.OnMutedUpdated -= OnSoundSettingUpdate;
        _liveBingoManager.OnStreamReload -= ReloadStream;
        _liveBingoManager.OnAPIUpdated -= Take;
    }

    public bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true };

    // ---- coming and going

    public void Show()
    {
        if (!view.Exists())
        {
            var node = Templates.Build("Live/liveScreen")!;
            _container.InjectTree(node);
            view = node.Get<LiveScreenBaseView>()!;
            view.Init(_liveBingoManager, this);
            view.OnVideoEvent += OnVideoEvent;
            view.SetMuted(_liveBingoManager.Muted);
            _contentPane.Value.SetScreen(view, LiveScreenType.LIVE, wide: true);
            if (_liveBingoManager.LiveBingoResponse is { } response) Take(response);
        }
        _contentPane.Value.ShowScreen(LiveScreenType.LIVE);
        view!.Show();
    }

    public void OnShow() => _chatManager.ShowLiveChannel();

    public void Hide()
    {
        view!.CloseStream();
        _chatManager.LeaveLiveBingo();
        // What was asked about the show is settled with it.
        if (_windowManager.GetActiveWindow()?.Controller is LiveBingoMenuController or LiveBingoLeaveController or LiveBingoHelpController)
            _windowManager.GetActiveWindow()!.Controller.Close();
    }

    void LeaveLiveBingo()
    {
        if (IsVisible) view!.Hide();
    }
    public void Leave() => _contentPane.Value.ShowScreenPrevious();
    public void ShowMenu() => _windowManager.Open<LiveBingoMenuController>();

    /// <summary>Each game has its own chat and picture.</summary>
    void Take(LiveBingoResponse response)
    {
        if (!view.Exists() || response.settings is not { } settings) return;
        if (settings.chatIRCChannel is { Length: > 0 } chat && chat != _channel)
            _chatManager.SetLiveBingoChatView(view!.ChatView, _channel = chat);
        if (settings.streamPreviewImageURL is { Length: > 0 } address && address != _preview)
            _loaderTextureSystem.Download(Secure(_preview = address), result =>
            {
                if (view.Exists() && address == _preview) view!.SetLiveStreamPreview(result.Data);
            }, useCache: false);
    }

    static string Secure(string address) => address.StartsWith("https://", StringComparison.Ordinal)
        ? address
        : "https://" + (address.StartsWith("http://", StringComparison.Ordinal) ? address[7..] : address);

    // ---- the stream

    void OnVideoEvent(StreamEvent happened, string error)
    {
        switch (happened)
        {
            case StreamEvent.Started:
                OrbLog.LogWarning(LogType.LiveBingo, "Received Event: {0}.", happened);
                Env.StartCoroutine(RefreshNextFrame());
                view!.SetMuted(_liveBingoManager.Muted);
                break;
            case StreamEvent.Error: OrbLog.LogWarning(LogType.LiveBingo, "Received Event: {0}. Closing Dialog {1}", happened, error); break;
            case StreamEvent.Stalled:
                OrbLog.LogWarning(LogType.LiveBingo, "Received Event: {0}. Seems to have connection issue with provider", happened);
                _stalledTimeStart = Epoch.Device.GetUtcNow();
                break;
            case StreamEvent.Unstalled:
                OrbLog.LogWarning(LogType.LiveBingo, "Received Event: {0}. Connection issues have been fixed! Resuming", happened);
                CountStall();
                break;
            case StreamEvent.StartedSeeking: _seeking = true; break;
            case StreamEvent.FinishedSeeking: (_seeking, _stalledTimeStart, _stalledAmount) = (false, null, 0); break;
            default: OrbLog.Log(LogType.LiveBingo, "Received Event: {0}. Doing Nothing particular!", happened); break;
        }
    }

    void CountStall()
    {
        if (_seeking || _stalledTimeStart is not { } start) return;
        var seconds = (Epoch.Device.GetUtcNow() - start).TotalSeconds;
        (_stalledTimeStart, _stalledAmount) = (null, _stalledAmount + seconds);
        OrbLog.LogWarning(LogType.LiveBingo, "Stalled for {0} | {1}", seconds, _stalledAmount);
        if (_stalledAmount > _liveBingoConfig.MaxStreamDelayInMs / 1000) Refresh();
    }

    IEnumerator RefreshNextFrame()
    {
        yield return null;
        Refresh();
    }

    /// <summary>Jumps to what happens now.</summary>
    public void Refresh()
    {
        if (view.Exists()) view!.RefreshStream();
    }
    void ReloadStream()
    {
        if (IsVisible) view!.ReloadStream();
    }
    void OnSoundSettingUpdate(bool muted)
    {
        if (view.Exists()) view!.SetMuted(muted);
    }
}
