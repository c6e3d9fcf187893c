using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Framework.ToastNotifications
{
    public enum ToastState { None = 0, PreparationForOpening = 1, Opening = 2, Opened = 3, ChangingOrder = 4, Closing = 5, Closed = 6 }
}

namespace Orb.Framework.ToastNotifications.Toast
{
    /// <summary>One notice on the screen.</summary>
    public interface IToastController
    {
        /// <summary>It comes in now: the others have to make room.</summary>
        event Action<IToastController>? InitializedEvent;
        event Action<IToastController>? OnCloseEvent;

        /// <summary>It has come to rest, or has gone.</summary>
        event Action? OnAnimEndEvent;

        IToastOpenData OpenData { get; }
        float ViewHeight { get; }
        void Close();

        /// <param name="totalOffset">The height of all newer notices together.</param>
        void SetOrder(int newOrder, float totalOffset);
        bool IsAnimating();
        ToastState GetState();
    }
}
