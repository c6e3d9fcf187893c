namespace Orb.Framework.Localization.Core;

/// <summary>Something in a view that shows the text of a key, in the player's language.</summary>
public abstract class LocalizedObject : Component
{
    string _localizedKey = "INSERT_KEY_HERE";
    bool _active = true;

    /// <summary>Shown at the next update.</summary>
    public string Key { get => _localizedKey; set => _localizedKey = value; }

    /// <summary>Switched off, it leaves the text to others.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            _active = value;
            OnActiveStateChanged(value);
        }
    }

    public abstract void UpdateValue(string key, params KeyValuePair[] args);
    public abstract void UpdateArgs(params KeyValuePair[] args);
    protected abstract void OnActiveStateChanged(bool active);
}

public abstract class LocalizedTextBase : LocalizedObject
{
    public abstract string Text { get; set; }
}

/// <summary>Writes its text into a label of the same node, and again when the language changes.</summary>
public abstract class LocalizedText<T> : LocalizedTextBase where T : Component, IText
{
    public T? _textComponent;
    KeyValuePair[] _args = [];
    [NotCopied] ILocalizationManager? _manager;

    protected T? TextComponent => _textComponent.Exists() ? _textComponent : _textComponent = Node.Get<T>();

    public override string Text
    {
        get => TextComponent?.Text ?? "";
        set
        {
            if (TextComponent is { } label) label.Text = value;
        }
    }

    public override void UpdateValue(string key, params KeyValuePair[] args)
    {
        (Key, _args) = (key, args);
        var texts = LocalizationManager.Instance;
        if (!Active || TextComponent == null || !texts.Initialized) return;
        if (!texts.HasKey(key)) OrbLog.LogWarning(LocalizationLogType.Localization, "key not found: '{0}'", key);
        Text = texts.HasKey(key) ? texts.GetTextValue(key, args) : key;
    }

    public override void UpdateArgs(params KeyValuePair[] args) => UpdateValue(Key, args);
    protected override void OnActiveStateChanged(bool active)
    {
        if (active) UpdateArgs(_args);
    }

    protected override void OnStart()
    {
        _manager = LocalizationManager.Instance;
        _manager.InitializeEvent += OnLocalizationInitialize;
        if (_manager.Initialized) OnLocalizationInitialize(_manager);
    }

    protected override void OnDestroy()
    {
        if (_manager == null) return;
        _manager.InitializeEvent -= OnLocalizationInitialize;
        _manager.OnChangeLanguageEvent -= OnChangeLanguage;
    }

    void OnLocalizationInitialize(ILocalizationManager texts)
    {
        texts.OnChangeLanguageEvent += OnChangeLanguage;
        UpdateArgs(_args);
    }

    void OnChangeLanguage(ILocalizationManager texts) => UpdateArgs(_args);
}

public class TmpLocalizedText : LocalizedText<Label>;

public static class LocalizedTextExtensions
{
    /// <summary>Has a label of a view template show the text of a key.</summary>
    public static TmpLocalizedText Localize(this Label label, string key)
    {
        var text = label.Node.Add<TmpLocalizedText>();
        text.Key = key;
        return text;
    }
}
