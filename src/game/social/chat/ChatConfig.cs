using Orb.Common.Client.gui.scripts;
using Orb.Common.Client;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat
{
    /// <summary>What the operator says about the chat: where it is, what may be written there, and what the staff may do.</summary>
    public class ChatConfig : Config, ISnapScrollConfig
    {
        /// <summary>The share of the game screen that the chat takes.</summary>
        public float ChatWidthPercent = .35f;

        // The server and its channels
        [Config(Name = "CHAT_SERVER")] public string WebSocketChatServerAddress { get; set; } = "";
        [Config(Name = "CHAT_IRC_PORT")] public int WebSocketChatIrcPort { get; set; } = 6667;
        [Config(Name = "CHAT_IRC_PASSWORD")] public string ChatIrcPassword { get; set; } = "";
        [Config(Name = "CHAT_IRC_CHANNEL")] public string ChatIrcChannel { get; set; } = "#orb";
        [Config(Name = "CHAT_IRC_VIP_CHANNEL")] public string ChatIrcVipChannel { get; set; } = "#orb.vip";
        [Config(Name = "CHAT_IRC_ADMIN_CHANNEL")] public string ChatIrcAdminChannel { get; set; } = "#orb.admin";
        [Config(Name = "CHAT_IRC_CLAN_CHANNEL")] public string ChatIrcClanChannel { get; set; } = "#orb.clan";
        [Config(Name = "ENABLE_LANGUAGELOBBY")] public bool EnableLanguageLobby { get; set; }
        [Config(Name = "ENABLE_GAME_CHAT_HISTORY")] public bool EnableGameChatHistory { get; set; }

        // What players may write
        [Config(Name = "CHAT_MAX_LINE_LENGTH")] public int ChatMaxLineLength { get; set; } = 100;
        [Config(Name = "CHAT_MAX_LINES_COUNT")] public int ChatMaxLinesCount { get; set; } = 200;
        /// <summary>Of equal characters in a row; 0 for any number.</summary>
        [Config(Name = "MAX_CHARACTER_RETRY")] public int MaxSameCharactersAllowed { get; set; } = 3;
        [Config(Name = "CHAT_MAX_ICONS_COUNT_VIP")] public int MaxIconsAllowedForVipSVip { get; set; } = 5;
        [Config(Name = "CHAT_MAX_ICONS_COUNT")] public int MaxIconsAllowedForNormalUser { get; set; } = 2;
        [Config(Name = "CHAT_MAX_ICONS_COUNT_GUEST")] public int MaxIconsAllowedForGuest { get; set; } = 1;
        [Config(Name = "ENABLE_EMOJI")] public bool EnableEmoji { get; set; }
        /// <summary>Below 2 everybody may chat.</summary>
        [Config(Name = "CHAT_UNLOCK_LEVEL")] public int ChatUnlockLevel { get; set; } = 1;

        // What they see
        [Config(Name = "ENABLE_COPY_TEXT")] public bool EnableTextCopied { get; set; } = true;
        [Config(Name = "ENABLE_SCROLL_DOWN_BUTTON")] public bool EnableScrollDownButton { get; set; }
        [Config(Name = "ENABLE_BOLD_CHAT_NAMES")] public bool EnableBoldChatNames { get; set; }
        [Config(Name = "ENABLE_CHAT_BOLD_NAMES")] public bool EnableChatBoldNames { get; set; }
        [Config(Name = "ENABLE_OWN_NAME_AND_TEXT_IN_BOLD")] public bool EnableOwnNameAndTextInBold { get; set; }
        [Config(Name = "ENABLE_PRIVACY_CHAT_SETTINGS")] public bool EnablePrivacyChatSettings { get; set; } = true;
        [Config(Name = "CHAT_PREVIOUS_CHATLINE_ON")] public bool ChatPreviousChatLineOn { get; set; }
        [Config(Name = "CHAT_LINKS_ON")] public bool ChatLinksOn { get; set; } = true;
        [Config(Name = "CHAT_PERCENT_HEIGHT_DURING_HOST_STREAM")] public float ChatPercentHeightDuringHostStream { get; set; } = 1;

        // What the staff may do
        [Config(Name = "PERMISSION_BAN")] public bool PermissionBan { get; set; }
        [Config(Name = "PERMISSION_BAN_REMOTE")] public bool PermissionBanRemote { get; set; }
        [Config(Name = "GRANT_PERMISSION_SILENCE")] public bool PermissionSilence { get; set; }
        [Config(Name = "BAN_DURATION")] public string BanDuration { get; set; } = "1 Minute,Two 2 minutes,60 Hour";
        [Config(Name = "GRANT_PERMISSION_BAN_MAXDURATION")] public int PermissionBanMaxDuration { get; set; }
        [Config(Name = "GRANT_PERMISSION_BAN_ROOMS_BY_PORT")] public string? PermissionBanRoomsByPort { get; set; }
        [Config(Name = "GRANT_PERMISSION_BAN_ROOMS_BY_NAME")] public string? PermissionBanRoomsByName { get; set; }
        [Config(Name = "GRANT_PERMISSION_BAN_IN_GAMES")] public string? PermissionBanInGames { get; set; }
        [Config(Name = "GRANT_PERMISSION_BAN_IP")] public bool PermissionBanIp { get; set; }
        [Config(Name = "PERMISSION_BAN_STEALTH_MODE")] public bool PermissionBanStealthMode { get; set; }
        [Config(Name = "GRANT_PERMISSION_BAN_REASON_MINLENGTH")] public int PermissionBanReasonMinLength { get; set; } = 10;

        /// <summary>Which administrators may add coins to the pots; all of them, if nobody is named.</summary>
        public List<int> ChatAddMoneyUserIds { get; } = [];

        [Config(Name = "SNAP_SCROLL_TIME_FACTOR")] public double SnapScrollTimeFactor { get; set; } = 1;
    }

    /// <summary>How the player wants his chat.</summary>
    [method: Inject]
    public class ChatUserConfig(ChatConfig? chatConfig) : PropertyUserConfig
    {
        const string MessageStatus = "USER_CFG_MSG_STATUS";

        /// <summary>Only to read the defaults from.</summary>
        public ChatUserConfig() : this(null) { }

        [UserConfigProperty("USER_CFG_CHAT_LANGUAGE", false, false)] public ReactiveProperty<string> ChatLanguage { get; } = new("");
        [UserConfigProperty("USER_CFG_CHAT_FONT_SIZE", false, false)] public ReactiveProperty<int> ChatFontSize { get; } = new(0);

        /// <summary>2: nobody may write to the player.</summary>
        [UserConfigProperty("USER_CFG_GLOBAL_MSG_STATUS", false, false)] public ReactiveProperty<int> MessagesStatus { get; } = new(0);
        [UserConfigProperty("USER_CFG_CHAT_PREVIOUS_CHATLINE_ON", false, false)]
        public ReactiveProperty<bool> PreviousChatLineOn { get; } =
            new(false);
        [UserConfigProperty("USER_CFG_CHAT_LINKS_ON", false, false)] public ReactiveProperty<bool> ChatLinksOn { get; } = new(true);

        public bool CanDisplayChatPreviousLinks => PreviousChatLineOn.Value && chatConfig?.ChatPreviousChatLineOn == true;
        public bool CanDisplayChatLinks => ChatLinksOn.Value && chatConfig?.ChatLinksOn == true;

        /// <summary>Who may write to the player in private: 0 everybody, 1 his friends.</summary>
        public int PrivateMessagesSettings
        {
            get
            {
                if (!int.TryParse(Env.GetString(MessageStatus, "0"), out var status) || status < Protocol.CHAT_STATUS_NOBODY) return status;
                Env.SetUserValue(MessageStatus, Protocol.CHAT_STATUS_ALL, common: true);
                return Protocol.CHAT_STATUS_ALL;
            }
            set
            {
                Env.SetUserValue(MessageStatus, value, common: true);
                var key = value switch
                {
                    Protocol.CHAT_STATUS_ONLY_BUDDYLIST => "LB_TRAY_MSG_STATUS_FROM_BUDDYLIST_ONLY_CHAT_TEXT",
                    Protocol.CHAT_STATUS_ALL => "LB_TRAY_MSG_STATUS_FROM_ALL_CHAT_TEXT",
                    _ => null,
                };
                if (key != null) ChatHistory.AddInfoMessage(Text(key));
            }
        }
    }
}

namespace Orb.Common.Chat.LanguageOverlay
{
    public class ChatWebConfig : Config
    {
        /// <summary>Seconds for which the note about the room's languages stays.</summary>
        [Config(Name = "CHAT_ALLOWED_LANGUAGES_OVERLAY_DISAPPEAR_SEC")] public int DisableChatLanguageOverlayAfterTime { get; set; } = 5;
    }
}
