using Orb.Common.Chat.Command;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.CurrentUser.Membership.Celebration;

/// <summary>Employees can look at every celebration.</summary>
public class ChatCommandTriggerMembershipCelebration(IWindowManager _windowManager) : ChatCommand(
    ["tmc", "triggerMembershipCelebration"], ["/tmc {origin} {target}"],
    "Trigger a membership celebration - use n for normal, v for vip and s for svip", Flags.Employee)
{
    const string Help = ". Use n for normal, v for vip and s for svip. i.e => 'tmg n s' will trigger celebration from normal to svip";

    protected override void Run(string[] words)
    {
        if (words is not [var origin, var target])
        {
            Messages.Add("Not enough parameters. Usages: " + string.Join(',', Usages) + Help);
            return;
        }
        switch (Read(origin), Read(target))
        {
            case (null, _) or (_, null): Messages.Add("Wrong parameters. Usages: " + string.Join(',', Usages) + Help); break;
            case (Flags.Normal, Flags.Normal): Messages.Add("Wrong parameters. Can't trigger celebration for normal membership"); break;
            case (Flags.Normal, Flags.Vip): _windowManager.DeferredOpen<WindowMembershipCelebrationNormalToVipController>(); break;
            case (Flags.Normal, Flags.SVip): _windowManager.DeferredOpen<WindowMembershipCelebrationNormalToSVipController>(); break;
            case (Flags.Vip, Flags.Vip): _windowManager.DeferredOpen<WindowMembershipCelebrationVipExtensionController>(); break;
            case (Flags.Vip, Flags.SVip): _windowManager.DeferredOpen<WindowMembershipCelebrationVipToSVipController>(); break;
            case (Flags.SVip, Flags.SVip): _windowManager.DeferredOpen<WindowMembershipCelebrationSVipExtensionController>(); break;
            default:
                Messages.Add(
                    "Wrong parameters. Can't trigger celebration from svip membership to another one except another svip membership");
                break;
        }
    }

    static Flags? Read(string word) => word.ToLowerInvariant() switch
    {
        "n" or "normal" => Flags.Normal,
        "v" or "vip" => Flags.Vip,
        "s" or "svip" => Flags.SVip,
        _ => null,
    };
}
