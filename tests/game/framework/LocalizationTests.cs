using Orb.Bingo.Localization;
using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.Local;
using Orb.Framework.Localization.PlatformClient;
using LocalizationManager = Orb.Framework.Localization.Core.LocalizationManager;

namespace Orb.Game.Tests.Framework;

public class LocalizationTests
{
    static readonly KeyValuePair name = new("name", "Ann"), count = new("count", "3");

    [Theory]
    [InlineData("<name> %count% {0} {1}", "Ann 3 Ann 3")]
    [InlineData("{1,3}|{0,-5}|{{0}}|{2}|{|<other>|%NAME%", "  3|Ann  |{0}|{2}|{|<other>|%NAME%")]
    public void Placeholders(string text, string expected)
    {
        var formatter = new StringFormatter();
        Assert.Equal(expected, formatter.Format(text, name, count));
        Assert.Equal(text, formatter.Format(text));
    }

    [Fact]
    public void A_players_name_may_hold_anything() =>
        Assert.Equal("{0} } {x wins {0} } {x", new StringFormatter().Format("<name> wins {0}", new KeyValuePair("name", "{0} } {x")));

    [Fact]
    public void References_lead_to_other_texts() =>
        Assert.Equal("LB_NONE for Ann", new NamedArgsStringFormatter("<{0}>", "@{0}@").Format("@LB_NONE@ for <name>", name));

    [Fact]
    public void English_lies_beneath_every_language_and_the_server_above()
    {
        using var stage = new SettingsStage(c => c.Bind<LocalizationLanguageChangedNotifyService>());
        var texts = stage.Resolve<Orb.Framework.Localization.Core.ILocalizationManager>();
        Assert.Same(LocalizationManager.Instance, texts);
        var (english, bare) = (stage.Text("LB_OK"), stage.Text("LB_NO_SUCH_TEXT"));
        Assert.Equal(("LB_NO_SUCH_TEXT", false, true), (bare, texts.HasKey(bare), texts.HasKey("LB_OK")));

        stage.Send("LB_OK=Aye;OK=No");
        Assert.Equal("Aye", stage.Text("LB_OK"));
        texts.ChangeLanguage("DE");
        Assert.Equal("de", texts.CurrentCulture!.TwoLetterISOLanguageName);
        Assert.Equal("de", Assert.IsType<CQueryParams>(stage.Server.Told[^1]).language);
        Assert.NotEqual("Aye", stage.Text("LB_OK"));
        using (var log = new LogCapture())
        {
            Assert.True(texts.ChangeLanguage("xx"));
            Assert.Single(log.Of(CommonLogType.Error));
        }
        Assert.Equal((null, english), (texts.CurrentCulture, stage.Text("LB_OK")));
    }

    [Fact]
    public void Labels_follow_the_language()
    {
        var world = new World();
        new Container().Install<LocalizationInstaller>();
        var texts = LocalizationManager.Instance;
        var early = new Node("Early", world.Root).Add<Label>();
        var text = early.Localize("LB_CANCEL");
        world.Step(.01);
        Assert.Equal("", early.Text);

        texts.Initialize(new LocalDataProvider(new StringFormatter(), new LocalizationConfig()), "en");
        var late = early.Node.Clone(world.Root).Get<Label>()!;
        world.Step(.01);
        Assert.Equal(("Cancel", "Cancel"), (early.Text, late.Text));

        text.Active = false;
        late.Node.Destroy();
        texts.ChangeLanguage("de");
        Assert.Equal("Cancel", early.Text);
        text.Active = true;
        Assert.Equal("Abbrechen", early.Text);
        text.UpdateValue("LB_NO_SUCH_TEXT");
        Assert.Equal("LB_NO_SUCH_TEXT", early.Text);
    }

    [Theory]
    [InlineData(SystemLanguage.Turkish, "tr"), InlineData(SystemLanguage.German, "de"), InlineData(SystemLanguage.Japanese, "en"),
     InlineData(SystemLanguage.Unknown, "en")]
    public void The_game_starts_in_the_language_of_the_device(SystemLanguage device, string code)
    {
        var before = Device.Current;
        Device.Current = before with { Language = device };
        try { Assert.Equal(code, new Orb.Bingo.Localization.LocalizationManager(LocalizationManager.Instance).GetSystemLanguage()); }
        finally { Device.Current = before; }
    }
}
