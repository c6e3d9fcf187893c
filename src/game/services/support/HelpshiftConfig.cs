using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Helpshift
{
    public class HelpshiftConfig : Config
    {
        [Config(Name = "ENABLE_HELPSHIFT_CONTACT_US")]
        public bool EnableHelpshiftContactUs { get; set; } = true;

        [Config(Name = "ENABLE_BUG_REPORT")]
        public bool EnableBugReport { get; set; } = true;
    }
}

namespace Orb.Framework.Helpshift.Configs
{
    public class HelpshiftMainConfig : Config
    {
        [Config(Name = "ENABLE_HELPSHIFT")]
        public bool EnableHelpshift { get; set; }

        [Config(Name = "ENABLE_HELPSHIFT_FAQ")]
        public bool EnableHelpshiftFaq { get; set; } = true;
    }

    // The desk's own options are on when they say "yes".
    public class HelpshiftSdkConfig : Config
    {
        [Config(Name = "HELPSHIFT_CFG_ENABLE_IN_APP_NOTIFICATIONS")]
        public string EnableInAppNotification { get; set; } = "no";

        [Config(Name = "HELPSHIFT_CFG_ENABLE_LOGGING")]
        public string EnableLogging { get; set; } = "yes";
    }

    public class HelpshiftConversationConfig : Config
    {
        [Config(Name = "HELPSHIFT_CFG_ENABLE_FULL_PRIVACY")]
        public string EnableFullPrivacy { get; set; } = "no";
    }
}
