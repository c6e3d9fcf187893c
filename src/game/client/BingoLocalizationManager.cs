using Orb.Common.Util.support;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Localization.Params;
using Orb.Framework.Localization.Params.Services;
using Orb.Framework.Localization.Params.Storage;
using Orb.Framework.Network.Messages.LogFormatter;
using FrameworkManager = Orb.Framework.Localization.Core.LocalizationManager;
using IFrameworkManager = Orb.Framework.Localization.Core.ILocalizationManager;

namespace Orb.Bingo.Localization;

public enum LogType { Localization = 0 }

/// <summary>The game's own questions about languages.</summary>
public interface ILocalizationManager
{
    /// <summary>A language's name in the player's language.</summary>
    string GetDisplayLanguage(string twoLetterIsoLanguageName);
    string GetTextValue(string key);

    /// <summary>That of the device, as far as the game speaks it.</summary>
    string GetSystemLanguage();

    /// <summary>Starts in the language of the device.</summary>
    void SetClientLanguage();
}

public class LocalizationManager(IFrameworkManager _localizationManager) : ILocalizationManager
{
    public string GetDisplayLanguage(string twoLetterIsoLanguageName)
    {
        var text = GetTextValue("LB_" + twoLetterIsoLanguageName.ToUpperInvariant());
        OrbLog.Log(LogType.Localization, "GetDisplayLanguage: " + text);
        return text;
    }

    public string GetTextValue(string key) => _localizationManager.GetTextValue(key);

    public string GetSystemLanguage() => Device.Current.Language is var language and (SystemLanguage.Dutch or SystemLanguage.French
        or SystemLanguage.German
        or SystemLanguage.Italian or SystemLanguage.Polish or SystemLanguage.Portuguese or SystemLanguage.Russian or SystemLanguage.Spanish
        or SystemLanguage.Turkish)
        ? Device.CodeOf(language)
        : "en";

    public void SetClientLanguage()
    {
        var code = GetSystemLanguage();
        OrbLog.Log(LogType.Localization, "System language two words " + code);
        Configuration.Set("GAME_LANGUAGE", code);
    }
}

/// <summary>There are texts from now on.</summary>
public class InitLocalizationSignal : Signal;

/// <summary>Keeps single texts out of the log.</summary>
public class LogFormatter
{
    public LogFormatter(ILogFormatterResolver logFormatterResolver) => logFormatterResolver.SetEmptyFormatterFor<LocalizationParamSignal>();
}

public class LocalizationInstaller : Installer
{
    public override void InstallBindings()
    {
        // The manager of an earlier start still has the texts of its services, which are gone.
        if (FrameworkManager.Instance.Initialized) FrameworkManager.Instance = new FrameworkManager();
        Container.BindInstance(FrameworkManager.Instance);
        Container.Bind<ParamsDataProvider>().With(new StringFormatter());
        Container.Bind<LocalizationService>();
        Container.Bind<LocalizationStorage>();
        Container.Bind<LogFormatter>();
        Container.Bind<LocalizationManager>();
    }
}
