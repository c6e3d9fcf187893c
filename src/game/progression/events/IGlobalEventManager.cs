using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.GlobalEvent;

/// <summary>The pictures of the present event.</summary>
public interface IGlobalEventFactory
{
    void GetEventCurrencySprite(Action<Sprite?> loaded);
    void GetEventSprite(Action<Sprite?> loaded, bool inHeader);
}

public interface IGlobalEventManager
{
    bool Enabled { get; }
    IGlobalEventFactory? GlobalEventFactory { get; }

    /// <summary>The server has switched the event on or off.</summary>
    Action? OnChangeEventStatus { get; set; }
}

/// <summary>The event's screen is open. A board makes way for it.</summary>
public class GlobalEventOpenedSignal : Signal;
