using Orb.Bingo.AssetBundles;
using Orb.Game.Kit;

namespace Orb.Bingo.Backgrounds;

/// <summary>Small lights that rise over a scenery, in the colours of a bundle.</summary>
public sealed class MotesOfBundle : Component, IFilledByBundle
{
    const float Height = 750;

    Particles motes = null!;

    [ViewTemplate("bundle/Motes")]
    static Node Build()
    {
        var node = new Node("Motes").Stretch();
        var own = node.Add<MotesOfBundle>();
        own.motes = new Node("Lights", node) { SizeDelta = new(1) }.Add<Particles>();
        var motes = own.motes;
        (motes.Rate, motes.Lifetime, motes.Speed, motes.Size) = (3, (7, 11), (24, 52), (3, 8));
        (motes.Direction, motes.Arc, motes.Area, motes.Flutter, motes.Fading) = (90, 30, new(1300, 260), 14, .5f);
        motes.Node.AnchoredPosition = new(0, -Height / 4);
        return node;
    }

    public void Fill(BundleLooks looks) => motes.Colours = looks.Colours("colours", [Hue.SunLight, Hue.Paper0, Hue.CoralLight]);

    protected override void OnEnable()
    {
        if (Lively.On) motes.Play();
    }
}
