using Orb.Bingo.Room;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Interstitials;

public class InterstitialsConfig : Config
{
    /// <summary>Buttons tell that an advertisement comes before the room.</summary>
    [Config(Name = "ENABLE_JOIN_BUTTON_VIDEO_AD_ICON")]
    public bool JoinButtonInterstitialIconEnabled { get; set; } = true;
}

/// <summary>Advertisements between two screens.</summary>
public interface IInterstitialsManager
{
    /// <param name="roomJoin">On the way into the room; otherwise out of it.</param>
    bool CanShowInterstitial(IBingoRoom? room, bool roomJoin);
}
