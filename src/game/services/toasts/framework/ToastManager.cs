using Orb.Framework.Clearable;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Framework.ToastNotifications.Toast;

namespace Orb.Framework.ToastNotifications
{
    public enum LogType { ToastNotification = 0 }
}

namespace Orb.Framework.ToastNotifications.Managers
{
    /// <summary>Knows the kinds of notices, and shows those that are wanted one after the other.</summary>
    public interface IToastManager
    {
        /// <summary>How many are on the screen at most.</summary>
        int MaxToastCount { get; set; }

        /// <param name="createMethod">Makes the view below a node and hands it over.</param>
        void RegisterToast<TController, TOpenData>(Action<Node, Action<IToastView?>> createMethod)
            where TController : class, IToastController, new() where TOpenData : IToastOpenData;

        /// <summary>Nothing comes of a notice that repeats one which waits or is on the screen.</summary>
        void OpenToast<TOpenData>(TOpenData inputData) where TOpenData : IToastOpenData;
        void CloseToasts();

        /// <summary>Drops those that wait.</summary>
        void ClearToastQueue();
        void SetToastParent(Node parent);
    }

    public class ToastManager(IToastViewManager _viewManager, IToastControllerManager _controllerManager) : IToastManager, IClearable
    {
        readonly List<(IToastOpenData Data, Action Create)> scheduled = [];

        /// <summary>The newest first.</summary>
        readonly List<IToastController> shown = [];
        bool creating;

        public int MaxToastCount { get; set; } = 1;

        public void RegisterToast<TController, TOpenData>(Action<Node, Action<IToastView?>> createMethod)
            where TController : class, IToastController, new() where TOpenData : IToastOpenData
        {
            _viewManager.RegisterView<TOpenData>(createMethod);
            _controllerManager.RegisterController<TController, TOpenData>();
        }

        public void OpenToast<TOpenData>(TOpenData inputData) where TOpenData : IToastOpenData
        {
            var present = shown.Where(t => t.GetState() is not (ToastState.Closing or ToastState.Closed)).Select(t => t.OpenData);
            if (scheduled.Select(s => s.Data).Concat(present).Any(inputData.Repeats)) return;
            var place = scheduled.FindIndex(s => s.Data.Priority.Value > inputData.Priority.Value);
            scheduled.Insert(place < 0 ? scheduled.Count : place, (inputData, () => Create(inputData)));
            CheckQueue();
        }

        public void CloseToasts()
        {
            for (var i = shown.Count - 1; i >= 0; i--) shown[i].Close();
        }

        public void ClearToastQueue() => scheduled.Clear();
        public void SetToastParent(Node parent) => _viewManager.Parent = parent;

        public void Clear()
        {
            ClearToastQueue();
            CloseToasts();
        }

        void CheckQueue()
        {
            shown.RemoveAll(t => t.GetState() == ToastState.Closed);
            scheduled.RemoveAll(s => s.Data.IsOver);
            while (!creating && scheduled.Count > 0 && shown.Count < MaxToastCount && !shown.Exists(t => t.IsAnimating()))
            {
                var next = scheduled[0];
                scheduled.RemoveAt(0);
                creating = true;
                try { next.Create(); }
                catch (Exception e)
                {
                    // The others are shown all the same.
                    creating = false;
                    World.Report(e, this);
                }
            }
        }

        void Create<TOpenData>(TOpenData inputData) where TOpenData : IToastOpenData
        {
            if (_controllerManager.CreateController<TOpenData>() is { } controller)
                _viewManager.CreateView(controller, inputData, OnOpened);
            else creating = false;
        }

        void OnOpened(IToastController toast)
        {
            shown.Insert(0, toast);
            toast.InitializedEvent += OnInitialized;
            toast.OnCloseEvent += OnClose;
            toast.OnAnimEndEvent += CheckQueue;
            creating = false;
        }

        void OnInitialized(IToastController toast)
        {
            toast.InitializedEvent -= OnInitialized;
            LayOut();
        }

        void OnClose(IToastController toast)
        {
            toast.OnCloseEvent -= OnClose;
            LayOut();
            CheckQueue();
        }

        void LayOut()
        {
            var (order, offset) = (0, 0f);
            foreach (var toast in shown)
            {
                if (toast.GetState() is not (ToastState.Opening or ToastState.Opened or ToastState.ChangingOrder)) continue;
                toast.SetOrder(order++, offset);
                offset += toast.ViewHeight;
            }
        }
    }
}
