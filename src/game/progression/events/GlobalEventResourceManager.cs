using Orb.Common.Client;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// Pictures and views of the current event: its own, else those that the program has for every event.
/// </summary>
public class GlobalEventResourceManager(GlobalEventAssetBundle _bundle)
{
    const string EventSpriteName = "btn_event_lobby", EventSpriteNameHeader = "btn_event_Header",
        EventCurrencySpriteName = "icon_currency",
        EventItemPath = "globalEvent/", EventDialogPath = "globalEvent/dialogs/";

    public void GetEventSprite(Action<Sprite?> loaded, bool inHeader)
        => LoadAsset(inHeader ? EventSpriteNameHeader : EventSpriteName, loaded);

    /// <summary>What the event's points look like.</summary>
    public void GetEventCurrencySprite(Action<Sprite?> loaded) => LoadAsset(EventCurrencySpriteName, loaded);

    public void LoadAsset<T>(string name, Action<T?> loaded) where T : class => _bundle.LoadAsset(name, loaded);

    public void LoadEventItem<T>(string name, Action<T?> loaded) where T : Component
        => LoadPrefab<T>(name, found => loaded(found ?? Env.GetPrefab<T>(EventItemPath + name, onlyLoad: true)), null);

    public void LoadDialog<T>(string name, Action<T?> loaded, Node parent) where T : Component
        => LoadPrefab<T>(name, found => loaded(found ?? Env.GetPrefab<T>(EventDialogPath + name, parent)), parent);

    /// <summary>Only what the event brings itself, as a copy of its own.</summary>
    public void LoadPrefab<T>(string name, Action<T?> loaded, Node? parent) where T : Component => LoadAsset<T>(name,
        found =>
        {
            var copy = found?.Node.Clone();
            if (parent != null) copy?.SetParent(parent);
            loaded(copy?.Get<T>());
        });
}
