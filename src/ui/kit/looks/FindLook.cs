using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>The place of a thing to collect: in colour once it is found, before that only its shade.</summary>
public sealed class FindLook : Component
{
    Still ground = null!;

    /// <summary>The thing itself.</summary>
    public Picture Picture { get; private set; } = null!;

    public FindLook Build()
    {
        ground = Kit.Piece(Node, "Ground", static (_, _) => { });
        var place = Kit.Group(Node, "Thing");
        (place.AnchorMin, place.AnchorMax) = (new(.14f), new(.86f));
        Picture = place.Add<Picture>();
        (Picture.KeepAspect, Picture.WashTone) = (true, Find.Shade);
        Show(found: false);
        return this;
    }

    /// <param name="fresh">Found since the player last looked.</param>
    public void Show(bool found, bool fresh = false)
    {
        ground.Show((c, r) => Find.Slot(c, r, found, fresh), 18, ("find", found, fresh));
        Picture.Wash = found ? 0 : 1;
    }
}
