using Orb.Framework.Configs.Configs;

namespace Orb.Common.MakeWish
{
    public enum LogType { MakeWish = 0 }

    public interface IMakeWishManagerBase : IDisposable
    {
        /// <summary>Opens the form of the operator's present event, if there is one.</summary>
        void ShowWindow();
    }

    public class MakeWishConfig : Config
    {
        [Config(Name = "MAKE_WISH_OPEN_JS")] public string MakeWishOpenJs { get; set; } = "Orb.User.MakeWish.openDialog();";

        /// <summary>With a place for the player's language.</summary>
        [Config(Name = "ORBALT_POLICY_URL")] public string GamePolicyURL { get; set; } = "https://localhost/<lang>/help?path=7";

        /// <summary>Whoever has made a wish is asked for the rest of his profile.</summary>
        [Config(Name = "MAKE_WISH_ENABLE_COMPLETE_PROFILE")] public bool EnableCompleteProfileOnEnd { get; set; }
    }
}

namespace Orb.Common.MakeWish.Mobile
{
    public interface IMakeWishManagerMobile : IMakeWishManagerBase
    {
        /// <summary>What the player has chosen since the server last told of him; null for nothing.</summary>
        bool? LocalSubscribedForNewsletter { set; }

        /// <summary>The event of a name, or without one the first; null when there is none.</summary>
        GetCommunityEventResponse.CommunityEvent? GetCommunityEventData(string? eventName = null);

        /// <param name="answered">Gets the server's verdict; null when none came.</param>
        void SendWish(string eventName, CommunityEventUserData wish, Action<UserCommonResponse?> answered);
    }
}
