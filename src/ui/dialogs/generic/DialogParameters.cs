using Orb.Framework.WindowSystem;

namespace Orb.Framework.UI.Dialog.Configuration;

public class ButtonConfig
{
    /// <summary>Of a text in the player's language; without it <see cref="LabelText"/> is shown.</summary>
    public string? LabelKey { get; set; }
    public string? LabelText { get; set; }
}

/// <summary>What a dialog shows. Where there is a key, its text is shown in place of the plain one.</summary>
public class DialogParameters : IWindowParameters
{
    public const int MaxButtonCount = 3;

    readonly List<ButtonConfig> buttons = new(MaxButtonCount);

    public IReadOnlyList<ButtonConfig> ButtonConfigs => buttons;
    public string? Title { get; set; }
    public string? TitleKey { get; set; }
    public string? Message { get; set; }
    public string? MessageKey { get; set; }
    public Sprite? Icon { get; set; }

    /// <summary>A view template that is shown between the message and the buttons.</summary>
    public string? PrefabPath { get; set; }
    public Action<Node>? OnPrefabSpawnCallback { get; set; }
    public bool CloseButtonActive { get; set; }

    /// <summary>Null leaves it as the view has it.</summary>
    public bool? CloseOnClickOutside { get; set; }

    /// <summary>False when there are enough already.</summary>
    public bool AddButton(ButtonConfig button)
    {
        if (buttons.Count >= MaxButtonCount)
        {
            EngineConsole.LogWarning("adding button failed: button count limit reached");
            return false;
        }
        buttons.Add(button);
        return true;
    }
}

public static class DialogFluentExtensions
{
    public static DialogParameters WithTitle(this DialogParameters p, string title)
    {
        p.Title = title;
        return p;
    }
    public static DialogParameters WithTitleKey(this DialogParameters p, string key)
    {
        p.TitleKey = key;
        return p;
    }
    public static DialogParameters WithMessage(this DialogParameters p, string message)
    {
        p.Message = message;
        return p;
    }
    public static DialogParameters WithMessageKey(this DialogParameters p, string key)
    {
        p.MessageKey = key;
        return p;
    }
    public static DialogParameters WithButton(this DialogParameters p, string label)
    {
        p.AddButton(new() { LabelText = label });
        return p;
    }
    public static DialogParameters WithLocalizedButton(this DialogParameters p, string key)
    {
        p.AddButton(new() { LabelKey = key });
        return p;
    }
    public static DialogParameters WithIcon(this DialogParameters p, Sprite icon)
    {
        p.Icon = icon;
        return p;
    }
    public static DialogParameters WithPrefab(this DialogParameters p, string path, Action<Node>? spawned = null)
    {
        (p.PrefabPath, p.OnPrefabSpawnCallback) = (path, spawned);
        return p;
    }
    public static DialogParameters WithCloseButtonActive(this DialogParameters p, bool active)
    {
        p.CloseButtonActive = active;
        return p;
    }
    public static DialogParameters WithCloseOnClickOutside(this DialogParameters p, bool closes)
    {
        p.CloseOnClickOutside = closes;
        return p;
    }
    public static DialogController WithResultCallback(this DialogController dialog, Action<DialogButton>? callback)
    {
        dialog.SetResultCallback(callback);
        return dialog;
    }
}
