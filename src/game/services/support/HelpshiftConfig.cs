using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Helpshift
{
    public class HelpshiftConfig : Config
    {
        [Config(Name = "ENABLE_HELPSHIFT_CONTACT_US")]
        public bool EnableHelpshiftContactUs { get; set; }

        [Config(Name = "ENABLE_BUG_REPORT")]
        public bool EnableBugReport { get; set; }
    }
}

namespace Orb.Framework.Helpshift.Configs
{
    public class HelpshiftMainConfig : Config
    {
        [Config(Name = "ENABLE_HELPSHIFT")]
        public bool EnableHelpshift { get; set; }

        [Config(Name = "ENABLE_HELPSHIFT_FAQ")]
        public bool EnableHelpshiftFaq { get; set; }
    }
}
