namespace Orb.Engine.Tests.Lettering;

static class Fonts
{
    static string File(string name) => Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");

    public static readonly Face Black = Typefaces.Register("Black", File("Nunito_900Black"));
    public static readonly Face Plain = Typefaces.Register("Plain", File("Nunito_700Bold"), bold: Black);
    public static readonly Face Sign = Typefaces.Register("Sign", File("CarterOne_400Regular"), standIn: Black);
}
