namespace Orb.Game.Kit;

/// <summary>Type scale. Sign is the painted-sign face for titles; everything else is Nunito.</summary>
public static class Fonts
{
    public static readonly TextStyle
        Jumbo = new(Face.Sign, 64), Display = new(Face.Sign, 44), Title = new(Face.Sign, 28), Subtitle = new(Face.Sign, 22),
        Amount = new(Face.Black, 30), Heading = new(Face.Black, 21), Button = new(Face.Black, 20),
        Strong = new(Face.Extra, 17), Body = new(Face.Bold, 17), Label = new(Face.Extra, 15), Small = new(Face.Extra, 13);
}

/// <summary>Spacing and radii, in canvas units.</summary>
public static class Unit
{
    public const float Xs = 4, S = 8, M = 12, L = 16, Xl = 24;
    public const float RadiusS = 8, RadiusM = 14, RadiusL = 22;
}
