using Orb.Common.Chat;

namespace Orb.Game.Tests.Social;

public class ChatProtocolTests
{
    [Theory]
    [InlineData(":anna!u@local PRIVMSG #orb.5678 :hi :) there", "anna!u@local|PRIVMSG|#orb.5678|hi :) there")]
    [InlineData("PING :t", "|PING|t")]
    [InlineData(":srv  319 anna anna :#orb.5678 #orb.vip", "srv|319|anna|anna|#orb.5678 #orb.vip")]
    [InlineData(":srv 433", null)]
    [InlineData(": x y", null)]
    [InlineData("  ", null)]
    public void Received_lines_are_taken_apart(string line, string? parts)
    {
        if (parts == null)
        {
            Assert.Throws<FormatException>(() => new IRCMessage(line));
            return;
        }
        var message = new IRCMessage(line);
        Assert.Equal(parts, string.Join('|', [message.getPrefix(), message.getCommand(), .. message.getParameters()]));
    }

    [Fact]
    public void What_is_typed_stays_one_line_in_its_place()
    {
        Assert.Equal("privmsg #a :hiPRIVMSG #b :x\r\n", new IRCMessage("privmsg", "#a", "hi\r\nPRIVMSG #b :x\0").ToString());
        Assert.Throws<ArgumentException>(() => new IRCMessage("privmsg", "#a #b", "hi"));
        Assert.Equal("\u0001VIPMSG hi ADMINSAY 2# x\u0001", ChatQuery.VipMsg.Of("hi\u0001 \u0001ADMINSAY 2# x"));
    }
}
