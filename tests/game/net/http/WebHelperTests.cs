using Orb.Bingo.HTML;
using Orb.Common.WebCommand;

namespace Orb.Game.Tests.Net.Http;

public class WebHelperTests
{
    readonly HTMLManager html = new();

    [Fact]
    public void Escaped_texts_come_back_whole()
    {
        const string text = "3 < 4 && \"x\" 'y' &lt;";
        Assert.Equal("3 &lt; 4 &amp;&amp; &quot;x&quot; 'y' &amp;lt;", html.EncodeSpecialCharacters(text));
        Assert.Equal(text, html.DecodeSpecialCharacters(html.EncodeSpecialCharacters(text)));
        Assert.Equal("", html.DecodeSpecialCharacters(null));
    }

    [Theory]
    [InlineData("<b>One</b><br>two<BR>three 3 > 2", "One\ntwothree 3  2"), InlineData("One <b two", "One ")]
    public void Tags_leave_plain_text(string text, string expected) => Assert.Equal(expected, html.RemoveHtmlTags(text));

    [Theory, InlineData("""{"action":"reloadGifts","x":1}"""), InlineData("""'{"action":"reloadGifts"}'""")]
    public void Web_commands_reach_the_features(string command)
    {
        using var server = new FakeServer();
        server.Container.Bind<WebCommandHandler>().As<IInitializable>();
        server.Container.Start();
        var heard = "";
        server.Container.Resolve<IMessageSubscriber>().Subscribe<WebCommandSync>(m => heard += m.Action);
        server.Say(new SWebCommand { cmd = command });
        Assert.Equal("reloadGifts", heard);
    }
}
