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
        motes.Rate = 3;
        motes.Lifetime = (7, 11);
        motes.Speed = (24, 52);
        motes.Size = (3, 8);
        motes.Direction = 90;
        motes.Arc = 30;
        motes.Area = new(1300, 260);
        motes.Flutter = 14;
        motes.Fading = .5f;
        motes.Node.AnchoredPosition = new(0, -Height / 4);
        return node;
    }

    public void Fill(BundleLooks looks) => motes.Colours = looks.Colours("colours", [Hue.SunLight, Hue.Paper0, Hue.CoralLight]);

    protected override void OnEnable()
    {
        if (Lively.On) motes.Play();
    }
}
