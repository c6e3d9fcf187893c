using SkiaSharp;

namespace Orb.Engine.Tests.Lettering;

public class ShaperTests
{
    static readonly TextStyle plain = new(Fonts.Plain, 20);

    [Theory]
    [InlineData("Office", 6)]                       // a ligature still has six places
    [InlineData("👨‍👩‍👧👍🏽🇩🇪", 3)]
    [InlineData("e\u0301a", 2)]
    public void Every_letter_has_a_place_of_its_own(string text, int letters)
    {
        var shaped = Shaper.Shape(text, plain);
        var places = Enumerable.Range(0, text.Length).Where(i => shaped.WidthOf(i) > 0).Select(shaped.Left).ToArray();
        Assert.Equal(letters, places.Distinct().Count());
        Assert.Equal(places.Order(), places);
        Assert.Equal(shaped.Width, Enumerable.Range(0, text.Length).Sum(shaped.WidthOf), 3);
    }

    [Fact]
    public void Texts_read_to_the_left_run_leftwards_and_their_numbers_do_not()
    {
        const string text = "אב 12 גד";
        var shaped = Shaper.Shape(text, plain);
        var visual = Enumerable.Range(0, text.Length).OrderBy(shaped.Left).Select(i => text[i]);
        Assert.Equal("דג 12 בא", string.Concat(visual));
    }

    [Fact]
    public void A_title_with_a_letter_that_its_face_lacks_changes_hands_as_a_whole()
    {
        Assert.Equal(new TextStyle(Fonts.Black, 20).Measure("Łąka"), new TextStyle(Fonts.Sign, 20).Measure("Łąka"));
        Assert.NotEqual(new TextStyle(Fonts.Black, 20).Measure("Gold"), new TextStyle(Fonts.Sign, 20).Measure("Gold"));
    }

    [Theory]
    [InlineData(500, 1)]
    [InlineData(200, .85)]                          // shrunk
    [InlineData(100, 0)]                            // cut
    public void A_line_never_leaves_its_width(float max, double least)
    {
        const string text = "Winners of the round 🎉";
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        var (own, shown) = (plain.Measure(text), surface.Canvas.Write(text, 0, 0, plain, SKColors.White, max: max));
        Assert.InRange(shown, own * least, Math.Min(own, max + .5f));
    }

    [Fact]
    public void Emoji_are_drawn_in_colour_whatever_the_ink()
    {
        using var surface = SKSurface.Create(new SKImageInfo(40, 40));
        surface.Canvas.Write("❤", 5, 30, plain.At(30), SKColors.Lime);
        using var pixels = surface.PeekPixels();
        var middle = pixels.GetPixelColor(20, 20);
        Assert.True(middle.Red > 180 && middle.Green < 90, middle.ToString());
    }
}
