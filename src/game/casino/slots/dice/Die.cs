using Orb.Game.Kit;
using Recipes = Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.Slots;

/// <summary>One die, lying or rolling to a rest.</summary>
public sealed class Die : Component
{
    static readonly double[] faces = [.09, .2, .33, .48, .66];
    Still look = null!;
    float size;

    public static Die Build(float size)
    {
        var die = new Node("Die") { SizeDelta = new(size, size) }.Add<Die>();
        (die.size, die.look) = (size, Kit.Piece(die.Node, "Look", static (_, _) => { }));
        return die;
    }

    /// <param name="rolls">Comes with a throw.</param>
    public void Show(int face, bool rolls)
    {
        Node.Active = true;
        Node.AnchoredPosition = default;
        Face(face);
        if (!rolls) return;
        Tween.Kill(Node);
        for (var i = 0; i < faces.Length; i++)
        {
            var passing = (face + i) % 6 + 1;
            Tween.Call(faces[i], () => Face(passing)).On(Node);
        }
        Tween.Call(.85, () => Face(face)).On(Node);
        Node.TurnTo(-360, .95).From(0).Ease(Ease.OutCubic);
        Node.MoveTo(default, .95).From(new(-260, 220)).Ease(Ease.OutBounce);
        Node.ScaleTo(1, .95).From(new(1.5f)).Ease(Ease.OutCubic);
    }

    void Face(int face) => look.Show((c, r) => Recipes.Dice.Draw(c, r.MidX, r.MidY, size * .62f, face, 24), size * .2f,
        ("slot die", face, size));
}
