using Orb.Bingo.Casino;
using Orb.Bingo.Casino.BlackJack;
using Orb.Bingo.Casino.HiLo;
using Orb.Bingo.Casino.VideoPoker;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Game.Tests.Casino;

public class CasinoRuleTests
{
    static CardData[] Hand(string cards) =>
    [
        .. cards.Split(' ').Select(c => new CardData((CardData.Suit)"scdh".IndexOf(c[1]), "23456789TJQKA".IndexOf(c[0]) + 2))
    ];

    [Theory]
    [InlineData("Js Jh 4d 7c 9s", "Js Jh"), InlineData("Ts Th 4d 7c 9s", null), InlineData("As Ah 4d 7c 9s", "As Ah"),
     InlineData("Ks Kh 4d 4c 9s", "Ks Kh 4d 4c")]
    [InlineData("3s 3h 3d 7c 9s", "3s 3h 3d"), InlineData("3s 3h 3d 9c 9s", "3s 3h 3d 9c 9s"), InlineData("3s 3h 3d 3c 9s", "3s 3h 3d 3c"),
     InlineData("Ad 2c 3s 4h 5d", "2c 3s 4h 5d Ad")]
    [InlineData("Th Jh Qh Kh Ah", "Th Jh Qh Kh Ah"), InlineData("2h 5h 9h Jh Kh", "2h 5h 9h Jh Kh"), InlineData("2s 5h 9d Jc Ks", null),
     InlineData("Ks Ah 2d 3c 4s", null)]
    public void The_cards_that_win_are_kept(string hand, string? winning)
        => Assert.Equal(winning == null ? null : Hand(winning), VideoPokerWinChecker.WinningHand(Hand(hand)));

    [Theory]
    [InlineData(new[] { 11, 6 }, 17), InlineData(new[] { 11, 6, 10 }, 17), InlineData(new[] { 11, 11, 9 }, 21),
     InlineData(new[] { 11, 13, 5 }, 16), InlineData(new[] { 10, 11 }, 21)]
    public void An_ace_counts_eleven_as_long_as_it_can(int[] worths, int value) => Assert.Equal(value, BlackJackCardsManager.Count(worths));

    [Fact]
    public void A_guess_has_one_direction_and_one_colour()
    {
        var guess = new HiLoSettings();
        Assert.Equal(HiLoSettings.None, guess.BetType);
        guess.Higher();
        guess.Lower();
        Assert.Equal(HiLoSettings.L, guess.BetType);
        guess.Red();
        guess.Black();
        Assert.Equal(HiLoSettings.L_B, guess.BetType);
        guess.Lower();
        Assert.Equal(HiLoSettings.B, guess.BetType);
        guess.Higher();
        guess.Red();
        Assert.Equal(HiLoSettings.H_R, guess.BetType);
    }

    [Theory]
    [InlineData("<h>One<h>first", "One=first"), InlineData("Welcome\n<h>One<h>first", "=Welcome|One=first"),
     InlineData("<h>Alone", "Alone=")]
    public void A_help_text_falls_into_headers_and_paragraphs(string text, string fields) => Assert.Equal(fields,
        string.Join('|', WindowHelpPageView.Cut(text).Select(f => $"{f.Header}={f.Text}")));
}
