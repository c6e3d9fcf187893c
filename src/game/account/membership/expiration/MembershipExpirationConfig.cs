using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.CurrentUser.Membership.Expiration
{
    public class MembershipExpirationConfig : Config
    {
        /// <summary>The shop tells how long a membership lasts.</summary>
        [Config(Name = "ENABLE_MEMBERSHIP_EXPIRATION_DATE")] public bool EnableMembershipExpirationDate { get; set; }

        /// <summary>The shop tells of the coins that come with a membership.</summary>
        [Config(Name = "ENABLE_MEMBERSHIP_EXTRA_COINS")] public bool EnableMembershipExtraCoins { get; set; }

        [Config(Name = "ENABLE_MEMBERSHIP_REMINDER")] public bool EnableMembershipReminder { get; set; }

        /// <summary>For this many seconds after a membership was bought nobody speaks of its end.</summary>
        [Config(Name = "MEMBERSHIP_REMINDER_FREE_PERIOD")] public long MembershipReminderFreePeriod { get; set; } = 120_000;

        /// <summary>When to remind, in seconds before the end; negative ones come after it.</summary>
        [Config(Name = "VIP_REMINDER_SCHEDULE")] public string VipReminderSchedule { get; set; } = "120000, 80000, 0";
        [Config(Name = "S_VIP_REMINDER_SCHEDULE")] public string SVipReminderSchedule { get; set; } = "120000, 80000, 0";
    }

    public class MembershipExpirationUserConfig : PropertyUserConfig
    {
        /// <summary>In Unix seconds.</summary>
        [UserConfigProperty("USER_CFG_LAST_MEMBERSHIP_REMINDER_TS", false, false)]
        public ReactiveProperty<long> LastMembershipReminderTimestamp { get; } = new(0);
    }
}

namespace Orb.Bingo.CurrentUser.Membership
{
    public class MembershipConfig : Config
    {
        /// <summary>Which advantages a former member is reminded of, from 1 to 5.</summary>
        [Config(Name = "VIP_REMINDER_ADVANTAGES_ENABLED")] public List<int> VipReminderAdvantagesEnabled { get; set; } = [1, 2, 3, 5];
        [Config(Name = "S_VIP_REMINDER_ADVANTAGES_ENABLED")] public List<int> SVipReminderAdvantagesEnabled { get; set; } = [1, 2, 3, 4, 5];
    }
}
