using Orb.Framework.Clearable;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.CurrentUser.Status
{
    /// <summary>How the player wants to be seen: one of the protocol's STATUS_ values FREE, AWAY, BUSY and INVISIBLE.</summary>
    public interface ICurrentUserStatusManager
    {
        event Action<int>? CurrentUserPersonalStatusChanged;
        int GetCurrentUserPersonalStatus();

        /// <summary>Asks the server for it. It holds once the server has told everybody.</summary>
        void SetCurrentUserPersonalStatus(int status);
    }

    public class CurrentUserStatusManager : ICurrentUserStatusManager, IClearable, IDisposable
    {
        readonly ICurrentUserManager _currentUserManager;
        readonly IMessageSubscriber _messageSubscriber;
        readonly IMessageNotifySender _messageNotifySender;
        int _currentUserPersonalStatus = Protocol.STATUS_FREE;

        public CurrentUserStatusManager(ICurrentUserManager currentUserManager, IMessageSubscriber messageSubscriber,
            IMessageNotifySender messageNotifySender)
        {
            (_currentUserManager, _messageSubscriber, _messageNotifySender) = (currentUserManager, messageSubscriber, messageNotifySender);
            _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
            _messageSubscriber.Subscribe<SUpdatePlayerStatusSync>(OnStatus);
        }

        public event Action<int>? CurrentUserPersonalStatusChanged;
        public int GetCurrentUserPersonalStatus() => _currentUserPersonalStatus;

        public void SetCurrentUserPersonalStatus(int status)
        {
            if (status == _currentUserPersonalStatus) return;
            var request = _messageNotifySender.GetMessage<CPersonalStatusNotify>();
            request.PersonalStatus = status;
            _messageNotifySender.Send(request);
        }

        public void Clear() => _currentUserPersonalStatus = Protocol.STATUS_FREE;

        public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

        /// <summary>A new connection knows nothing of it.</summary>
        void OnLoaded(SLoadedSync m)
        {
            if (!m.Reconnection) return;
            var status = _currentUserPersonalStatus;
            _currentUserPersonalStatus = -1;
            SetCurrentUserPersonalStatus(status);
        }

        void OnStatus(SUpdatePlayerStatusSync m)
        {
            if (m.UserId != _currentUserManager.Id || m.PersonalStatus == _currentUserPersonalStatus) return;
            _currentUserPersonalStatus = m.PersonalStatus;
            CurrentUserPersonalStatusChanged?.Invoke(m.PersonalStatus);
        }
    }
}

namespace Orb.Bingo.CurrentUser.Status.Mobile
{
    public interface ICurrentUserStatusManagerMobile : ICurrentUserStatusManager
    {
        void OpenChangeStatusWindow();
    }

    public class CurrentUserStatusManagerMobile(
        ICurrentUserManager currentUserManager,
        IMessageSubscriber messageSubscriber,
        IMessageNotifySender messageNotifySender,
        IWindowManager _windowManager)
        : CurrentUserStatusManager(currentUserManager, messageSubscriber, messageNotifySender), ICurrentUserStatusManagerMobile
    {
        public void OpenChangeStatusWindow() => _windowManager.Open<WindowUserStatusController>();
    }
}
