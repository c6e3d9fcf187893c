using Orb.Game.Kit;

namespace Orb.Tests.Kits;

public class GalleryTests
{
    /// <summary>Lists and pools show copies of pieces.</summary>
    [Theory, InlineData("gallery/lobby"), InlineData("gallery/cards"), InlineData("gallery/windows"), InlineData("gallery/shop")]
    public void A_copy_looks_like_its_model(string page)
    {
        using var stage = new Stage();
        Lively.On = false;
        try
        {
            var model = Templates.Build(page, stage.Canvas)!;
            stage.Run(.6);
            using var expected = stage.Picture();
            var copy = model.Clone();
            model.Destroy();
            copy.SetParent(stage.Canvas);
            stage.Run(.6);
            using var seen = stage.Picture();
            var different = 0;
            for (var y = 0; y < seen.Height; y += 2)
                for (var x = 0; x < seen.Width; x += 2)
                {
                    var (a, b) = (expected.GetPixel(x, y), seen.GetPixel(x, y));
                    if (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 60) different++;
                }
            Assert.InRange(different, 0, 50);
        }
        finally { Lively.On = true; }
    }
}
