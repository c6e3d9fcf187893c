using Orb.Game.Kit;
using AvatarRecipe = Orb.Game.Kit.Recipes.Avatar;

namespace Orb.Bingo.Membership;

/// <summary>How a membership looks beside a name and around an avatar.</summary>
public interface IMembershipManager
{
    Sprite GetMembershipFrame(Membership membership);

    /// <summary>Null for players without a badge.</summary>
    Sprite? GetMembershipIcon(Membership membership, bool extraSize = false);
}

public class MembershipManager : IMembershipManager
{
    const float FrameSize = 96, IconSize = 28, LargeIconSize = 56;

    static readonly (Membership Flag, string Name, string Icon)[] badges =
    [
        (Membership.Employee, "employee", "anchor"), (Membership.Admin, "admin", "helm"), (Membership.SVip, "svip", "crown"),
        (Membership.Vip, "vip", "vip")
    ];

    readonly SpriteAtlas membershipImages = new("membershipImages",
    [
        Frame("gold", Rank.Super), Frame("silver", Rank.Vip), Frame("normal", Rank.Plain),
        .. badges.SelectMany(b => new[] { Badge(b.Name, b.Icon, IconSize), Badge(b.Name + "_extraSize", b.Icon, LargeIconSize) })
    ]);

    static Sprite Frame(string name, Rank rank)
        => new(name, FrameSize, FrameSize, c => AvatarRecipe.Ring(c, Brush.Rect(0, 0, FrameSize, FrameSize), rank));
    static Sprite Badge(string name, string icon, float size) => new(name, size, size, c => c.Icon(icon, size / 2, size / 2, size));

    public Sprite GetMembershipFrame(Membership membership) =>
        membershipImages.Find((membership & (Membership.Employee | Membership.Admin | Membership.SVip)) != 0 ? "gold" :
            membership.HasFlag(Membership.Vip) ? "silver" : "normal")!;

    public Sprite? GetMembershipIcon(Membership membership, bool extraSize = false) =>
        Array.Find(badges, b => membership.HasFlag(b.Flag)).Name is { } name
            ? membershipImages.Find(extraSize ? name + "_extraSize" : name)
            : null;
}

public class MembershipInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<MembershipManager>().Lazy();
}
