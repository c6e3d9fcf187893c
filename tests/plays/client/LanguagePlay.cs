using Orb.Bingo.Dialog;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.Params.Storage;
using Orb.Framework.WindowSystem;

namespace Orb.Game.Tests.Plays;

/// <summary>The way into the game in other languages, whose words are longer.</summary>
public class LanguagePlay
{
    [Theory, InlineData(SystemLanguage.German), InlineData(SystemLanguage.Spanish), InlineData(SystemLanguage.French)]
    public async Task Every_word_has_room_up_to_the_lobby(SystemLanguage language)
    {
        var (before, texts) = (Device.Current, LocalizationStorage.ReadLanguage(Device.CodeOf(language))!);
        Device.Current = before with { Language = language };
        try
        {
            await using var play = await Play.Start();
            var cut = new HashSet<string>();
            void Step(Action act)
            {
                play.Wait(.5);
                cut.UnionWith(play.World.Root.All<Label>().Where(l => l.TextLayout.Shortened).Select(l => l.Text));
                act();
            }

            play.See(texts["LB_PRIVACY_POLICY_ACCEPT"]);
            Step(() => play.Click(texts["LB_PRIVACY_POLICY_ACCEPT"]));
            play.See(texts["LB_LOGIN_WITH_ORBALT"]);
            Step(() => play.Click(texts["LB_LOGIN_WITH_ORBALT"]));
            Step(() =>
            {
                play.Type("Annabel");
                play.Press(Key.Enter);
                play.Type("wrong");
                play.Press(Key.Enter);
            });
            // The server speaks it too.
            play.See(await play.Server.Run(game => game.Content.TextsIn(Device.CodeOf(language))["LB_SERVER_WRONG_PASSWORD"]));
            Step(() => play.Click(texts["LB_FORGOT_PASS"]));
            Step(() => play.Press(Key.Escape));
            Step(() => play.Click(texts["LB_BACK"]));
            Step(() => play.Click(texts["LB_I_NEW_USER"]));
            play.See(texts["LB_PLAY_NOW"]);
            Step(() => play.Type("Annabel"));
            Step(() => play.Press(Key.Enter));
            play.Until(() => Env.GetClient().StateId == Protocol.STATE_FREE, "the lobby");
            play.See(texts["LB_ALL_ROOMS"]);
            Step(() => Service<IWindowManager>()
                .Open<WindowShareController>(new WindowShareParameters { DialogType = DialogType.CollectionItem }));
            Step(() => play.Press(Key.Escape));
            Step(() => play.Server.Command("shutdown 5"));
            play.See(texts["LB_OK"]);
            Step(() => play.Click(texts["LB_OK"]));
            play.Click("menu");
            Step(() => play.Click(texts["LB_GAME_SETTINGS"]));
            Step(() => play.Click(texts["LB_LOGOUT"]));
            Step(() => play.Click(texts["LB_SIGN_UP_WITH_EMAIL"]));
            Step(() => play.Press(Key.Escape));
            Step(() => play.Press(Key.Escape));
            Step(() => play.Click(texts["LB_NO"]));
            Assert.Empty(cut);
            Assert.NotEqual("coins", LocalizationManager.Instance.GetTextValue("LB_5"));
            Assert.Empty(play.Failures);
        }
        finally { Device.Current = before; }
    }
}
