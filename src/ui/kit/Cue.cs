namespace Orb.Game.Kit;

/// <summary>What pieces of the kit would like to be heard: names of sounds. Whoever plays them listens.</summary>
public static class Cue
{
    /// <summary>With its pitch: 1 as it was recorded.</summary>
    public static event Action<string, float>? Given;
    public static void Give(string sound, float pitch = 1) => Given?.Invoke(sound, pitch);

    /// <summary>The pitch of one note in a row of quick ones. They climb a scale in which all notes sound well together.</summary>
    public static float Climb(int step) => scale[Math.Clamp(step, 0, scale.Length - 1)];
    static readonly float[] scale = [1, 9 / 8f, 5 / 4f, 3 / 2f, 5 / 3f, 2];
}
