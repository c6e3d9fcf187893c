using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Slots;

public sealed class DuziViZovuverPayTableController : WindowSlotPayTableController
{
    [ViewTemplate("SlotsDuziViZovuver/PayTable")]
    static Node Build() => WindowSlotPaytableView.Build("LB_DUZI_VI_ZOVUVER_MINI_TITLE",
        DuziViZovuverPaytableBonusDicePageView.Build, DuziViZovuverPaytableBonusSymbolPageView.Build,
        DuziViZovuverPaytablePrizesPageView.Build, SlotsPaytablePayLinesPageView.With(5, 20));
}

public sealed class DuziViZovuverPaytableBonusDicePageView : PayTablePageView
{
    const string Stem = "LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_1_";
    Label _titleText = null!, _titleDescription = null!;
    Label? _quorlDiceText, _fourOfAKindText, _largeStraightText, _smallStraightText, _fullHouseText, _threeOfAKindText, _twoOfAKindText,
        _chanceText;

    internal static PayTablePageView Build(Node node)
    {
        const float wide = WindowSlotPaytableView.Width / 2 - 10;
        var page = node.Add<DuziViZovuverPaytableBonusDicePageView>();
        (page._titleText, page._titleDescription) = (Title(node, 0, 0, WindowSlotPaytableView.Width),
            Words(node, 0, 34, WindowSlotPaytableView.Width, 92));
        Label Row(int i, int[] dice)
        {
            var row = Kit.Row(node, i, 56, name: $"Row{i}").At(i / 4 * (wide + 20), 136 + i % 4 * 62, wide, 56).Node;
            for (var d = 0; d < dice.Length; d++)
            {
                var face = dice[d];
                Kit.Piece(row, $"Die{d}", (c, r) => Recipes.Dice.Draw(c, r.MidX, r.MidY, r.Height * .62f, face, 0, 0), 8,
                    ("small die", face)).At(8 + d * 34, 11, 34, 34);
            }
            return Kit.Text(row, "", Fonts.Label, Hue.Ink, Align.Left, "Name").At(186, 0, wide - 194, 56);
        }

        (page._quorlDiceText, page._fourOfAKindText, page._largeStraightText, page._smallStraightText) = (Row(0, [6, 6, 6, 6, 6]),
            Row(1, [5, 5, 5, 5, 2]), Row(2, [2, 3, 4, 5, 6]), Row(3, [1, 2, 3, 4, 6]));
        (page._fullHouseText, page._threeOfAKindText, page._twoOfAKindText, page._chanceText) = (Row(4, [4, 4, 4, 2, 2]),
            Row(5, [3, 3, 3, 5, 1]), Row(6, [6, 6, 4, 2, 1]), Row(7, [1, 2, 3, 5, 6]));
        return page;
    }

    public override void SetText(ILocalizationManager localization)
    {
        _titleText.Text = localization.GetTextValue(Stem + "TITLE");
        _titleDescription.Text = Clean(localization, Stem + "DESC");
        Label?[] names =
        [
            _quorlDiceText, _fourOfAKindText, _largeStraightText, _smallStraightText, _fullHouseText, _threeOfAKindText, _twoOfAKindText,
            _chanceText
        ];
        for (var i = 0; i < names.Length; i++)
            if (names[i] is { } name)
                name.Text = Clean(localization, $"{Stem}VALUES_{i + 1}");
    }
}

public sealed class DuziViZovuverPaytableBonusSymbolPageView : PayTablePageView
{
    const string Stem = "LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_2_";
    Label _bonusTitleText = null!, _bonusDescriptionText = null!, _wildTitleText = null!, _wildDescriptionText = null!,
        _freeSpinTitleText = null!, _freeSpinDescriptionText = null!, _freeSpinValueText = null!;

    internal static PayTablePageView Build(Node node)
    {
        var page = node.Add<DuziViZovuverPaytableBonusSymbolPageView>();
        (page._bonusTitleText, page._bonusDescriptionText) = Explained(node, DuziViZovuverSlotMachineView.Theme, 9, 0);
        (page._wildTitleText, page._wildDescriptionText) = Explained(node, DuziViZovuverSlotMachineView.Theme, 0, 1);
        (page._freeSpinTitleText, page._freeSpinDescriptionText) = Explained(node, DuziViZovuverSlotMachineView.Theme, 10, 2);
        page._freeSpinValueText = Kit.Text(node, "", Fonts.Strong, Hue.Ink, Align.Left, "Value").At(150, 366, 600, 24);
        return page;
    }

    public override void SetText(ILocalizationManager localization)
    {
        _bonusTitleText.Text = localization.GetTextValue(Stem + "TITLE_1");
        _bonusDescriptionText.Text = Clean(localization, Stem + "DESC_1");
        _wildTitleText.Text = localization.GetTextValue(Stem + "TITLE_2");
        _wildDescriptionText.Text = Clean(localization, Stem + "DESC_2");
        _freeSpinTitleText.Text = localization.GetTextValue(Stem + "TITLE_3");
        _freeSpinDescriptionText.Text = Clean(localization, Stem + "DESC_3");
        _freeSpinValueText.Text = Clean(localization, Stem + "VALUES_3");
    }
}

public sealed class DuziViZovuverPaytablePrizesPageView : SlotsPaytablePrizesPageView
{
    internal static PayTablePageView Build(Node node)
        => Build<DuziViZovuverPaytablePrizesPageView>(node, DuziViZovuverSlotMachineView.Theme);

    public override void SetText(ILocalizationManager localization)
    {
        prizeDescriptionText.Text = Clean(localization, "LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_3_DISCLAIMER");
        SetSymbolTexts("LB_GUIDE_DUZI_VI_ZOVUVER_SCREEN_3_VALUES_", localization);
    }
}
