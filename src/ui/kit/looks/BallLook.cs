using Orb.Game.Kit.Recipes;

namespace Orb.Game.Kit;

/// <summary>A drawn ball as large as its node. When it rolls, the number turns and the light on the glass stays.</summary>
public sealed class BallLook : Component
{
    int number;
    bool latest, plain;
    Sprite? skin;
    Still? halo, glass, face, shine;

    /// <summary>0: the golden ball.</summary>
    public int Number
    {
        get => number;
        set
        {
            if (number == value && glass != null) return;
            number = value;
            Dress();
        }
    }

    /// <summary>The newest one has a ring of light.</summary>
    public bool Latest { get => latest; set { if (SetField(ref latest, value)) Dress(); } }

    /// <summary>Without columns, as in games of 90 balls: all are blue.</summary>
    public bool Plain { get => plain; set { if (SetField(ref plain, value)) Dress(); } }

    /// <summary>Another picture in place of the glass.</summary>
    public Sprite? Skin { get => skin; set { if (SetField(ref skin, value)) Dress(); } }

    /// <summary>Degrees, clockwise as seen.</summary>
    public float Turn
    {
        get => face == null ? 0 : -face.Node.Rotation;
        set
        {
            if (face != null) face.Node.Rotation = -value;
        }
    }

    /// <summary>Moves it sideways and turns it as far as it really rolls.</summary>
    public void Roll(float distance)
    {
        Node.AnchoredPosition += new System.Numerics.Vector2(distance, 0);
        Turn += distance / (Node.Size.X / 2) * 180 / MathF.PI;
    }

    protected override void OnWake() => Dress();

    void Dress()
    {
        Still Part(string name) => new Node(name, Node).Stretch().Add<Still>();
        halo ??= Part("Halo");
        glass ??= Part("Glass");
        face ??= Part("Number");
        shine ??= Part("Shine");
        var (n, column, picture) = (number, plain ? 0 : -1, skin);
        halo.Node.Active = latest;
        halo.Show(static (c, r) => Ball.Halo(c, r.MidX, r.MidY, r.Width / 2), 30, "halo");
        if (picture != null) glass.Show((c, r) => picture.Draw(c, r), 0, picture);
        else
            glass.Show((c, r) => Ball.Glass(c, r.MidX, r.MidY, r.Width / 2, n, column), 16,
                ("glass", n <= 0 ? -1 : plain ? 0 : Ball.Column(n)));
        face.Show((c, r) => Ball.Face(c, r.MidX, r.MidY, r.Width / 2, n, column), 0, ("face", n, column));
        // The golden ball has no number that a picture would need.
        face.Node.Active = picture == null || n > 0;
        shine.Show(static (c, r) => Ball.Shine(c, r.MidX, r.MidY, r.Width / 2), 0, "shine");
        shine.Node.Active = n > 0;
    }
}
