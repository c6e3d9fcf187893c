using Orb.Game.Kit;

namespace Orb.Bingo.Backgrounds;

/// <summary>The pier at different hours.</summary>
static class PierBackgrounds
{
    [ViewTemplate("Background"), ViewTemplate("background/1/Background")]
    static Node Evening() => Build(View.Lobby);

    [ViewTemplate("background/2/Background")]
    static Node Night() => Build(View.LobbyNight);

    static Node Build(View view)
    {
        var node = new Node("Background").Stretch();
        var background = node.Add<BackgroundView>();
        background.animations = Kit.Scenery(node, view).Node;
        Kit.Lights(node, 66, 20, view.Mood.Lit, middle: 22);
        Kit.Shade(node, 600);
        return node;
    }
}
