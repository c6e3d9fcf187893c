/*
 * Holds the switches, prices, limits and texts that steer the clan features, each bound to a
 * config key by its attribute and starting with the value given here. Some strings pack small
 * tables: ClanRegions.Read takes the region text apart, falling back to the default kept here.
 * ClansManager reads the disband limit as a fallback for an environment value and passes the
 * description severity on with its validation requests.
 */
using Orb.Framework.Configs.Configs;

namespace Orb.Common.Clan;

public class ClansConfig : Config
{
    /// <summary>
    /// In "1:EN:USA/Britain" the id is 1, the only code EN and the name USA/Britain; without a
    /// fourth field the first code, EN, is also the short name. The order counts, because
    /// ClanRegions.Of falls back to the first entry. At least one entry must stay readable: Read
    /// has nothing further to fall back to, and Of would fail on an empty list.
    /// </summary>
    internal const string DEFAULT_REGIONS = "0:INTERNATIONAL:World;1:EN:USA/Britain;2:ES:España;3:FR:France;4:DE:Deutschland;5:IT:Italia;6:NL:Nederland;"
        + "7:PT:Portugal";

    /// <summary>With <see cref="EnableClansClient"/>: for everybody, else perhaps for administrators.</summary>
    [Config(Name = "ENABLE_CLANS")] public bool EnableClans { get; set; }
    [Config(Name = "ENABLE_CLAN_SETTINGS")] public bool EnableClanSettings { get; set; } = true;
    /// <summary>
    /// Starts as false, just like EnableClans, so both have to be set before clans are there for
    /// everybody.
    /// </summary>
    [Config(Name = "ENABLE_CLANS_CLIENT")] public bool EnableClansClient { get; set; }
    [Config(Name = "ENABLE_CLANS_ADMIN_ONLY")] public bool EnableClansAdminOnly { get; set; } = true;
    [Config(Name = "ENABLE_CLANS_REGION")] public bool EnableClansRegion { get; set; }
    [Config(Name = "ENABLE_CLAN_MISSIONS")] public bool EnableClanMissions { get; set; } = true;
    [Config(Name = "ENABLE_CLAN_RANKING")] public bool EnableClanRanking { get; set; } = true;
    [Config(Name = "ENABLE_CLANS_MISSION_CONTRIBUTION_MULTIPLIERS")]
    public bool EnableClanMissionContributionMultipliers { get; set; } = true;

    /// <summary>"id:codes:name:short name;…", the codes divided by commas.</summary>
    [Config(Name = "CLANS_REGIONS")] public string ClansRegion { get; set; } = DEFAULT_REGIONS;
    /// <summary>
    /// CreateClan and RenameClan send their requests without comparing the prices with the player's
    /// money. It is the server's answer NotEnoughMoney that opens the shop.
    /// </summary>
    [Config(Name = "CLAN_CREATE_PRICE")] public int ClanCreatePrice { get; set; } = 100;
    [Config(Name = "CLAN_RENAME_PRICE")] public int ClanRenamePrice { get; set; } = 300;

    /// <summary>With more members a clan can only be handed over.</summary>
    [Config(Name = "CLAN_DISBAND_MAX_MEMBERS")] public int ClanDisbandMaxMembers { get; set; } = 5;
    [Config(Name = "CLAN_DESCRIPTION_MAX_LENGTH")] public int ClanDescriptionMaxLength { get; set; } = 120;

    /// <summary>How much more a win counts by the price of the room's cards: "stake:multiplier;…".</summary>
    [Config(Name = "MISSION_CONTRIBUTION_MULTIPLIERS")]
    public string MissionContributionMultipliers { get; set; } = "40000:1;50000:2;250000:3;1000000:4;10000000:5";
    [Config(Name = "ENABLE_CLANS_BETA_FLAG")] public bool EnableClansBetaFlag { get; set; }
    [Config(Name = "ENABLE_CLAN_PRIVACY_SETTING")] public bool EnableClanPrivacySetting { get; set; }
    [Config(Name = "ENABLE_PRIVATE_CLAN_BY_DEFAULT")] public bool EnablePrivateClanByDefault { get; set; }
    [Config(Name = "CLAN_SWITCH_TO_OPEN_APPROVE_ALL_APPLICATIONS")]
    public bool ClansSwitchToOpenApproveAllApplications { get; set; } = true;

    /// <summary>How strictly descriptions are read.</summary>
    [Config(Name = "CLANS_DESCRIPTION_SEVERITY")] public string? ClansDescriptionSeverity { get; set; }
    /// <summary>
    /// Virtual, like the level for founding and the search delays, so a derived config can bring
    /// its own value.
    /// </summary>
    [Config(Name = "CLAN_JOIN_MIN_LEVEL")] public virtual int ClanJoinMinLevel { get; set; } = 1;
    [Config(Name = "CLAN_CREATE_MIN_LEVEL")] public virtual int ClanCreateMinLevel { get; set; } = 1;

    /// <summary>What the list of clans begins with.</summary>
    [Config(Name = "CLAN_GET_TOP_CLUBS_MINMEMBERS")] public int TopClubsMinMembers { get; set; } = 1;
    [Config(Name = "CLAN_GET_TOP_CLUBS_LIMIT")] public int TopClubsLimit { get; set; } = 10;

    /// <summary>The clan's channel tells who comes and goes, and what is new about the clan.</summary>
    [Config(Name = "CLAN_CHAT_ANNOUNCEMENTS_CLAN_ENABLED")] public bool IsChatAnnouncementsEnabled { get; set; }
    [Config(Name = "CLAN_CHAT_ANNOUNCEMENTS_MISSION_ENABLED")] public bool IsMissionChatAnnouncementsEnabled { get; set; }
    [Config(Name = "CLAN_CHAT_ANNOUNCEMENTS_GIFT_ENABLED")] public bool EnableGiftChatAnnouncements { get; set; }
    /// <summary>
    /// The initialiser runs for each instance, so a change to one config's list doesn't reach
    /// another's.
    /// </summary>
    [Config(Name = "CLANS_CREATE_SETTING_BADGE_IDS")] public List<int> BadgeSelectorIdsList { get; set; } = [0, 1];
    [Config(Name = "CLAN_MAX_MEMBERS")] public int ClanMaxMembers { get; set; } = 99;
    [Config(Name = "CLAN_NAME_MAX_LENGTH")] public int ClanMaxCharacterName { get; set; } = 13;
    [Config(Name = "ENABLE_OTHER_PLAYERS_CLAN_ICON")] public bool EnableOtherPlayerClanIcon { get; set; }
    [Config(Name = "URL_CLAN_REGION_FLAG_IMG")]
    public string UrlClanRegionFlag { get; set; } = "https://example.com/orbalt/region_flags/<region_id>.png";

    /// <summary>How long a search waits for the next letter, after one, two and more of them.</summary>
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_ONE")] public virtual int SearchDelayMillisecondsOne { get; set; } = 1000;
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_TWO")] public virtual int SearchDelayMillisecondsTwo { get; set; } = 1000;
    [Config(Name = "SEARCH_DELAY_MILLISECONDS_THREE")] public virtual int SearchDelayMillisecondsThree { get; set; } = 1000;
}
