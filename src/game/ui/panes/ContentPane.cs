namespace Orb.Common.Client.content.screens
{
    /// <summary>Tells the screens apart; each exists once.</summary>
    public class ScreenType2(string name)
    {
        public static readonly ScreenType2 MAIN = new("MAIN");
        public override string ToString() => name;
    }
}

namespace Orb.Common.Client.content
{
    /// <summary>Holds the lobby, the game and all other whole screens, and shows one of them.</summary>
    public class ContentPane
    {
        /// <summary>It has been set up, after the first load.</summary>
        public virtual bool Initialized { get; protected set; }

        /// <summary>Nothing is being loaded: the player may be led somewhere.</summary>
        public virtual bool IsInitAndReadyForAction { get; set; }
        public virtual bool IsLandingScreenVisible => false;

        /// <summary>The top of all its views.</summary>
        public virtual Node? View => null;

        /// <summary>Only in the presentation for large screens.</summary>
        public virtual Chat.AdminChatManager? AdminChatManager => null;

        public virtual void Init() => Initialized = true;
        public virtual void InitScreenGame() { }
        public virtual void InitTables() { }
        public virtual void DeinitTables() { }
        public virtual void OnLoaded() => IsInitAndReadyForAction = true;
        public virtual void PostReloadingActions() { }
        public virtual void OnDestroy() { }

        public virtual bool ShowScreen(screens.ScreenType2 type) => false;
        public virtual void ShowScreenLobby() { }
        public virtual void ShowScreenGame() { }
        public virtual void ShowGameChat(bool isPlayer) { }
        public virtual void ShowScreenLive() { }
        public virtual void ShowScreenEvent(bool isRankDialog) { }
    }
}
