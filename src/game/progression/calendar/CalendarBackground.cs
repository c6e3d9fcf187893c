using Orb.Bingo.Backgrounds;
using Orb.Game.Kit;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>The promenade behind the cabins. The window shows its middle.</summary>
static class CalendarBackground
{
    [ViewTemplate("background/51/Background")]
    static Node Build()
    {
        var node = new Node("Background").Stretch();
        var background = node.Add<BackgroundView>();
        background.animations = Kit.Scenery(node, new View(Mood.Golden, 366, 528, 614, 1196, 272, 104)).Node;
        Kit.Lights(node, 152, 20, lit: true, middle: -8);
        return node;
    }
}
