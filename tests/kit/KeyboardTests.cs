using System.Numerics;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit.Gallery;

namespace Orb.Tests.Kits;

public class KeyboardTests : IDisposable
{
    /// <summary>Other tests want keys in place of texts.</summary>
    public void Dispose() => new Container().Install<Orb.Bingo.Localization.LocalizationInstaller>();

    /// <summary>What can be pressed in a window is reached by the Tab key, and its close button by Escape.</summary>
    [Theory, MemberData(nameof(TemplateTests.Views), MemberType = typeof(TemplateTests))]
    public void Every_window_can_be_used_without_a_pointer(string path)
    {
        using var stage = new Stage { PaintsSeldom = true };
        var view = Showcase.Open(stage.World, path)!;
        if (view.Get<IWindowView>() == null) return;
        stage.Run(.6);
        var pressable = Pressable(stage.World);
        Selection.Select(null);
        var reached = new HashSet<Node>();
        do
        {
            stage.World.Input.KeyDown(Key.Tab);
            stage.Run(.03);
        } while (Selection.Current is { } next && reached.Add(next));
        // At the end of a list its rows may have gone, and there is no way on.
        Assert.Empty(string.Join('\n',
            pressable.Where(n => n.Exists() && n.ActiveInTree && n.Get<Selectable>() is not { Usable: false } && !reached.Contains(n))));

        // Of two windows side by side, one closes. One that can be put aside isn't closed by a press too many.
        var closes = 0;
        Button[] waysOut = [.. view.Parent!.Children.Select(n => Usable(n, "Minimize") ?? Usable(n, "Close")).OfType<Button>()];
        if (waysOut.Length == 0) return;
        foreach (var button in waysOut) button.Clicked += () => closes++;
        stage.World.Input.KeyDown(Key.Escape);
        stage.Run(.03);
        Assert.Equal(1, closes);

        static Button? Usable(Node window, string name) => window.All<Button>().Find(b => b.Node.Name == name && b.Usable);
    }

    static HashSet<Node> Pressable(World world)
    {
        var found = new HashSet<Node>();
        for (var y = 4; y < world.Screen.Y; y += 8)
            for (var x = 4; x < world.Screen.X; x += 8)
                if (Input.Owner<IPointerClick>(world.Renderer.Hit(new Vector2(x, y))?.Node) is { } node
                    && node.Get<Selectable>() is not { Usable: false })
                    found.Add(node);
        return found;
    }
}
