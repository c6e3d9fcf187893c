using R3;

namespace Orb.Framework.Settings;

/// <summary>The settings of this device.</summary>
public interface ISettingsServiceModel
{
    ReactiveProperty<string> LanguageCode { get; }
}
