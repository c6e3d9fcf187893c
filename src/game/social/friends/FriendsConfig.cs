using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Friends;

public enum LogType { Friends = 0 }

public class FriendsConfig : Config
{
    [Config(Name = "ENABLE_FRIENDS_DIALOG_FB_CONNECT_BUTTON")] public bool EnableFriendsDialogFBConnectButton { get; set; }
    [Config(Name = "ENABLE_FRIENDS_DIALOG_INVITE_BUTTON")] public bool EnableFriendsDialogInviteButton { get; set; }
    [Config(Name = "FRIENDS_MAX_SEARCH_PLAYERS")] public int FriendsMaxSearchPlayers { get; set; } = 200;

    // How many friends somebody may have: the server sees to it.
    [Config(Name = "BUDDIES_LIMIT_GUESTS")] public int LimitGuests { get; set; } = 5;
    [Config(Name = "BUDDIES_LIMIT_NONVIP")] public int LimitNonVip { get; set; } = 50;
    [Config(Name = "BUDDIES_LIMIT_ASPIRANT")] public int LimitAspirant { get; set; } = 100;
    [Config(Name = "BUDDIES_LIMIT_VIP")] public int LimitVip { get; set; } = 250;
    [Config(Name = "BUDDIES_LIMIT_SUPERVIP")] public int LimitSVip { get; set; } = 500;
    [Config(Name = "BUDDIES_LIMIT_ADMIN")] public int LimitAdmin { get; set; } = 500;

    /// <summary>How long a search waits for the next letter, after one, two and more of them.</summary>
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_ONE")] public int SearchDelayMillisecondsOne { get; set; } = 1000;
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_TWO")] public int SearchDelayMillisecondsTwo { get; set; } = 1000;
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_THREE")] public int SearchDelayMillisecondsThree { get; set; } = 1000;
}
