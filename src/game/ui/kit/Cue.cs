namespace Orb.Game.Kit;

/// <summary>What pieces of the kit would like to be heard: names of sounds. Whoever plays them listens.</summary>
public static class Cue
{
    public static event Action<string>? Given;
    internal static void Give(string sound) => Given?.Invoke(sound);
}
