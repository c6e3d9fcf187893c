using Orb.Framework.Shop.Data.Entities;

namespace Orb.Framework.Shop.Data.Constraints
{
    /// <summary>The shop's own scale; the player's flags are another thing.</summary>
    public enum Membership : long { None = 0, Guest = 100, Normal = 200, Vip = 300, SVip = 400, Admin = 500, Employee = 600 }

    /// <summary>Who may have what the shop offers.</summary>
    public static class ConstraintsExtensions
    {
        static readonly Membership[] levels = [.. Enum.GetValues<Membership>().Where(m => m != Membership.None).Order()];

        public static bool IsMeetLevelConstraints(this IConstrainableEntity entity, long userLevel)
            => Of(entity, ConstraintType.level).All(c => c.min <= userLevel && userLevel <= c.max);
        public static bool IsMeetMembershipConstraints(this IConstrainableEntity entity, long userMembership)
            => Of(entity, ConstraintType.membership).All(c => c.min <= userMembership && userMembership <= c.max);
        public static bool IsMeetMembershipConstraints(this IConstrainableEntity entity, Membership userMembership)
            => entity.IsMeetMembershipConstraints((long)userMembership);
        public static bool IsMeetAllConstraints(this IConstrainableEntity entity, long userLevel, long userMembership)
            => entity.IsMeetLevelConstraints(userLevel) && entity.IsMeetMembershipConstraints(userMembership);
        public static bool IsMeetAllConstraints(this IConstrainableEntity entity, long userLevel, Membership userMembership)
            => entity.IsMeetAllConstraints(userLevel, (long)userMembership);

        /// <summary>From which to which level; null for no limit.</summary>
        public static (long? Min, long? Max) GetRequiredLevelRange(this IConstrainableEntity entity) => Range(entity, ConstraintType.level);

        public static (Membership Min, Membership Max) GetRequiredMembershipRange(this IConstrainableEntity entity) =>
            Range(entity, ConstraintType.membership) is var (min, max) ? (Standard(min), Standard(max)) : default;

        static IEnumerable<SGameShopProducts.Constraint> Of(IConstrainableEntity entity, ConstraintType type)
            => entity.Constraints?.OfType<SGameShopProducts.Constraint>().Where(c => c.type == type) ?? [];
        static (long?, long?) Range(IConstrainableEntity entity, ConstraintType type)
            => (Of(entity, type).Max(c => (long?)c.min), Of(entity, type).Min(c => (long?)c.max));
        static Membership Standard(long? value)
            => value == null ? Membership.None : levels.LastOrDefault(m => (long)m <= value, Membership.Guest);
    }
}

namespace Orb.Framework.Shop.Data
{
    public static class BundlePurchaseLimitExtensions
    {
        public static bool IsLimited(this IBundle? bundle) => bundle?.PurchaseLimit != null;

        /// <summary>It can't be bought again until the limit is renewed.</summary>
        public static bool IsLimitReached(this IBundle? bundle) => bundle?.PurchaseLimit is { value: < 1 };
        public static DateTimeOffset GetLimitResetDateTime(this IBundle? bundle)
            => DateTimeOffset.FromUnixTimeSeconds(bundle?.PurchaseLimit?.resetDate ?? 0);
    }
}
