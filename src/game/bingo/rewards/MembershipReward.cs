using Orb.Bingo.Window.Reward;
using Orb.Common.Chat.Command;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Membership.Reward;

public class MembershipRewardClaimedSignal : RewardClaimedSignal
{
    public Flags Membership { get; set; }
    public string Description { get; set; } = "";
    public override void Clear() => (Membership, Description) = (default, "");
}

public class MembershipRewardWindowManager(ISignalSubscriber signals, IWindowManager windows)
    : RewardWindowManager<MembershipRewardClaimedSignal, MembershipRewardClaimWindowController>(signals, windows)
{
    protected override IWindowParameters Describe(MembershipRewardClaimedSignal claimed) =>
        new MembershipRewardClaimWindowParameters { Membership = claimed.Membership, Description = claimed.Description };
}

public class MembershipRewardClaimWindowParameters : IWindowParameters
{
    public Flags Membership { get; set; }
    public string Description { get; set; } = "";
}

public class MembershipRewardClaimWindowModel : ParameterizedWindowModel<MembershipRewardClaimWindowParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class MembershipRewardClaimWindowController : RewardClaimWindowController<MembershipRewardClaimWindowView,
    MembershipRewardClaimWindowModel>;

public class MembershipRewardClaimWindowView : RewardClaimWindowView<MembershipRewardClaimWindowModel>
{
    PictureLook _rewardTypeIcon = null!;

    [ViewTemplate("MembershipRewardClaimWindow")]
    static Node Build()
    {
        var view = BuildReward<MembershipRewardClaimWindowView>();
        view._rewardTypeIcon = Kit.Icon(view.Stage, "vip", shadow: true).Centred(172, 108, 150);
        view.AddConfetti();
        return view.Node;
    }

    protected override void OnApplyModel(MembershipRewardClaimWindowModel model)
    {
        Tell(Text("LB_CONGRATULATIONS"), Text("LB_MEMBERSHIP_REWARD_CLAIMED_SUBTITLE"), model.Parameters.Description, Text("LB_THANKS"));
        if (model.Parameters.Membership is Flags.Vip or Flags.SVip)
            _rewardTypeIcon.Source = model.Parameters.Membership == Flags.Vip ? "icons/vip" : "icons/crown";
    }

    [ViewSample("MembershipRewardClaimWindow")]
    static void Sample(Node node) => Show(node,
        new MembershipRewardClaimWindowParameters { Membership = Flags.SVip, Description = "Super VIP for a week" });
}

public class ChatCommandOpenMembershipRewardClaim(ISignalSender _signalSender)
    : ChatCommand(["omrc", "OpenMembershipRewardClaim"], ["/omrc {0}", "/openMembershipRewardClaim"],
        "Opens membership reward claim window.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        var vip = Random.Shared.Next(2) == 0;
        if (words is [var word, ..] && !bool.TryParse(word, out vip)) return;
        var signal = _signalSender.GetSignal<MembershipRewardClaimedSignal>();
        signal.Membership = vip ? Flags.Vip : Flags.SVip;
        _signalSender.Send(signal);
    }
}

public class MembershipRewardInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MembershipRewardWindowManager>();
        Container.BindWindow<MembershipRewardClaimWindowController>("MembershipRewardClaimWindow");
    }
}

public class MembershipChatCommandInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatCommandOpenMembershipRewardClaim>().Lazy();
}
