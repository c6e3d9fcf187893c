using Orb.Bingo.Status;
using Orb.Framework.Localization.Core;
using KeyValuePair = Orb.Framework.Localization.Core.KeyValuePair;

namespace Orb.Game.Tests.Bingo;

public class StatusTests
{
    sealed class Keys : LocalizationManager
    {
        public override string GetTextValue(string key, params KeyValuePair[] args) => key["LB_TRAY_PERSONAL_STATUS_".Length..];
    }

    [Theory]
    [InlineData(0, "online", "NORMAL"), InlineData(5, "away", "AWAY"), InlineData(6, "busy", "BUSY"), InlineData(7, "invisible", "INVISIBLE"), InlineData(8, "online", "NORMAL"), InlineData(-1, "online", "NORMAL")]
    public void Status(int status, string icon, string name)
    {
        var manager = new StatusManager(new Keys());
        Assert.Equal((icon, name), (manager.GetStatusIcon(status), manager.GetStatusName(status)));
    }
}
