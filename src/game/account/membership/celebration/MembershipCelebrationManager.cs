using Orb.Bingo.Game;
using Orb.Framework.Configs.Configs;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.CurrentUser.Membership.Celebration;

public class MembershipCelebrationConfig : Config
{
    [Config(Name = "ENABLE_MEMBERSHIP_CELEBRATION")] public bool EnableMembershipCelebration { get; set; }

    /// <summary>Which advantages have a card, from 1 to 5, and the number of each one's picture.</summary>
    [Config(Name = "VIP_CELEBRATION_ADVANTAGES_ENABLED")] public List<int> VipAdvantagesEnabled { get; set; } = [1, 2, 3, 5];
    [Config(Name = "VIP_CELEBRATION_ADVANTAGES_ICONS")] public List<int> VipAdvantagesIcons { get; set; } = [1, 2, 3, 5];
    [Config(Name = "S_VIP_CELEBRATION_ADVANTAGES_ENABLED")] public List<int> SVipAdvantagesEnabled { get; set; } = [1, 2, 3, 4, 5];
    [Config(Name = "S_VIP_CELEBRATION_ADVANTAGES_ICONS")] public List<int> SVipAdvantagesIcons { get; set; } = [1, 2, 3, 4, 5];
}

public interface IMembershipCelebrationManager;

/// <summary>
/// Welcomes new members, and those who stay or rise. Each occasion is celebrated once while the program runs, and never over a running
/// round.
/// </summary>
public class MembershipCelebrationManager : IMembershipCelebrationManager, IDisposable
{
    const string Vip = "vip", SVip = "svip";

    readonly IWindowManager _windowManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly MembershipCelebrationConfig _config;
    readonly IRoundPauses _roundPauses;
    readonly HashSet<Type> _celebrated = [];

    public MembershipCelebrationManager(IWindowManager windowManager, ICurrentUserMembershipManager membershipManager,
        MembershipCelebrationConfig config, IRoundPauses roundPauses)
    {
        _windowManager = windowManager;
        _membershipManager = membershipManager;
        _config = config;
        _roundPauses = roundPauses;
        _membershipManager.EventNormalStatusUpdated += OnNewMember;
        _membershipManager.EventFromVipToSVipUpdated += OnRise;
        _membershipManager.EventExpirationDateEnded += OnExtension;
    }

    public void Dispose()
    {
        _membershipManager.EventNormalStatusUpdated -= OnNewMember;
        _membershipManager.EventFromVipToSVipUpdated -= OnRise;
        _membershipManager.EventExpirationDateEnded -= OnExtension;
    }

    void OnNewMember(string status)
    {
        if (status == SVip) Celebrate<WindowMembershipCelebrationNormalToSVipController>();
        else Celebrate<WindowMembershipCelebrationNormalToVipController>();
    }

    void OnRise() => Celebrate<WindowMembershipCelebrationVipToSVipController>();

    void OnExtension(string status)
    {
        if (status == SVip) Celebrate<WindowMembershipCelebrationSVipExtensionController>();
        else if (status == Vip) Celebrate<WindowMembershipCelebrationVipExtensionController>();
    }

    void Celebrate<T>() where T : class, IWindowController, new()
    {
        if (_config.EnableMembershipCelebration && _celebrated.Add(typeof(T))) _roundPauses.Run(() => _windowManager.DeferredOpen<T>());
    }
}

public class MembershipCelebrationInstaller : Installer
{
    public override void InstallBindings()
    {
        const string folder = WindowMembershipCelebrationView.Folder;
        Container.BindWindow<WindowMembershipCelebrationVipExtensionController>(folder + "MembershipCelebrationVipExtensionDialog");
        Container.BindWindow<WindowMembershipCelebrationSVipExtensionController>(folder + "MembershipCelebrationSVipExtensionDialog");
        Container.BindWindow<WindowMembershipCelebrationNormalToVipController>(folder + "MembershipCelebrationNormalToVipDialog");
        Container.BindWindow<WindowMembershipCelebrationNormalToSVipController>(folder + "MembershipCelebrationNormalToSVipDialog");
        Container.BindWindow<WindowMembershipCelebrationVipToSVipController>(folder + "MembershipCelebrationVipToSVipDialog");
        Container.Bind<MembershipCelebrationManager>();
        Container.Bind<ChatCommandTriggerMembershipCelebration>().Lazy();
    }
}
