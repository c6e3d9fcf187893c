using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Common.Client.gui;
using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Slots;

/// <summary>One page of the help; its texts are filled when it is shown.</summary>
public abstract class PayTablePageView : RectTransformPanel
{
    public abstract void SetText(ILocalizationManager localization);

    protected static string Clean(ILocalizationManager localization, string key)
        => UIUtils.StripOrReplaceSomeTags(localization.GetTextValue(key));

    // ---- building

    protected static Label Title(Node parent, float x, float y, float width)
        => Kit.Text(parent, "", Fonts.Heading, Hue.Ink, Align.Left, "Title").At(x, y, width, 28);
    protected static Label Words(Node parent, float x, float y, float width, float height)
        => Kit.Paragraph(parent, "", Fonts.Body, Hue.Ink, name: "Words").At(x, y, width, height);

    /// <summary>A symbol with its title and what it does, one of three in a column.</summary>
    protected static (Label Title, Label Words) Explained(Node parent, SlotTheme theme, int id, int place)
    {
        var y = place * 132;
        Symbol(parent, theme, id, 8, y + 2, 122);
        return (Title(parent, 150, y + 10, WindowSlotPaytableView.Width - 150),
            Words(parent, 150, y + 42, WindowSlotPaytableView.Width - 150, 78));
    }

    protected static Node Symbol(Node parent, SlotTheme theme, int id, float x, float y, float size) =>
        Kit.Piece(parent, $"Symbol{id}", (c, r) => theme.Draw(c, id, r.MidX, r.MidY, r.Height * .92f), 8, (theme.SlotId, id, "page"))
            .At(x, y, size, size).Node;
}

/// <summary>Explains the lines.</summary>
public sealed class SlotsPaytablePayLinesPageView : PayTablePageView
{
    Label? _rulesTitleText, _rulesDescriptionText;

    public override void SetText(ILocalizationManager localization)
    {
        if (_rulesTitleText != null) _rulesTitleText.Text = localization.GetTextValue("LB_GUIDE_WINLINES");
        if (_rulesDescriptionText != null) _rulesDescriptionText.Text = Clean(localization, "LB_GUIDE_WINLINES_DESC");
    }

    /// <summary>Small pictures of a machine's first lines.</summary>
    public static Func<Node, PayTablePageView> With(int reels, int lines) => node =>
    {
        const float width = WindowSlotPaytableView.Width;
        var page = node.Add<SlotsPaytablePayLinesPageView>();
        page._rulesTitleText = Title(node, 0, 0, width);
        page._rulesDescriptionText = Words(node, 0, 32, width, 64);
        const int columns = 7;
        float wide = width / columns, high = (WindowSlotPaytableView.Height - 100) / MathF.Ceiling(lines / (float)columns);
        for (var line = 1; line <= lines; line++)
        {
            var (number, pattern) = (line, PayLine.GetPatternForLine(PayLine.Key(reels, 3, line))!);
            Kit.Piece(node, $"Line{line}", (c, r) => Recipes.Reels.Small(c, r, pattern, number), 2, ("pay line", reels, line))
                .At((line - 1) % columns * wide + 4, 100 + (line - 1) / columns * high + 3, wide - 8, high - 6);
        }
        return page;
    };
}

/// <summary>What the symbols pay.</summary>
public abstract class SlotsPaytablePrizesPageView : PayTablePageView
{
    protected Label prizeDescriptionText = null!;

    public long LineStake { get; set; }

    protected Label? topSymbol1Text, topSymbol2Text, topSymbol3Text, topSymbol4Text, bottomSymbol1Text, bottomSymbol2Text,
        bottomSymbol3Text, bottomSymbol4Text, bottomSymbol5Text;

    protected void SetSymbolTexts(string stem, ILocalizationManager localization)
    {
        Label?[] texts =
        [
            topSymbol1Text, topSymbol2Text, topSymbol3Text, topSymbol4Text, bottomSymbol1Text, bottomSymbol2Text, bottomSymbol3Text,
            bottomSymbol4Text, bottomSymbol5Text
        ];
        for (var i = 0; i < texts.Length; i++)
            if (texts[i] is { } text)
                SlotPrizes.Show(text, Clean(localization, $"{stem}{i + 1}"), LineStake);
    }

    protected static T Build<T>(Node node, SlotTheme theme) where T : SlotsPaytablePrizesPageView, new()
    {
        const float width = WindowSlotPaytableView.Width;
        var page = node.Add<T>();
        page.prizeDescriptionText = Words(node, 0, 0, width, 64);
        Label Cell(int id, int count, int place, float top)
        {
            var wide = width / count;
            Symbol(node, theme, id, place * wide + (wide - 92) / 2, top, 92);
            return Kit.Text(node, "", Fonts.Strong, Hue.Ink, name: $"Pays{id}").At(place * wide + 4, top + 96, wide - 8, 26);
        }

        (page.topSymbol1Text, page.topSymbol2Text, page.topSymbol3Text, page.topSymbol4Text) =
            (Cell(0, 4, 0, 76), Cell(1, 4, 1, 76), Cell(2, 4, 2, 76), Cell(3, 4, 3, 76));
        (page.bottomSymbol1Text, page.bottomSymbol2Text, page.bottomSymbol3Text, page.bottomSymbol4Text, page.bottomSymbol5Text) =
            (Cell(4, 5, 0, 240), Cell(5, 5, 1, 240), Cell(6, 5, 2, 240), Cell(7, 5, 3, 240), Cell(8, 5, 4, 240));
        return page;
    }
}
