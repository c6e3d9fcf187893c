namespace Orb.Tests.Kits;

public class GalleryTests
{
    public static TheoryData<string> Pages()
    {
        Templates.Scan(typeof(Game.Assets).Assembly);
        return [.. Templates.Paths.Where(p => p.StartsWith("gallery", StringComparison.Ordinal))];
    }

    [Theory, MemberData(nameof(Pages))]
    public void Every_text_can_be_read(string page)
    {
        using var stage = new Stage();
        Templates.Build(page, stage.Canvas);
        stage.Run(.5);
        Assert.Empty(TextAudit.Check(stage.World));
    }
}
