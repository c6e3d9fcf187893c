using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Bingo.RoomList;
using Orb.Common.Banners;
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
        const int None = -1;

        readonly List<BannerController> _bannerControllers = [];
        int _currentBackgroundId = None;

        [Inject] readonly ICurrentUserExperienceWindowManager _experienceWindowManager = null!;
        [Inject] protected ContentPane ContentPane { get; private set; } = null!;
        [Inject] protected readonly ICurrentUserExperienceManager _currentUserExperienceManager = null!;
        [Inject(Optional = true)] readonly IBannersManager? _bannersManager = null;

        /// <summary>Makes the view, once.</summary>
        public virtual void Init()
        {
            if (view != null) return;
            view = CreateView(ContentPane);
            _currentUserExperienceManager.LevelUp += _ => OnLevelUp();
            if (_bannersManager != null)
            {
                _bannersManager.OnBannersUpdated += UpdateBanners;
                // They may have come before the lobby.
                UpdateBanners();
            }
            view.BackgroundUpdated += id => _currentBackgroundId = id;
            _currentBackgroundId = view.BackgroundId ?? None;
        }

        protected abstract ScreenLobbyBaseView CreateView(ContentPane contentPane);

        public virtual bool IsVisible => view is { Destroyed: false, Node.ActiveInTree: true, Node.InWorld: true };
        public virtual void Show() => ContentPane.ShowScreen(MainScreenType.LOBBY);

        public virtual void OnShow() => _experienceWindowManager.TryShowLpsLevelUpDialog();
        public virtual void Hide() { }

        /// <summary>Ends when the lobby can be shown, or after this many seconds.</summary>
        public virtual Task WaitUntilBackgroundSet(int timeout)
        {
            if (_currentBackgroundId != None) return Task.CompletedTask;
            var done = new TaskCompletionSource();
            Env.StartCoroutine(Wait(Clock.RealNow + timeout));
            return done.Task;

            IEnumerator Wait(double end)
            {
                while (_currentBackgroundId == None && Clock.RealNow < end) yield return null;
                done.SetResult();
            }
        }

        // ---- banners

        void UpdateBanners()
        {
            _bannersManager!.Create(_bannersManager.AllowedBannerModels, made => World.Current.Input.WhenLetGo(() =>
            {
                foreach (var old in _bannerControllers) old.Dispose();
                _bannerControllers.Clear();
                _bannerControllers.AddRange(made);
                view!.SetBanners(_bannerControllers);
            }));
        }

        public virtual void UpdatePanelRoomList() { }
        public virtual void ShowRoomList() { }
        public virtual void UpdateRoomList() { }
        public virtual void EnableFbGifts(bool enabled) { }
        public virtual void SetTab(RoomListTab tab) { }
        protected virtual void OnLevelUp() { }
    }
}
