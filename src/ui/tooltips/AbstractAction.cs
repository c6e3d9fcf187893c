namespace Orb.Common.Client.gui;

/// <summary>Something that can be done, with its name, its icon and other properties.</summary>
public abstract class AbstractAction
{
    public const string NAME = "Name", SMALL_ICON = "SmallIcon";
    const string Enabled = "enabled";

    readonly Dictionary<string, object> arrayTable = [];
    bool enabled = true;

    protected AbstractAction(string? name = null, Sprite? icon = null)
    {
        putValue(NAME, name);
        putValue(SMALL_ICON, icon);
    }

    public virtual void init() { }

    /// <summary>Null removes a property.</summary>
    public void putValue(string key, object? value)
    {
        if (key == Enabled) enabled = value is true;
        else if (value == null) arrayTable.Remove(key);
        else arrayTable[key] = value;
    }

    public object? getValue(string key) => key == Enabled ? enabled : arrayTable.GetValueOrDefault(key);
    public bool isEnabled() => enabled;
    public void setEnabled(bool value) => enabled = value;
    public abstract void actionPerformed();
}
