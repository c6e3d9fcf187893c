namespace Orb.Game.Kit;

/// <summary>The two hands of the game: Carter One for painted signs, Nunito in three weights for everything else.</summary>
public static class Faces
{
    static string File(string name) => Assets.Find("fonts", name + ".ttf");

    public static readonly Face Black = Typefaces.Register("Black", File("Nunito_900Black"));
    public static readonly Face Extra = Typefaces.Register("Extra", File("Nunito_800ExtraBold"), bold: Black);
    public static readonly Face Bold = Typefaces.Register("Bold", File("Nunito_700Bold"), bold: Black);

    /// <summary>A title for which it lacks a letter is set in Nunito as a whole.</summary>
    public static readonly Face Sign = Typefaces.Register("Sign", File("CarterOne_400Regular"), standIn: Black);

    /// <summary>In texts, sprite 0 is the coin.</summary>
    static Faces() => TextSprites.Default.Add(new TextSprite("coin", static () => Pictures.Get("icons/coin")));
}

/// <summary>The type scale.</summary>
public static class Fonts
{
    public static readonly TextStyle
        Jumbo = new(Faces.Sign, 64), Display = new(Faces.Sign, 44), Title = new(Faces.Sign, 28), Subtitle = new(Faces.Sign, 22),
        Amount = new(Faces.Black, 30), Heading = new(Faces.Black, 21), Button = new(Faces.Black, 20),
        Strong = new(Faces.Extra, 17), Body = new(Faces.Bold, 17), Label = new(Faces.Extra, 15), Small = new(Faces.Extra, 13);
}

/// <summary>Radii, in canvas units.</summary>
public static class Unit
{
    public const float RadiusM = 14, RadiusL = 22;
}
