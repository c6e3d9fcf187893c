using Orb.Bingo.Layout;
using Orb.Common.Client;
using Orb.Common.Util.support;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.InGameCom;

/// <summary>Where the game server's longer answers are fetched.</summary>
public class InGameComConfig : Config
{
    const string UrlKey = "URL_INGAMECOM", ReleaseCandidate = "_RC";

    [Config(Name = UrlKey)]
    public string InGameComUrl { get; set; } = "https://localhost/scripts/gameserver/ingamecom.php?";

    [Config(Name = "URL_INGAMECOM_RC")]
    public string InGameComRCUrl { get; set; } = "http://localhost/scripts/gameserver/ingamecom.php?";

    [Config(Name = "INGAMECOM_PARAM")]
    public string InGameComParam { get; set; } = "";

    [Config(Name = "URL_INGAMECOM_PAYMENT")]
    public string InGameComPaymentUrl { get; set; } = "";

    /// <summary>Picks another gateway; told at the start of the program.</summary>
    public string? InGameComUrlPostfix => Configuration.GetParam("URL_INGAMECOM_POSTFIX");

    public string TryGetGameComUrlWithPostfix()
    {
        var postfix = InGameComUrlPostfix;
        var other = postfix == ReleaseCandidate ? InGameComRCUrl : Env.GetString(UrlKey + postfix, null);
        return string.IsNullOrEmpty(other) ? InGameComUrl : other;
    }

    /// <summary>What the gateway learns about the device when the player signs in or registers.</summary>
    public string GetIngamecomParamForLogin() =>
        $"{InGameComParam}&clientTechnology=native&deviceType={(LayoutManager.IsTablet ? "tablet" : "phone")}&device=android&clientSubTech=native"
        + Env.GetString("INGAMECOM_GIFT_PARAM", "") + "&lastLoggedinUserIDs=" + Preferences.GetText("PP_LAST_LOGGED_IN_USER_IDS");
}
