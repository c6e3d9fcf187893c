using System.Text.Json;
using Orb.Framework.DeepLinks;
using Orb.Framework.Firebase.Core;
using LogType = Orb.Framework.DeepLinks.LogType;

namespace Orb.Framework.DeepLinks
{
    /// <summary>Makes links that lead into the game. One that is bound announces itself.</summary>
    public interface IDeepLinkCreator
    {
        void CreateDeepLink(IReadOnlyDictionary<string, string> parameters, Action<string>? success);
    }

    public abstract class DeepLinkCreator(IDeepLinkManager _deepLinkManager) : IDeepLinkCreator, IInitializable
    {
        public void Initialize() => _deepLinkManager.RegisterCreator(this);
        public abstract void CreateDeepLink(IReadOnlyDictionary<string, string> parameters, Action<string>? success);
    }
}

namespace Orb.Framework.FirebaseDeepLinks
{
    /// <summary>Where the operator's links begin.</summary>
    public class DeepLinkSettings
    {
        public string Prefix { get; init; } = "";
    }

    /// <summary>Long links of the operator's domain: they carry the address with its parameters.</summary>
    public class FirebaseDeepLinkCreator(IDeepLinkManager deepLinkManager, IFirebaseManager _firebaseManager, DeepLinkSettings _settings)
        : DeepLinkCreator(deepLinkManager)
    {
        public override void CreateDeepLink(IReadOnlyDictionary<string, string> parameters, Action<string>? success)
        {
            if (_firebaseManager.Initialized.CurrentValue != true)
            {
                OrbLog.LogError(LogType.DeepLinks, "Unable to create dynamic link: Firebase is not initialized");
                return;
            }
            var address = _settings.Prefix;
            foreach (var (name, value) in parameters) address += $"{(address.Contains('?') ? '&' : '?')}{name}={value}";
            success?.Invoke($"{_settings.Prefix}?link={Uri.EscapeDataString(address)}");
        }
    }
}

namespace Orb.Framework.DynamicLinks.AppsFlyer
{
    /// <summary>What the attribution service knows about a player's way into the game, as a link.</summary>
    public class AppsFlyerDeepLinkAdapter(IDeepLinkManager _deepLinkManager)
    {
        /// <summary>After an installation. Anything but a list of texts counts as a link without parameters.</summary>
        public void OnConversionDataSuccess(string data) => Hand(data);

        /// <summary>A link has opened the game.</summary>
        public void OnAppOpenAttribution(string data) => Hand(data);

        void Hand(string data)
        {
            Dictionary<string, string>? parameters = null;
            try { parameters = JsonSerializer.Deserialize<Dictionary<string, string>>(data); }
            catch (JsonException) { OrbLog.LogWarning(LogType.DeepLinks, "The attribution data can't be read"); }
            _deepLinkManager.OnDeepLink(parameters);
        }
    }
}
