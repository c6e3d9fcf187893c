namespace Orb.Framework.Core.ApplicationInfo
{
    public enum DeviceTypes { Tablet = 0, Phone = 1, Browser = 2, Standalone = 3 }

    public enum Devices { Unknown = 0, Ios = 3, Android = 4, Desktop = 5, Uwp = 7, Amazon = 8, Editor = 9 }

    public enum ClientTechnologies { Webgl = 0, Native = 1 }

    /// <summary>What the servers are told about the device.</summary>
    public static class OrbAppInfo
    {
        public static DeviceTypes DeviceType => IsTablet ? DeviceTypes.Tablet : DeviceTypes.Phone;

        /// <summary>More than six inches from corner to corner.</summary>
        public static bool IsTablet
        {
            get
            {
                var (screen, dpi) = (Device.Current, Device.Current.Dpi);
                return MathF.Sqrt(screen.Width / dpi * (screen.Width / dpi) + screen.Height / dpi * (screen.Height / dpi)) > 6;
            }
        }

        public static Devices DeviceSystem => Devices.Android;
        public static ClientTechnologies ClientTechnology => ClientTechnologies.Native;
    }

    public enum TargetDeviceType { Mobile = 0, Webgl = 1 }

    public static class TargetDeviceExtension
    {
        /// <summary>The name in resource addresses.</summary>
        public static string GetString(this TargetDeviceType deviceType) => deviceType switch
        {
            TargetDeviceType.Mobile => "mobile",
            TargetDeviceType.Webgl => "webgl",
            _ => throw new ArgumentOutOfRangeException(nameof(deviceType)),
        };
    }

    /// <summary>Where a newer version of the application is found.</summary>
    public static class AppUpdateUrlResolver
    {
        static Func<string>? _getUrlFunc = () => "https://example.com/orb-bingo";

        public static void Init(Func<string>? getUrl) => _getUrlFunc = getUrl;
        public static string? Resolve() => _getUrlFunc?.Invoke();
    }
}

namespace Orb.Framework.Core.ApplicationInfo.AdvertisingId
{
    public record AdvertisingIdInfo(bool SupportedByPlatform, string? AdvertisingId, bool TrackingEnabled, string ErrorMessage)
    {
        public bool Retrieved => !string.IsNullOrWhiteSpace(AdvertisingId) && ErrorMessage == "";

        public override string ToString() =>
            $"SupportedByPlatform: '{SupportedByPlatform}', AdvertisingId: '{AdvertisingId}', TrackingEnabled: '{TrackingEnabled}', ErrorMessage: '{ErrorMessage}'";
    }

    public static class AdvertisingIdProvider
    {
        /// <summary>A desktop has no such id.</summary>
        public static Task<AdvertisingIdInfo> Request()
        {
            OrbLog.Log(LogType.Advertising, "Advertising ID: ");
            return Task.FromResult(new AdvertisingIdInfo(false, null, false, ""));
        }
    }
}

namespace Orb.Common.Build
{
    /// <summary>The version that requests carry.</summary>
    public static class BuildConfig
    {
        static string? _buildVersion;

        public static string BuildVersion => _buildVersion ??= VersionOf(Device.Current.Version);
        public static string ReleaseInfo => BuildVersion + "a";

        /// <summary>What follows the last full stop.</summary>
        public static string VersionOf(string version) => version[(version.LastIndexOf('.') + 1)..];
    }
}
