using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Localization;

/// <summary>The game's own questions about languages.</summary>
public interface ILocalizationManager
{
    /// <summary>A language's name in the player's language.</summary>
    string GetDisplayLanguage(string twoLetterIsoLanguageName);
    string GetTextValue(string key);

    /// <summary>That of the device, as far as there are texts.</summary>
    string GetSystemLanguage();

    /// <summary>Starts in the language of the device.</summary>
    void SetClientLanguage();
}

/// <summary>There are texts from now on.</summary>
public class InitLocalizationSignal : Signal;
