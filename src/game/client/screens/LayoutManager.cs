using Orb.Common.Client;
using Orb.Common.Performance;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Configs.Signals;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Layout;

public enum LogType { Layout = 0, LayoutUWP = 1 }

/// <summary>On what kind of device the game believes to be. It decides which of a view's templates is taken.</summary>
public interface ILayoutManager
{
    LayoutManager.Devices DeviceSystem { get; }
    LayoutManager.DeviceTypes DeviceType { get; }
    LayoutManager.ClientTechnologies ClientTechnology { get; }
    bool IsPhone { get; }
    bool FullScreen { get; set; }
}

public class LayoutConfig : Config
{
    /// <summary>Megabytes of memory below which the game draws fewer pixels.</summary>
    [Config(Name = "MINIMUM_RAM_REQUIRED")]
    public int MinimumRamRequired { get; set; } = 2000;
}

public class LayoutManager : ILayoutManager
{
    const int LIMITED_HEIGHT_RESOLUTION = 512;

    public enum Devices
    {
        Unknown = 0, Java = 1, Flash = 2, Ios = 3, Android = 4, Desktop = 5, Html5 = 6, Uwp = 7, Amazon = 8, Udp = 9, Editor = 10
    }

    public enum DeviceTypes { Tablet = 0, Phone = 1, Browser = 2, Standalone = 3 }

    public enum ClientTechnologies { Webgl = 0, Native = 1 }

    readonly LayoutConfig _layoutConfig;
    readonly IPerformanceManager _performanceManager;

    public LayoutManager(ISignalSubscriber signals, LayoutConfig layoutConfig, IPerformanceManager performanceManager)
    {
        (_layoutConfig, _performanceManager) = (layoutConfig, performanceManager);
        OrbLog.Log(LogType.Layout, "{0} created, original resolution: {1}", nameof(LayoutManager), World.Current.Screen);
        signals.Subscribe<EndParamsSignal>(_ =>
        {
            SaveMemory();
            LogScreen();
        });
    }

    /// <summary>Narrower than 16:9. Known from the start, whatever becomes of the window.</summary>
    public static bool IsTablet => !Env.IsWebOrWindows && Device.Current is var screen && screen.Width / (float)screen.Height < 16 / 9f;

    public bool IsPhone => !IsTablet;
    public DeviceTypes DeviceType => IsTablet ? DeviceTypes.Tablet : DeviceTypes.Phone;
    public Devices DeviceSystem => Devices.Android;
    public ClientTechnologies ClientTechnology => ClientTechnologies.Native;
    public bool FullScreen { get => AppState.FullScreen; set => AppState.FullScreen = value; }

    void SaveMemory()
    {
        var (there, needed) = (_performanceManager.CurrentRAMAvailable, _layoutConfig.MinimumRamRequired);
        var lacks = !Env.IsWebOrWindows && there > 0 && there < needed;
        if (lacks) OrbLog.LogWarning(LogType.Layout, "Not enough RAM available {0}/{1}, lowering resolution", there, needed);
        AppState.MostLines = lacks ? LIMITED_HEIGHT_RESOLUTION : int.MaxValue;
    }

    static void LogScreen()
    {
        var (screen, dpi) = (World.Current.Screen, Device.Current.Dpi);
        if (!Env.IsWebOrWindows)
            OrbLog.Log(LogType.Layout, LogLevel.Info,
                "Current screen details: Width = " + (int)screen.X + " | Height = " + (int)screen.Y + " | Dpi = " + dpi);
    }
}

public class LayoutInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<LayoutManager>();
}
