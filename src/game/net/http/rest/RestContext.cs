using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.HttpClient.Rest.Modifiers;
using Map = System.Collections.Generic.IDictionary<string, string?>;

namespace Orb.Framework.HttpClient.Rest.Modifiers
{
    /// <summary>Has the last word about the headers of every call.</summary>
    public interface IRestHeadersModifier
    {
        void ModifyHeaders(Map headers);
    }
}

namespace Orb.Framework.HttpClient.Rest
{
    /// <summary>What web services are told about the device.</summary>
    public static class RestModel
    {
        public enum Devices { Unknown = 0, Ios = 1, Android = 2, WindowsPhone = 3, Desktop = 4, Uwp = 5, Amazon = 6, Udp = 7 }

        public enum DeviceTypes { Tablet = 0, Phone = 1, Browser = 2 }

        public enum ClientTechnologies { Webgl = 0, Native = 1 }

        public static Devices DeviceSystem => Devices.Android;
        public static ClientTechnologies ClientTechnology => ClientTechnologies.Native;
        public static bool IsTabletStatic => OrbAppInfo.IsTablet;
        public static DeviceTypes DeviceType => IsTabletStatic ? DeviceTypes.Tablet : DeviceTypes.Phone;
        public static string Language => Device.CodeOf(Device.Current.Language).ToUpperInvariant();
    }

    /// <summary>Where the services are. Calls that are under way keep the address that they began with.</summary>
    public interface IRestConfig
    {
        Uri Host { get; set; }
    }

    public class RestConfig(Uri host) : IRestConfig
    {
        public Uri Host { get; set; } = host;
    }

    public static class ContextHeaders
    {
        /// <summary>
        /// The caller's headers and those that tell which game, device and session a call comes from. They differ for each call.
        /// </summary>
        public static Map Add(Map? headers, WebAuthInfo player, ISessionInfo? session, IRestHeadersModifier? modifier)
        {
            var all = new Dictionary<string, string?>(StringComparer.OrdinalIgnoreCase);
            if (headers != null)
                foreach (var (name, value) in headers)
                    all[name] = value;
            all["Orb-Context-GameID"] = player.GameId.ToString();
            all["Orb-Context-ClientVersion"] = Device.Current.Version;
            all["Orb-Context-ClientTechnology"] = Lower(RestModel.ClientTechnology);
            all["Orb-Context-Device-Language"] = RestModel.Language.ToLowerInvariant();
            all["Orb-Context-Device"] = Lower(RestModel.DeviceSystem);
            all["Orb-Context-Device-Type"] = Lower(RestModel.DeviceType);
            all["Orb-Context-CorrelationID"] = Guid.NewGuid().ToString("N");
            if (!string.IsNullOrWhiteSpace(session?.SessionId)) all["Orb-Context-SessionID"] = session.SessionId;
            modifier?.ModifyHeaders(all);
            return all;
        }

        static string Lower(Enum value) => value.ToString().ToLowerInvariant();
    }
}
