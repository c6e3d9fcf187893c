/*
 * Puts together the pages of the pay table. The controller hands the page builders to the shared
 * window. Each builder creates nodes and labels without words, and SetText fills them from the
 * localization later. All symbol pictures come from the theme of the machine view, so the ids used
 * here must match its list.
 */
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino.Slots;

public sealed class ZuvoDudePayTableController : WindowSlotPayTableController
{
    /// <summary>
    /// The order of the builders is the order in which they are handed over: bonus game, special
    /// symbols, free spins, prizes and lines.
    /// </summary>
    [ViewTemplate("SlotsZuvoDude/PayTable")]
    static Node Build() => WindowSlotPaytableView.Build("LB_ZUVO_DUDE_MINI_TITLE",
        ZuvoDudePaytableBonusGamePageView.Build, ZuvoDudePaytableBonusSymbolPageView.Build, ZuvoDudePaytableFreeSpinPageView.Build,
        ZuvoDudePaytablePrizesPageView.Build, SlotsPaytablePayLinesPageView.With(5, 20));
}

/// <summary>A picture with a title and what is to be said about it.</summary>
public abstract class ZuvoDudeStoryPageView : PayTablePageView
{
    protected Label title = null!, words = null!;

    /// <summary>
    /// Creates the page type that is asked for and keeps its two labels, so that a derived page
    /// only has to name its symbol and texts.
    /// </summary>
    protected static T Build<T>(Node node, int symbol) where T : ZuvoDudeStoryPageView, new()
    {
        var page = node.Add<T>();
        const float width = WindowSlotPaytableView.Width;
        // The picture is 180 wide, so half of that, 90, is taken off the middle.
        Symbol(node, ZuvoDudeSlotMachineView.Theme, symbol, width / 2 - 90, 6, 180);
        page.title = Kit.Text(node, "", Fonts.Subtitle, Hue.Ink, name: "Title").At(0, 206, width, 34);
        page.words = Kit.Paragraph(node, "", Fonts.Body, Hue.Ink, Align.Center, "Words").At(60, 252, width - 120, 140);
        return page;
    }
}

public sealed class ZuvoDudePaytableBonusGamePageView : ZuvoDudeStoryPageView
{
    /// <summary>
    /// Symbol 9 is the eggs picture, which the theme labels as bonus.
    /// </summary>
    internal static PayTablePageView Build(Node node) => Build<ZuvoDudePaytableBonusGamePageView>(node, 9);
    public override void SetText(ILocalizationManager localization) =>
        (title.Text, words.Text) = (localization.GetTextValue("LB_GUIDE_ZUVO_DUDE_RELOADED_SCREEN_1_TITLE"),
            Clean(localization, "LB_GUIDE_ZUVO_DUDE_RELOADED_SCREEN_1_DESC"));
}

public sealed class ZuvoDudePaytableFreeSpinPageView : ZuvoDudeStoryPageView
{
    /// <summary>
    /// Symbol 10 is the star, which the theme labels as free spin.
    /// </summary>
    internal static PayTablePageView Build(Node node) => Build<ZuvoDudePaytableFreeSpinPageView>(node, 10);
    public override void SetText(ILocalizationManager localization) =>
        (title.Text, words.Text) = (localization.GetTextValue("LB_GUIDE_ZUVO_DUDE_SCREEN_3_TITLE_2"),
            Clean(localization, "LB_GUIDE_ZUVO_DUDE_SCREEN_3_DESC_2"));
}

public sealed class ZuvoDudePaytableBonusSymbolPageView : PayTablePageView
{
    /// <summary>
    /// The placeholder takes TITLE or DESC: the first stem gives
    /// LB_GUIDE_ZUVO_DUDE_SCREEN_2_TITLE_1 and the same with DESC. The order must match the symbols
    /// in Build.
    /// </summary>
    static readonly string[] stems =
        ["LB_GUIDE_ZUVO_DUDE_SCREEN_2_{0}_1", "LB_GUIDE_ZUVO_DUDE_SCREEN_2_{0}_2", "LB_GUIDE_ZUVO_DUDE_RELOADED_SCREEN_2_{0}_3"];
    (Label Title, Label Words)[] parts = [];

    internal static PayTablePageView Build(Node node)
    {
        var page = node.Add<ZuvoDudePaytableBonusSymbolPageView>();
        // Bonus, wild and free spin, in this order; the place in the array also tells Explained
        // where the part goes.
        page.parts = [.. new[] { 9, 0, 10 }.Select((symbol, place) => Explained(node, ZuvoDudeSlotMachineView.Theme, symbol, place))];
        return page;
    }

    public override void SetText(ILocalizationManager localization)
    {
        // Parts and stems are paired by position, and a part without a stem would stay empty,
        // because Zip ends with the shorter list.
        foreach (var ((title, words), stem) in parts.Zip(stems))
            (title.Text, words.Text) = (localization.GetTextValue(string.Format(stem, "TITLE")),
                Clean(localization, string.Format(stem, "DESC")));
    }
}

public sealed class ZuvoDudePaytablePrizesPageView : SlotsPaytablePrizesPageView
{
    internal static PayTablePageView Build(Node node) => Build<ZuvoDudePaytablePrizesPageView>(node, ZuvoDudeSlotMachineView.Theme);

    public override void SetText(ILocalizationManager localization)
    {
        prizeDescriptionText.Text = Clean(localization, "LB_GUIDE_ZUVO_DUDE_SCREEN_4_DISCLAIMER");
        // The same prefix is given to the theme; a renamed key has to be changed in both places.
        SetSymbolTexts("LB_GUIDE_ZUVO_DUDE_SCREEN_4_VALUES_", localization);
    }
}
