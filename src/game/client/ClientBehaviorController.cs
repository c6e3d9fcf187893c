using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.Core.Pause;

namespace Orb.Common.Client;

public interface IClientBehaviorController
{
    event Action<PauseStatus>? OnPauseApplication;
}

/// <summary>Carries the application's pauses to the scene.</summary>
public class ClientBehaviorController : IClientBehaviorController, IApplicationPauseHandler, IDisposable
{
    public event Action<PauseStatus>? OnPauseApplication;

    public void OnPauseEnter() => OnPauseApplication?.Invoke(PauseStatus.Pause);
    public void OnPauseExit() => OnPauseApplication?.Invoke(PauseStatus.Unpause);
    public void Dispose() => OnPauseApplication = null;
}
