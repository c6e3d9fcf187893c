using System.Globalization;
using System.Text.Json;
using Orb.Framework.Configs.Messages;
using Orb.Framework.Core.Extensions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.Params.Storage;
using Orb.Game;

namespace Orb.Framework.Localization.Params
{
    /// <summary>One text. Whatever came last holds.</summary>
    public class LocalizationParamSignal : Signal
    {
        public KeyValuePair<string, string> KeyValue { get; set; }
    }

    /// <summary>All texts in one table: English, over it the player's language, over that what the server sends.</summary>
    public class ParamsDataProvider(IStringFormatter stringFormatter) : DataProvider(stringFormatter), IInitializable, IDisposable
    {
        [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
        [Inject] readonly ILocalizationStorage _localizationStorage = null!;
        readonly Dictionary<string, string> _localizationDictionary = [];

        public void Initialize()
        {
            _signalSubscriber.Subscribe<LocalizationParamSignal>(LocalizationParamHandler);
            _localizationStorage.SetDefaultLanguage(SystemLanguage.English.ToTwoLetterCode());
        }

        public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

        public override IReadOnlyList<CultureInfo> GetSupportedCultures() => [];
        public override bool IsCultureSupported(CultureInfo cultureInfo) => false;
        public override bool IsCultureSupported(string languageCode) => false;
        public override bool ChangeLanguage(CultureInfo cultureInfo) => ChangeLanguage(cultureInfo.Name);

        public override bool ChangeLanguage(string languageCode)
        {
            _localizationStorage.SetLanguage(languageCode);
            return true;
        }

        public override bool HasKey(string key) => _localizationDictionary.ContainsKey(key);
        protected override string GetTextValue(string key) => _localizationDictionary.GetValueOrDefault(key, key);

        void LocalizationParamHandler(LocalizationParamSignal signal)
            => _localizationDictionary[signal.KeyValue.Key] = signal.KeyValue.Value;
    }
}

namespace Orb.Framework.Localization.Params.Services
{
    public interface ILocalizationService;

    /// <summary>Takes up the texts among the server's settings.</summary>
    public class LocalizationService : ILocalizationService, IInitializable, IDisposable
    {
        const string Prefix = "LB_";

        [Inject] readonly IMessageSubscriber MessageSubscriber = null!;
        [Inject] readonly ISignalSender SignalSender = null!;

        public void Initialize() => MessageSubscriber.Subscribe<ParamSync>(ParamSyncHandler);
        public void Dispose() => MessageSubscriber.UnsubscribeAll(this);

        void ParamSyncHandler(ParamSync message)
        {
            if (!message.Key.StartsWith(Prefix, StringComparison.Ordinal)) return;
            var signal = SignalSender.GetSignal<LocalizationParamSignal>();
            signal.KeyValue = new(message.Key, message.Value ?? "");
            SignalSender.Send(signal);
        }
    }
}

namespace Orb.Framework.Localization.Params.Storage
{
    public interface ILocalizationStorage
    {
        /// <summary>The language that lies beneath all others.</summary>
        void SetDefaultLanguage(string languageCode);
        void SetLanguage(string languageCode);

        /// <summary>Whether it was already read.</summary>
        bool HasLanguage(string languageCode);
    }

    /// <summary>Reads the languages that come with the game: a folder for each, with any number of files of keys and texts.</summary>
    public class LocalizationStorage : ILocalizationStorage
    {
        static readonly JsonSerializerOptions json = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        readonly Dictionary<string, Dictionary<string, string>> _localLanguages = new(StringComparer.OrdinalIgnoreCase);
        [Inject] readonly ISignalSender _signalSender = null!;
        Dictionary<string, string>? _defaultLocalLanguage, _currentLanguage;

        public bool HasLanguage(string languageCode) => _localLanguages.ContainsKey(languageCode);

        public void SetDefaultLanguage(string languageCode)
        {
            if (GetLanguage(languageCode) is { } language) ApplyLanguage(_defaultLocalLanguage = language);
            else
                OrbLog.LogWarning(LocalizationLogType.Localization,
                    $"Trying to set {languageCode} as the default language, but it doesn't exist in a local storage.");
        }

        public void SetLanguage(string languageCode)
        {
            var language = GetLanguage(languageCode);
            if (language == null && _defaultLocalLanguage == null)
                OrbLog.LogWarning(LocalizationLogType.Localization, "Default language was not set.");
            else if (language == null)
                OrbLog.LogError(LocalizationLogType.Localization,
                    $"Language {languageCode} doesn't exist in a local storage. Default language will be applied.");
            ApplyLanguage(_defaultLocalLanguage);
            ApplyLanguage(language ?? _defaultLocalLanguage);
        }

        Dictionary<string, string>? GetLanguage(string code)
        {
            if (_localLanguages.TryGetValue(code, out var known)) return known;
            if (ReadLanguage(code) is not { } language) return null;
            return _localLanguages[code] = language;
        }

        /// <summary>The codes of the languages that come with the game.</summary>
        public static IEnumerable<string> Languages => Directory.EnumerateDirectories(Assets.Find("localization"))
            .Select(d => Path.GetFileName(d)).Order(StringComparer.Ordinal);

        /// <summary>Null when there is no such language.</summary>
        public static Dictionary<string, string>? ReadLanguage(string code)
        {
            if (Languages.FirstOrDefault(l => l.Equals(code, StringComparison.OrdinalIgnoreCase)) is not { } folder) return null;
            var texts = new Dictionary<string, string>();
            foreach (var file in Directory.GetFiles(Assets.Find("localization", folder), "*.json").Order(StringComparer.Ordinal))
                if (File.ReadAllBytes(file) is { Length: > 0 } content)
                    foreach (var (key, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(content, json) ?? [])
                        texts[key] = text;
            return texts;
        }

        void ApplyLanguage(Dictionary<string, string>? language)
        {
            if (language == null || language == _currentLanguage) return;
            _currentLanguage = language;
            foreach (var entry in language)
            {
                var signal = _signalSender.GetSignal<LocalizationParamSignal>();
                signal.KeyValue = entry;
                _signalSender.Send(signal);
            }
        }
    }
}
