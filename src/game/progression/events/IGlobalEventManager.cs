namespace Orb.Common.GlobalEvent;

public interface IGlobalEventManager
{
    /// <summary>The server has switched the event on or off.</summary>
    Action? OnChangeEventStatus { get; set; }
}
