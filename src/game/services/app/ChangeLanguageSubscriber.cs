using Orb.Framework.Settings;
using R3;

namespace Orb.Framework.Localization.Core;

/// <summary>Changes the texts with the language of the settings.</summary>
public class ChangeLanguageSubscriber(ISettingsServiceModel _settingsServiceModel) : IInitializable, IDisposable
{
    IDisposable? _disposable;

    public void Initialize() => _disposable =
        _settingsServiceModel.LanguageCode.Subscribe(code => LocalizationManager.Instance.ChangeLanguage(code));
    public void Dispose() => _disposable?.Dispose();
}
