namespace Orb.Framework.Core.Tick;

public interface ITickManager
{
    event Action? TickEvent;
}

/// <summary>Tells of each frame to services that are not ticked themselves.</summary>
public class TickManager : ITickManager, ITickable
{
    public event Action? TickEvent;
    public void Tick() => TickEvent?.Invoke();
}
