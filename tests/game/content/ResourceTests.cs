/*
 * Checks which registered template path a bare prefab name leads to on a phone and on Windows.
 * Registrations are not taken back, so each case uses a name of its own, X1 to X7.
 */
using Orb.Bingo.Resource;
using Orb.Common.Client;

namespace Orb.Game.Tests.Content;

public sealed class ResourceTests : IDisposable
{
    /// <summary>
    /// The platform flag is static and would otherwise carry over to other tests.
    /// </summary>
    public void Dispose() => Env.IsWindows = false;

    /// <summary>
    /// On a phone "mobile/common" wins for X1, and a web template is not accepted for X4. Windows
    /// does accept web, but prefers its own folder or suffix: X7_windows beats
    /// Prefabs/Bingo/common/X7. A full path such as "prefabs/x3" matches regardless of case and
    /// comes back as it was asked for.
    /// </summary>
    [Theory]
    [InlineData("phone", "Prefabs/Common/X1 Prefabs/Bingo/mobile/common/X1 Prefabs/Bingo/mobile/tablet/X1", "X1",
        "Prefabs/Bingo/mobile/common/X1")]
    [InlineData("phone", "Prefabs/Minigames/common/X2 Prefabs/Bingo/web/X2", "X2", "Prefabs/Minigames/common/X2"),
     InlineData("phone", "Prefabs/X3", "prefabs/x3", "prefabs/x3")]
    [InlineData("phone", "Prefabs/Bingo/web/X4", "X4", null),
     InlineData("windows", "Prefabs/Bingo/X5 Prefabs/Common/web/X5_web", "X5", "Prefabs/Common/web/X5_web")]
    [InlineData("windows", "Prefabs/Bingo/web/X6 Prefabs/Bingo/windows/X6", "X6", "Prefabs/Bingo/windows/X6"),
     InlineData("windows", "Prefabs/Bingo/common/X7 X7_windows", "X7", "X7_windows")]
    public void The_most_fitting_template_wins(string platform, string templates, string name, string? path)
    {
        foreach (var template in templates.Split(' ')) Templates.Register(template, () => new Node());
        Env.IsWindows = platform == "windows";
        Assert.Equal(path, new BingoResourceManager().GetPrefabPath(name));
    }
}
