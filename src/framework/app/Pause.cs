namespace Orb.Framework.Core.Pause
{
    public enum PauseStatus { Pause = 0, Unpause = 1 }

    public enum FocusStatus { HasFocus = 0, LostFocus = 1 }

    /// <summary>Tells every service when the application is paused or loses the focus. It outlives the scene.</summary>
    public class PauseManager : Component
    {
        public static bool IsPause { get; private set; }
        public static bool HasFocus { get; private set; }
        public static event Action<PauseStatus>? OnPauseStatusChange;
        public static event Action<FocusStatus>? OnApplicationFocusChange;

        protected override void OnEnable()
        {
            HasFocus = AppState.Focused;
            IsPause = AppState.Paused;
            AppState.FocusChanged += OnApplicationFocus;
            AppState.PauseChanged += OnApplicationPause;
        }

        protected override void OnDisable()
        {
            AppState.FocusChanged -= OnApplicationFocus;
            AppState.PauseChanged -= OnApplicationPause;
        }

        // A reloaded scene may bring a second one of these; each change is told once.
        void OnApplicationPause(bool paused)
        {
            if (IsPause == paused) return;
            IsPause = paused;
            OnPauseStatusChange?.Invoke(paused ? PauseStatus.Pause : PauseStatus.Unpause);
        }

        void OnApplicationFocus(bool focused)
        {
            if (HasFocus == focused) return;
            HasFocus = focused;
            OnApplicationFocusChange?.Invoke(focused ? FocusStatus.HasFocus : FocusStatus.LostFocus);
        }
    }

    public class PauseInstaller : Installer
    {
        public override void InstallBindings() => new Node("PauseManager", World.Current.Root).Add<PauseManager>();
    }
}

namespace Orb.Framework.Core.ContainerExtension
{
    public interface IApplicationPauseHandler
    {
        void OnPauseEnter();
        void OnPauseExit();
    }

    public class ApplicationPauseHandlerManager(IReadOnlyList<IApplicationPauseHandler> handlers)
    {
        readonly HashSet<IApplicationPauseHandler> _handlers = [.. handlers];

        public void Add(IApplicationPauseHandler handler) => _handlers.Add(handler);
        public void Remove(IApplicationPauseHandler handler) => _handlers.Remove(handler);
        public void NotifyPauseEnter() => Notify(static h => h.OnPauseEnter());
        public void NotifyPauseExit() => Notify(static h => h.OnPauseExit());

        void Notify(Action<IApplicationPauseHandler> call)
        {
            foreach (var handler in _handlers.ToArray())
                try { call(handler); }
                catch (Exception e) { OrbLog.LogError(LogType.Core, e); }
        }
    }

    /// <summary>Hands pauses to the services that handle them.</summary>
    public class EngineKernelExt : Component
    {
        [Inject] readonly ApplicationPauseHandlerManager _pauseHandlerManager = null!;

        protected override void OnEnable() => AppState.PauseChanged += OnPause;
        protected override void OnDisable() => AppState.PauseChanged -= OnPause;

        void OnPause(bool paused)
        {
            if (paused) _pauseHandlerManager.NotifyPauseEnter();
            else _pauseHandlerManager.NotifyPauseExit();
        }
    }

    public class ContainerExtensionInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<EngineKernelExt>().OnNewNode();
            Container.Bind<ApplicationPauseHandlerManager>();
        }
    }
}
