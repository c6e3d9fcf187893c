using Orb.Game.Kit;

namespace Orb.Bingo.Game;

/// <summary>What lies behind the cards where a room's theme has nothing of its own.</summary>
static class GameBackgrounds
{
    [ViewTemplate("game/Background")]
    static Node Sea()
    {
        var node = new Node("Background").Stretch();
        Kit.Backdrop(node);
        return node;
    }
}
