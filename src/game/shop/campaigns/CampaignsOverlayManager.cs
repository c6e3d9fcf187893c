using System.Globalization;
using Orb.Bingo.Collections;
using Orb.Bingo.Game;
using Orb.Common.Client.content;
using Orb.Framework.Clearable;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.Campaigns.Overlay;

public enum LogType { CampaignsOverlay = 0 }

public class CampaignsOverlayUserConfig : PropertyUserConfig
{
    /// <summary>What the player has seen: entries parted by "|".</summary>
    [UserConfigProperty("USER_CFG_DISPLAYED_OVERLAY_BY_TYPE", false, false)]
    public ReactiveProperty<string> DisplayedOverlaysByType { get; } = new("");
}

/// <summary>An overlay that the player has seen. Times are in Unix seconds.</summary>
public sealed record DisplayedOverlay(
    int CampaignId,
    string Name,
    long LastShownTimeUtcSeconds,
    FrequencyType FrequencyType,
    long EndDateSeconds)
{
    public static string GetKey(int campaignId, string name) => $"{campaignId}_{name}";
    public string Key => GetKey(CampaignId, Name);

    /// <summary>As it is stored.</summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{CampaignId},{Name},{LastShownTimeUtcSeconds},{FrequencyType},{EndDateSeconds}");

    /// <summary>Null when it can't be read. A name may have commas of its own.</summary>
    public static DisplayedOverlay? Read(string entry)
    {
        var parts = entry.Split(',');
        return parts.Length >= 5 && int.TryParse(parts[0], CultureInfo.InvariantCulture, out var id)
            && long.TryParse(parts[^3], CultureInfo.InvariantCulture, out var shown)
            && Enum.TryParse<FrequencyType>(parts[^2], out var frequency) && Enum.IsDefined(frequency)
            && long.TryParse(parts[^1], CultureInfo.InvariantCulture, out var end)
                ? new(id, string.Join(',', parts[1..^3]), shown, frequency, end)
                : null;
    }

    /// <summary>Whether it may be shown again: on another day, or in a later campaign.</summary>
    public bool IsOver(DateTimeOffset now) => FrequencyType switch
    {
        FrequencyType.Daily => TimeZoneInfo
                .ConvertTime(DateTimeOffset.FromUnixTimeSeconds(LastShownTimeUtcSeconds), Epoch.Device.LocalTimeZone).Date
            < TimeZoneInfo.ConvertTime(now, Epoch.Device.LocalTimeZone).Date,
        FrequencyType.OncePerCampaign => EndDateSeconds < now.ToUnixTimeSeconds(),
        _ => false,
    };
}

public class CampaignsOverlayManager : ICampaignsOverlayManager, IClearable, IDisposable
{
    readonly ICampaignsManager _campaignsManager;
    readonly IWindowManager _windowManager;
    readonly IAssetDownloader<Sprite> _loaderTextureSystem;
    readonly ISignalSender _signalSender;
    readonly CampaignsOverlayUserConfig _userConfig;
    readonly CollectionsConfig _collectionsConfig;
    readonly IRoundPauses _pauses;
    readonly IInvitations _invitations;
    readonly Container _container;
    readonly ISignalSubscriber _signals;

    /// <summary>Keys of those that have been shown since the player signed in, and of those on the screen or on their way there.</summary>
    readonly HashSet<string> _shown = [], _showing = [];
    const double AfterResults = 2;
    readonly Dictionary<string, DisplayedOverlay> _history = [];
    IReadOnlyList<OverlayFeature> _overlays = [];
    bool _enabled = true;
    int _player;

    public CampaignsOverlayManager(ICampaignsManager campaignsManager, IWindowManager windowManager,
        IAssetDownloader<Sprite> loaderTextureSystem, ISignalSender signalSender,
        CampaignsOverlayUserConfig userConfig, CollectionsConfig collectionsConfig, IRoundPauses pauses, Container container,
        ISignalSubscriber signals, IInvitations invitations)
    {
        _campaignsManager = campaignsManager;
        _windowManager = windowManager;
        _loaderTextureSystem = loaderTextureSystem;
        _signalSender = signalSender;
        _userConfig = userConfig;
        _collectionsConfig = collectionsConfig;
        _pauses = pauses;
        _container = container;
        (_signals, _invitations) = (signals, invitations);
        _campaignsManager.FeaturesUpdated += OnFeatures;
        _signals.Subscribe<EndOfRoundSignal>(OnEndOfRound);
    }

    public void Dispose()
    {
        _campaignsManager.FeaturesUpdated -= OnFeatures;
        _signals.UnsubscribeAll(this);
    }

    public event Action<IReadOnlyList<OverlayFeature>>? CampaignOverlaysUpdated;

    public void EnableDisableCampaignsWindow(bool enable) => _enabled = enable;
    public void TryShowOverlays() => _campaignsManager.ShowLatestData();

    public void Clear()
    {
        _player++;
        _enabled = true;
        _shown.Clear();
        _showing.Clear();
        _history.Clear();
        _overlays = [];
    }

    void OnFeatures(IReadOnlyList<Campaign> campaigns, IReadOnlyList<Feature> features)
    {
        OverlayFeature[] overlays = [.. features.OfType<OverlayFeature>()];
        if (overlays.Length == 0) return;
        LoadHistory();
        _overlays = overlays;
        CampaignOverlaysUpdated?.Invoke(overlays);
        _pauses.Run(ShowDue);
    }

    /// <summary>The results of a round stand still for a moment.</summary>
    void OnEndOfRound(EndOfRoundSignal signal) => Delay.Call(AfterResults, ShowDue);

    /// <summary>Who is in a room plays or buys cards, but for the moment in which the results stand.</summary>
    bool IsInRoom => _container.TryResolve<ContentPane>()?.IsScreenGameVisible == true
        && _container.TryResolve<ScreenGameBase>()?.IsResultScreenVisible != true;

    void ShowDue()
    {
        if (IsInRoom) return;
        foreach (var overlay in _overlays)
        {
            if (overlay.Displayed) continue;
            if (!_collectionsConfig.Enable
                && overlay.CallToAction?.buttonAction is { openCollection: not null } or { openCollectionTab: not null }) return;
            TryShow(overlay);
        }
    }

    void TryShow(OverlayFeature overlay)
    {
        var key = DisplayedOverlay.GetKey(overlay.CampaignId, overlay.OverlayName);
        if (!_enabled || HasEnded(overlay)) return;
        switch (overlay.ShowFrequency)
        {
            case FrequencyType.LiveBingo when overlay.HasClaimedCard: return;
            case FrequencyType.LiveBingo or FrequencyType.OnLogin:
                if (!_shown.Add(key)) return;
                break;
            default:
                if (_history.ContainsKey(key) || !_showing.Add(key)) return;
                break;
        }
        Display(overlay, key);
        Report(_signalSender, overlay,
            overlay.ShowFrequency is FrequencyType.Daily or FrequencyType.OncePerCampaign
                ? TrackingLogType.Queue
                : TrackingLogType.Trigger);
    }

    internal static void Report(ISignalSender signals, OverlayFeature overlay, TrackingLogType what)
    {
        var signal = signals.GetSignal<CampaignsTrackingLogRequest>();
        (signal.EventName, signal.CampaignId, signal.Prefix) = (what, overlay.CampaignId, overlay.OverlayName);
        signals.Send(signal);
    }

    async void Display(OverlayFeature overlay, string key)
    {
        var player = _player;
        var result = await _loaderTextureSystem.Download(overlay.OverlayImage);
        if (!result.Success)
            OrbLog.LogWarning(LogType.CampaignsOverlay, "Failed to download campaign image. Path = {0}, error: {1}", overlay.OverlayImage,
                result.ErrorMessage);
        _invitations.Add(Invitation.Campaign, () =>
        {
            if (player != _player) return false;
            // Without its picture, or when the player has gone on to a room, it comes another time.
            var window = !result.Success || IsInRoom || HasEnded(overlay)
                ? null
                : _windowManager.DeferredOpen<WindowCampaignController>(parameters: new WindowCampaignParameters
                { Image = result.Data!, OverlayFeature = overlay });
            if (window == null)
            {
                _shown.Remove(key);
                _showing.Remove(key);
                return false;
            }
            if (overlay.ShowFrequency is FrequencyType.Daily or FrequencyType.OncePerCampaign) Remember(overlay, key);
            else window.Gone += () => _showing.Remove(key);
            return true;
        });
    }

    /// <summary>It may have waited for long.</summary>
    static bool HasEnded(OverlayFeature overlay) => overlay.EndDate > 0 && overlay.EndDate <= Epoch.Current;

    // ---- history

    static DateTimeOffset Now => Epoch.Device.GetUtcNow();

    void LoadHistory()
    {
        _history.Clear();
        var (stored, now) = (_userConfig.DisplayedOverlaysByType.Value ?? "", Now);
        if (stored == "") return;
        var entries = stored.Split('|');
        foreach (var entry in entries)
            if (DisplayedOverlay.Read(entry) is { } seen && !seen.IsOver(now))
                _history[seen.Key] = seen;
        if (_history.Count < entries.Length) StoreHistory();
    }

    /// <summary>Only now: what still waits when the game ends comes the next time.</summary>
    void Remember(OverlayFeature overlay, string key)
    {
        _showing.Remove(key);
        _history[key] = new(overlay.CampaignId, overlay.OverlayName, Now.ToUnixTimeSeconds(), overlay.ShowFrequency, overlay.EndDate);
        StoreHistory();
    }

    void StoreHistory() => _userConfig.DisplayedOverlaysByType.Value = string.Join('|', _history.Values);
}

public class CampaignsOverlayInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CampaignsOverlayManager>();
}
