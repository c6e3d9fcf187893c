using Orb.Game.Kit.Gallery;

namespace Orb.Tests.Kits;

public class TemplateTests : IDisposable
{
    /// <summary>Other tests want keys in place of texts.</summary>
    public void Dispose() => new Container().Install<Orb.Bingo.Localization.LocalizationInstaller>();

    public static TheoryData<string> Views()
    {
        return [.. Templates.Paths];
    }

    /// <summary>Each view with its sample data, as <c>--show</c> opens it.</summary>
    [Theory, MemberData(nameof(Views))]
    public void Every_text_can_be_read(string path)
    {
        using var stage = new Stage { PaintsSeldom = true };
        Showcase.Open(stage.World, path);
        stage.Run(1);
        Assert.Empty(TextAudit.Check(stage.World));
    }

    /// <summary>The same words are longer elsewhere.</summary>
    [Theory, MemberData(nameof(Views))]
    public void Texts_have_room_in_every_language(string path)
    {
        foreach (var language in new[] { "de", "es", "fr" })
        {
            Dispose();
            using var stage = new Stage();
            stage.World.Renderer.Paints = false;
            Showcase.Open(stage.World, path, language);
            stage.Run(1);
            Assert.Empty(TextAudit.CheckRoom(stage.World));
        }
    }
}
