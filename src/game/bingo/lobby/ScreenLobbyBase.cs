using System.Collections;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Bingo.RoomList;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Client.content.screens.main;
using Orb.Common.Util;

namespace Orb.Common.Client
{
    public interface IScreenLobby
    {
        void Init();
        void UpdateRoomList();
        void EnableFbGifts(bool enabled);
    }
}

namespace Orb.Bingo.Lobby
{
    /// <summary>The lobby, where rooms are chosen.</summary>
    public abstract class ScreenLobbyBase : Presenter<ScreenLobbyBaseView>, IScreenLobby, IScreenBase
    {
        int _currentBackgroundId;

        [Inject] readonly ICurrentUserExperienceWindowManager _experienceWindowManager = null!;
        [Inject] protected ContentPane ContentPane { get; private set; } = null!;

        /// <summary>Makes the view, once.</summary>
        public virtual void Init()
        {
            if (view != null) return;
            view = CreateView(ContentPane);
            view.BackgroundUpdated += id => _currentBackgroundId = id;
        }

        protected abstract ScreenLobbyBaseView CreateView(ContentPane contentPane);

        public virtual bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true, Node.InWorld: true };
        public virtual void Show() => ContentPane.ShowScreen(MainScreenType.LOBBY);
        public virtual void OnShow() => _experienceWindowManager.TryShowLpsLevelUpDialog();
        public virtual void Hide() { }

        /// <summary>Ends when the lobby can be shown, or after this many seconds.</summary>
        public virtual Task WaitUntilBackgroundSet(int timeout)
        {
            var done = new TaskCompletionSource();
            Env.StartCoroutine(Wait(Clock.RealNow + timeout));
            return done.Task;

            IEnumerator Wait(double end)
            {
                while (_currentBackgroundId <= 0 && Clock.RealNow < end) yield return null;
                done.SetResult();
            }
        }

        public virtual void UpdatePanelRoomList() { }
        public virtual void ShowRoomList() { }
        public virtual void UpdateRoomList() { }
        public virtual void EnableFbGifts(bool enabled) { }
        public virtual void SetTab(RoomListTab tab) { }
    }
}
