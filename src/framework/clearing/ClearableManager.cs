using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Clearable
{
    /// <summary>Holds what belongs to the signed-in player.</summary>
    public interface IClearable
    {
        /// <summary>Forgets the player.</summary>
        void Clear();
    }

    public enum LogType { ClearableSystem = 0 }

    public interface IClearableManager
    {
        void ClearAll(ClearSignal signal);
    }

    /// <summary>Makes every service forget the player who signed out.</summary>
    public class ClearableManager : IClearableManager, IDisposable
    {
        readonly ISignalSubscriber subscriber;
        readonly Container container;

        public ClearableManager(ISignalSubscriber subscriber, Container container)
        {
            (this.subscriber, this.container) = (subscriber, container);
            subscriber.Subscribe<ClearSignal>(ClearAll);
        }

        public void ClearAll(ClearSignal signal)
        {
            foreach (var service in container.All<IClearable>())
                try { service.Clear(); }
                catch (Exception e) { OrbLog.Log(LogType.ClearableSystem, e.Message); }
        }

        public void Dispose() => subscriber.UnsubscribeAll(this);
    }
}

namespace Orb.Framework.Clearable.Signals
{
    public class ClearSignal : Signal;
}
