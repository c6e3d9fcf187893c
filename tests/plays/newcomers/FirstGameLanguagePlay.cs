using Orb.Framework.Localization.Params.Storage;

namespace Orb.Game.Tests.Plays;

/// <summary>The first game in languages with longer words. It goes on by itself.</summary>
public class FirstGameLanguagePlay
{
    const string Name = "Annabel";

    [Theory, InlineData(SystemLanguage.German), InlineData(SystemLanguage.Spanish), InlineData(SystemLanguage.French)]
    public async Task Every_word_has_room(SystemLanguage language)
    {
        var (before, texts) = (Device.Current, LocalizationStorage.ReadLanguage(Device.CodeOf(language))!);
        Device.Current = before with { Language = language };
        try
        {
            await using var play = await Play.Start(adjust: o => o with
            {
                Quiet = false,
                Tutorials = true,
                Adjust = content =>
                {
                    content.Parameters["TUTORIAL_WELCOME_MESSAGE_TIMER_SEC"] = "1";
                    foreach (var step in new[] { "BUYING", "DAUBING", "DIAGONAL", "BINGO" })
                        content.Parameters[$"TUTORIAL_{step}_TIMER_LIMIT_SEC"] = "1";
                },
            });
            var cut = new HashSet<string>();
            play.Click(texts["LB_PRIVACY_POLICY_ACCEPT"]);
            play.Click(texts["LB_I_NEW_USER"]);
            play.See(texts["LB_ENTER_USERNAME"]);
            play.Type(Name);
            play.Press(Key.Enter);
            foreach (var text in new[] { "WELCOME", "DAUBING", "WINNING_DIAGONAL", "WINNING_BINGO" })
                Look($"LB_TUTORIAL_TOOLTIP_{text}_MESSAGE");
            Look("LB_TUTORIAL_COMPLETED_DIALOG_TITLE");
            play.Click(texts["LB_CONTINUE"]);
            Look("LB_SKIP_TUTORIAL");
            play.Click("SkipButton");
            Look("LB_SKIP_TUTORIAL_QUESTION");
            Assert.Empty(cut);

            void Look(string key)
            {
                play.See(texts[key], 60);
                play.Wait(.8);
                Save(play, $"{language}-{key}");
                var labels = play.World.Root.All<Label>();
                cut.UnionWith(labels.Where(l => l.TextLayout.Shortened && l.Text != Name).Select(l => l.Text));
            }
        }
        finally { Device.Current = before; }
    }
}
