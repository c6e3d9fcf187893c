using Orb.Bingo.Membership;
using Orb.Bingo.Status;
using Orb.Framework.Localization.Core;

namespace Orb.Game.Tests.Bingo;

public class StatusTests
{
    sealed class Keys : LocalizationManager
    {
        public override string GetTextValue(string key, params KeyValuePair[] args) => key["LB_TRAY_PERSONAL_STATUS_".Length..];
    }

    [Theory]
    [InlineData(0, "online", "NORMAL"), InlineData(5, "away", "AWAY"), InlineData(6, "busy", "BUSY"),
     InlineData(7, "invisible", "INVISIBLE"), InlineData(8, "online", "NORMAL"), InlineData(-1, "online", "NORMAL")]
    public void Status(int status, string icon, string name)
    {
        var manager = new StatusManager(new Keys());
        Assert.Equal((icon, name), (manager.GetStatusIcon(status), manager.GetStatusName(status)));
    }

    [Theory]
    [InlineData(Membership.Guest, "normal", null), InlineData(Membership.Normal | Membership.Vip, "silver", "vip"),
     InlineData(Membership.Vip | Membership.SVip, "gold", "svip")]
    [InlineData(Membership.Vip | Membership.Admin, "gold", "admin"), InlineData(Membership.Employee | Membership.Admin, "gold", "employee")]
    public void Members(Membership membership, string frame, string? icon)
    {
        var manager = new MembershipManager();
        Assert.Equal((frame, icon), (manager.GetMembershipFrame(membership).Name, manager.GetMembershipIcon(membership)?.Name));
        Assert.Equal(icon == null ? null : icon + "_extraSize", manager.GetMembershipIcon(membership, extraSize: true)?.Name);
    }
}
