using Orb.Common.Client;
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

public class LayoutManager : ILayoutManager
{
    public enum Devices
    {
        Unknown = 0, Java = 1, Flash = 2, Ios = 3, Android = 4, Desktop = 5, Html5 = 6, Uwp = 7, Amazon = 8, Udp = 9, Editor = 10
    }

    public enum DeviceTypes { Tablet = 0, Phone = 1, Browser = 2, Standalone = 3 }

    public enum ClientTechnologies { Webgl = 0, Native = 1 }

    public LayoutManager(ISignalSubscriber signals)
    {
        OrbLog.Log(LogType.Layout, "{0} created, original resolution: {1}", nameof(LayoutManager), World.Current.Screen);
        signals.Subscribe<EndParamsSignal>(_ => LogScreen());
    }

    /// <summary>Narrower than 16:9. Known from the start, whatever becomes of the window.</summary>
    public static bool IsTablet => !Env.IsWebOrWindows && Device.Current is var screen && screen.Width / (float)screen.Height < 16 / 9f;

    public bool IsPhone => !IsTablet;
    public DeviceTypes DeviceType => IsTablet ? DeviceTypes.Tablet : DeviceTypes.Phone;
    public Devices DeviceSystem => Devices.Android;
    public ClientTechnologies ClientTechnology => ClientTechnologies.Native;
    public bool FullScreen { get => AppState.FullScreen; set => AppState.FullScreen = value; }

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
