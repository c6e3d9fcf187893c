using Orb.Bingo.Room;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Interstitials;

/// <summary>Rooms are named by their ports.</summary>
public class InterstitialsConfig : Config
{
    /// <summary>Buttons tell that an advertisement comes before the room.</summary>
    [Config(Name = "ENABLE_JOIN_BUTTON_VIDEO_AD_ICON")] public bool JoinButtonInterstitialIconEnabled { get; set; } = true;

    /// <summary>After a round the advert is announced, this many seconds before.</summary>
    [Config(Name = "AD_INTRO_SCREEN_ENABLED")] public bool IntroWindowEnabled { get; set; } = true;
    [Config(Name = "AD_INTRO_SCREEN_TIMER_SEC")] public int IntroWindowTimer { get; set; } = 4;

    /// <summary>Seconds from one advert to the next.</summary>
    [Config(Name = "INTERSTITIAL_COOLDOWN_SEC")] public int InterstitialCooldown { get; set; }
    [Config(Name = "ENABLE_INTERSTITIAL_AD_PORTS_ON_JOIN")] public List<int> InterstitialsEnabledPortsOnJoin { get; set; } = [];
    [Config(Name = "ENABLE_INTERSTITIAL_AD_PORTS_ON_ROUND_END")] public List<int> InterstitialsEnabledPortsOnRoundEnd { get; set; } = [];
    [Config(Name = "DISABLE_INTERSTITIAL_AD_PORTS")] public List<int> InterstitialsDisabledPorts { get; set; } = [];

    /// <summary>Who sees adverts: "svip", "vip", "guest", "employee", "admin", "normal".</summary>
    [Config(Name = "INTERSTITIAL_USER_TYPES")] public List<string> InterstitialsEnabledUserTypes { get; set; } = [];
}

public class InterstitialsUserConfig : PropertyUserConfig
{
    /// <summary>In Unix milliseconds; 0 for never.</summary>
    [UserConfigProperty("USER_CFG_INTERSTITIAL_LAST_SHOW_TIME", false, false)]
    public ReactiveProperty<long> LastInterstitialShowTime { get; } = new(0);
}

/// <summary>Advertisements between two screens.</summary>
public interface IInterstitialsManager
{
    /// <param name="room">The current one if none is given.</param>
    /// <param name="roomJoin">On the way into the room; otherwise after a round in it.</param>
    bool CanShowInterstitial(IBingoRoom? room, bool roomJoin);

    /// <summary>On the way into a room; true when an advert comes first.</summary>
    bool TryToShowInterstitial(IBingoRoom room);
}
