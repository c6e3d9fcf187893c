/*
 * Shows the scenery of the lobby and the casino with nothing before it.
 */
namespace Orb.Game.Kit.Gallery;

static class SceneryPage
{
    [ViewTemplate("gallery/scenery")]
    public static Node Build() => Page.Pier("Scenery", View.Lobby);

    [ViewTemplate("gallery/night")]
    public static Node Night() => Page.Pier("Night", View.Casino);
}
