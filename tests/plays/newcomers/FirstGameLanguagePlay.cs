using Orb.Framework.Localization.Params.Storage;

namespace Orb.Game.Tests.Plays;

/// <summary>The first game in languages with longer words. It goes on by itself.</summary>
public class FirstGameLanguagePlay
{
    const string Name = "Annabel";
    static readonly string? pictures = Environment.GetEnvironmentVariable("PICTURES");

    [Theory, InlineData(SystemLanguage.German), InlineData(SystemLanguage.Spanish), InlineData(SystemLanguage.French)]
    public async Task Every_word_has_room(SystemLanguage language)
    {
        var (before, texts) = (Device.Current, LocalizationStorage.ReadLanguage(Device.CodeOf(language))!);
        Device.Current = before with { Language = language };
        try
        {
            await using var play = await Play.Start(adjust: o => o with
            {
                Quiet = false, Tutorials = true,
                Adjust = content =>
                {
                    foreach (var step in new[] { "WELCOME_MESSAGE_TIMER", "BUYING_TIMER_LIMIT", "DAUBING_TIMER_LIMIT", "DIAGONAL_TIMER_LIMIT", "BINGO_TIMER_LIMIT" })
                        content.Parameters[$"TUTORIAL_{step}_SEC"] = "1";
                },
            });
            var cut = new HashSet<string>();
            play.Click(texts["LB_PRIVACY_POLICY_ACCEPT"]);
            play.Click(texts["LB_I_NEW_USER"]);
            play.See(texts["LB_ENTER_USERNAME"]);
            play.Type(Name);
            play.Press(Key.Enter);
            foreach (var text in new[] { "WELCOME", "DAUBING", "WINNING_DIAGONAL", "WINNING_BINGO" }) Look($"LB_TUTORIAL_TOOLTIP_{text}_MESSAGE");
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
                if (pictures != null) play.Save(Path.Combine(pictures, $"{language}-{key}.png"));
                cut.UnionWith(play.World.Root.All<Label>().Where(l => l.TextLayout.Shortened).Select(l => l.Text).Where(t => t != Name));
            }
        }
        finally { Device.Current = before; }
    }
}
