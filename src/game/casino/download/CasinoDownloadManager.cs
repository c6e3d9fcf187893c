using Orb.Bingo.DataSizes;
using Orb.Bingo.Window.Confirmation;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Download;

public enum LogType { CasinoDownload = 0 }

/// <summary>Sees to it that a game's content is there before the game opens.</summary>
public interface ICasinoDownloadManager
{
    /// <summary>Game, slot machine and how far it has come.</summary>
    event Action<int, int, DownloadStatus>? DownloadProgressChanged;

    /// <summary>Whether the game may be opened.</summary>
    Task<bool> DownloadGame(int gameId, int slotId);
    Task<long> GetGameDownloadSize(int gameId, int slotId);
    Task PrepareGameForPlaySession(int gameId, int slotId);
}

public class CasinoDownloadConfig : Config
{
    /// <summary>In megabytes. From this size on the player is asked first.</summary>
    [Config(Name = "DOWNLOAD_PROMPT_TRIGGER_SIZE_MB")] public int DownloadPromptTriggerSize { get; set; } = 20;
}

public class CasinoDownloadManager(
    IWindowManager windows,
    CasinoDownloadConfig config,
    ILocalizationManager localization,
    IReadOnlyList<ICasinoGameFactory> factories) : ICasinoDownloadManager
{
    const double Megabyte = 1 << 20;

    public event Action<int, int, DownloadStatus>? DownloadProgressChanged;

    ICasinoGameFactory? Factory(int gameId, int slotId) => factories.FirstOrDefault(f => f.GameId == gameId && f.SlotId == slotId);

    public async Task<long> GetGameDownloadSize(int gameId, int slotId)
        => Factory(gameId, slotId) is { } factory ? await factory.GetFeatureDownloadSize() : 0;
    public Task PrepareGameForPlaySession(int gameId, int slotId) => Factory(gameId, slotId)?.PreloadAssets() ?? Task.CompletedTask;

    public async Task<bool> DownloadGame(int gameId, int slotId)
    {
        var size = await GetGameDownloadSize(gameId, slotId);
        OrbLog.Log(LogType.CasinoDownload, LogLevel.Debug, "{0} gameId:{1} slotsTypeId:{2} downloadSize:{3}", nameof(DownloadGame), gameId,
            slotId, size);
        if (size < 1) return true;
        var asks = size >= Megabyte && size / Megabyte >= config.DownloadPromptTriggerSize;
        if (asks && !await Ask(localization.GetTextValue($"LB_CASINO_SLOTS_MACHINE_NAME_{slotId}"), size)) return false;
        if (await Factory(gameId, slotId)!.DownloadFeature(status => DownloadProgressChanged?.Invoke(gameId, slotId, status))) return true;
        Tell("LB_CASINO_DOWNLOAD_FAILED");
        return false;
    }

    /// <summary>Closing the question counts as a no.</summary>
    Task<bool> Ask(string feature, long size)
    {
        var answer = new TaskCompletionSource<bool>();
        var window = windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Content = localization.GetTextValue("LB_MOBILE_WIFI_DOWNLOAD_PROMPT", new KeyValuePair("feature", feature),
                new KeyValuePair("size", size.ToReadableDataSize(0))),
            Width = 340,
            Buttons =
            [
                new()
                {
                    Label = localization.GetTextValue("LB_CONFIRM"), Color = ConfirmationButtonColor.Green,
                    Action = () => answer.TrySetResult(true)
                },
                new()
                {
                    Label = localization.GetTextValue("LB_CANCEL"), Color = ConfirmationButtonColor.Red,
                    Action = () => answer.TrySetResult(false)
                },
            ],
        });
        // A button's action runs after its window was asked to close.
        if (window != null) window.ClosingEndEvent += (_, _) => Delay.Call(0, () => answer.TrySetResult(false));
        return answer.Task;
    }

    void Tell(string key) => windows.Open<WindowConfirmationController>(new WindowConfirmationParameters
    {
        Content = localization.GetTextValue(key), Width = 310, Buttons = [new() { Label = localization.GetTextValue("LB_OK") }],
    });
}

public class CasinoDownloadInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CasinoDownloadManager>();
}
