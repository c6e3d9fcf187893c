using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Membership.Celebration;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Account;

/// <summary>What players see who have become members.</summary>
public sealed class CelebrationTests : IDisposable
{
    readonly MembershipCelebrationConfig config = new()
    { EnableMembershipCelebration = true, SVipAdvantagesEnabled = [4, 1], SVipAdvantagesIcons = [2, 2] };
    readonly WindowStage stage;
    Action<string>? joined, extended;
    Action? rose;

    public CelebrationTests() => stage = new(c =>
    {
        c.BindInstance(config);
        c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => Flags.Employee),
            ("add_EventNormalStatusUpdated", a => joined += (Action<string>)a[0]!),
            ("add_EventExpirationDateEnded", a => extended += (Action<string>)a[0]!),
            ("add_EventFromVipToSVipUpdated", a => rose += (Action)a[0]!)));
        c.BindInstance(Fake.Of<ICurrentUserManager>(("Me", _ => new BasicPlayer(7, "Anna"))));
        c.BindInstance(Inert.Of<ICurrentUserActiveItemsManager>());
        c.BindInstance(Inert.Of<IAvatarFrameManager>());
        c.BindInstance(Fake.Of<IRoundPauses>(("Run", a =>
        {
            ((Action)a[0]!)();
            return null;
        }
        )));
        c.Install<MembershipCelebrationInstaller>();
    });

    public void Dispose() => stage.Dispose();

    string Shown()
    {
        stage.Run(2);
        var name = stage.Windows.GetActiveWindow()?.Controller.GetType().Name.Replace("WindowMembershipCelebration", "")
            .Replace("Controller", "") ?? "";
        if (name != "") stage.Click(stage.World.Root.FindDeep("Continue")!);
        return name;
    }

    [Theory]
    [InlineData("joined vip", "NormalToVip")]
    [InlineData("joined svip", "NormalToSVip")]
    [InlineData("extended vip", "VipExtension")]
    [InlineData("extended svip", "SVipExtension")]
    [InlineData("extended normal", "")]
    [InlineData("rose svip", "VipToSVip")]
    public void Every_occasion_has_its_window_once(string occasion, string window)
    {
        var (what, status) = (occasion.Split(' ')[0], occasion.Split(' ')[1]);
        config.EnableMembershipCelebration = false;
        Happen();
        Assert.Equal("", Shown());
        config.EnableMembershipCelebration = true;
        Happen();
        Happen();
        Assert.Equal((window, ""), (Shown(), Shown()));
        Assert.Empty(stage.Failures);

        void Happen()
        {
            if (what == "joined") joined!(status);
            else if (what == "extended") extended!(status);
            else rose!();
        }
    }

    [Fact]
    public void An_employee_can_look_at_them_and_the_settings_choose_the_cards()
    {
        var command = stage.Container.Resolve<ChatCommandTriggerMembershipCelebration>();
        string Try(params string[] words)
        {
            command.Action(words);
            return command.Messages.SingleOrDefault() ?? Shown();
        }
        Assert.Equal(["NormalToVip", "VipToSVip"], [Try("N", "vip"), Try("v", "s")]);
        Assert.StartsWith("Not enough parameters.", Try("n"));
        Assert.StartsWith("Wrong parameters. Usages: /tmc {origin} {target}.", Try("n", "x"));
        Assert.StartsWith("Wrong parameters. Can't trigger celebration from svip", Try("s", "v"));
        command.Action(["s", "svip"]);
        stage.Run(2);
        Assert.Equal(["LB_S_VIP_ADVANTAGE_4", "LB_S_VIP_ADVANTAGE_1"],
            stage.World.Root.All<AdvantageCard>().Select(card => card.label.Text));
    }
}
