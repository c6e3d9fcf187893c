using System.Globalization;
using Orb.Framework.Core.Pause;
using Orb.Framework.Core.PersistenceData;
using R3;

namespace Orb.Framework.Settings;

public class SettingsServiceData
{
    public bool MusicActive { get; set; } = true;
    public bool SoundActive { get; set; } = true;
    public bool NotificationsActive { get; set; } = true;
    public string LanguageCode { get; set; } = "";
}

public class SettingsServiceModel : ISettingsServiceModel
{
    public ReactiveProperty<bool> MusicActive { get; } = new(true);
    public ReactiveProperty<bool> SoundActive { get; } = new(true);
    public ReactiveProperty<bool> NotificationsActive { get; } = new(true);
    public ReactiveProperty<string> LanguageCode { get; } = new(CultureInfo.CurrentCulture.TwoLetterISOLanguageName);

    public void Init(SettingsServiceData data)
    {
        MusicActive.Value = data.MusicActive;
        SoundActive.Value = data.SoundActive;
        NotificationsActive.Value = data.NotificationsActive;
        LanguageCode.Value = data.LanguageCode;
    }
}

/// <summary>What the device itself allows.</summary>
public interface IDeviceSettingsAdapter
{
    bool IsNotificationPermitted { get; }
    void OpenNotificationSettings();
}

/// <summary>A desktop allows notices, and has no page of settings for a single program.</summary>
public class DefaultDeviceSettingsAdapter : IDeviceSettingsAdapter
{
    public bool IsNotificationPermitted => true;
    public void OpenNotificationSettings() { }
}

public interface ISettingsService
{
    void SetMusicActive(bool active);
    void SetSoundActive(bool active);

    /// <summary>Only the player can change it, in the settings of his device: they open when they differ.</summary>
    void SetNotificationsActive(bool active);
    void SetLanguageCode(string code);
}

/// <summary>Keeps settings that hold for everybody who plays on this device. The game keeps its own for each player and binds none.</summary>
public class SettingsService : ISettingsService, IDisposable
{
    readonly IPersistenceDataService _persistence;
    readonly SettingsServiceModel _model;
    readonly IDeviceSettingsAdapter _device;

    public SettingsService(IPersistenceDataService persistence, SettingsServiceModel model, IDeviceSettingsAdapter device)
    {
        (_persistence, _model, _device) = (persistence, model, device);
        if (_persistence.TryLoad<SettingsServiceData>(out var stored))
        {
            stored.NotificationsActive &= _device.IsNotificationPermitted;
            _model.Init(stored);
        }
        PauseManager.OnPauseStatusChange += OnPause;
    }

    public void Dispose() => PauseManager.OnPauseStatusChange -= OnPause;

    public void SetMusicActive(bool active) => Set(_model.MusicActive, active);
    public void SetSoundActive(bool active) => Set(_model.SoundActive, active);
    public void SetLanguageCode(string code) => Set(_model.LanguageCode, code);

    public void SetNotificationsActive(bool active)
    {
        if (active != _device.IsNotificationPermitted) _device.OpenNotificationSettings();
    }

    /// <summary>The player may come back from the settings of his device.</summary>
    void OnPause(PauseStatus status)
    {
        if (status == PauseStatus.Unpause) Set(_model.NotificationsActive, _device.IsNotificationPermitted);
    }

    void Set<T>(ReactiveProperty<T> setting, T value)
    {
        setting.Value = value;
        _persistence.Save(new SettingsServiceData
        {
            MusicActive = _model.MusicActive.Value, SoundActive = _model.SoundActive.Value,
            NotificationsActive = _model.NotificationsActive.Value, LanguageCode = _model.LanguageCode.Value,
        });
    }
}
