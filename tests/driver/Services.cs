using Orb.Bingo.Common.DI;

namespace Orb.Driver;

/// <summary>Plays call these by their bare names.</summary>
public static class Services
{
    /// <summary>What the running game knows, for plays that can't see it on the screen.</summary>
    public static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    /// <summary>Keeps a picture if PICTURES names a folder for it.</summary>
    /// <param name="after">Seconds that the game goes on first, until everything is in its place.</param>
    public static void Save(Play play, string name, double after = 0)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is not { } folder) return;
        if (after > 0) play.Wait(after);
        play.Save(Path.Combine(folder, name + ".png"));
    }
}
