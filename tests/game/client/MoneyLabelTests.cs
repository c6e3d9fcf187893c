using Orb.Bingo.Coins;
using Orb.Common.Client.engine;

namespace Orb.Game.Tests.Client;

public class MoneyLabelTests
{
    [Theory]
    [InlineData(12_345_678, 0, false, "1,235", "1.23K"), InlineData(12_345_678, 2, true, "1,234.57", "1.23K"),
     InlineData(10_000, 2, true, "1", "1.00"), InlineData(5000, 0, false, "1", "0.50")]
    [InlineData(-1, 2, false, "-1", "-1"), InlineData(9_999_999, 0, false, "1,000", "1,000.00"),
     InlineData(19_999_990_000, 0, false, "1,999,999", "2.00M")]
    public void Amounts(long money, int decimals, bool optional, string text, string abbreviated) =>
        Assert.Equal((text, abbreviated),
            (CoinsExtensions.MoneyToString(money, decimals, optional), CoinsExtensions.MoneyToAbbreviatedString(money)));

    [Theory]
    [InlineData(7, true, " 123456", ".", ","), InlineData(6, true, "123456", ".", ","), InlineData(5, true, "23456", ".", ""),
     InlineData(7, false, "   1234", ",", "")]
    public void Every_digit_has_its_place(int places, bool cents, string digits, string point, string comma)
    {
        using var world = new World();
        var node = new Node("Label", world.Root);
        Label Letter() => new Node("Letter", node).Add<Label>();
        var label = node.Add<MoneyLabelPart>();
        (label.letters, label.decimalSymbol, label.groupingSymbol, label.forceRemoveCent) =
            ([.. Enumerable.Range(0, places).Select(_ => Letter())], Letter(), Letter(), true);
        label.setShowCents(cents);
        label.setValue("C 1,234.56");
        Assert.Equal((digits, point, comma),
            (string.Concat(label.letters.Select(l => l.Text)), label.decimalSymbol.Text, label.groupingSymbol.Text));
    }

    [Fact]
    public void Characters_can_have_fixed_widths()
    {
        using var world = new World();
        var label = new Node("Label", world.Root).Add<ForcedSpacingMoneyLabelPart>();
        label.label = label.Node.Add<Label>();
        label.characterSpacing = [30, 30, 20];
        label.setValue("C 12");
        Assert.Equal("<mspace=30> 1<mspace=20>2", label.label.Text);
    }

    [Theory]
    [InlineData("$ 12,345.67", "$[|]12,345.67"), InlineData("$ 5.00", "$[|][|][|]#[|][|]5.00"), InlineData("$ 5", "$[|][|][|]#[|][|]0.05")]
    public void Missing_digits_keep_their_room(string text, string shown)
    {
        using var world = new World();
        var label = new Node("Label", world.Root).Add<WinningMoneyLabelPart>();
        label.label = label.Node.Add<Label>();
        label.allowOtherNonNumericCharacters = label.allowGroupingCharacters = true;
        (label.insteadDigitSpacing, label.insteadSeparatorSpacing) = (9, 8);
        label.setValue(text);
        var seen = label.label.Text.Replace("<space=9>", "[|]").Replace("<space=8>", "#").Replace("<space=0>", "")
            .Replace("<space=0px>", "");
        Assert.Equal(shown, seen);
    }
}
