namespace Orb.Bingo.Casino.Slots;

/// <summary>Sounds and pauses of the machines. A table's first row holds for all that have none of their own.</summary>
public abstract record CommonSettings(string name)
{
    // name, spin loop, start and stop volume, the last reel and plays of the loop, plays of the start, most at once
    public static readonly SpinReelVars[] spinReelVars =
    [
        new("default", .5f, .5f, .35f, 5, 1, 1), new("11", .5f, .5f, .35f, 4, 1, 1), new("14", .5f, .5f, .35f, 3, 1, 1),
        new("15", .5f, .5f, .35f, 3, 1, 1)
    ];

    // name, volume, seconds in which it comes up
    public static readonly MusicVars[] musicVars =
    [
        new("default", .6f, 3), new("1", .6f, 3), new("2", .6f, 3), new("4", .6f, 3), new("5", .6f, 4), new("6", .6f, 4), new("7", .6f, 3),
        new("8", .6f, 2), new("9", .6f, 2), new("10", .6f, 3),
        new("14", .6f, 1.5f), new("15", .6f, 1.5f),
    ];

    public static readonly IntroVars[] introVars = [new("default", .5f), new("5", .8f)];

    public static readonly FreeSpinsDelay[] freeSpinsDelay =
    [
        new("default", 1, 1), new("1", 3, 3), new("2", 8, 3), new("3", 10, .2), new("4", 8, 3.5), new("5", 3, 2), new("6", 1, 1),
        new("7", 5, 3), new("8", .01, .01), new("9", 2, 2), new("10", 3.6, 2.6),
        new("13", 2.15, 1),
    ];

    public static readonly BonusPickDelay[] bonusPickDelay =
        [new("default", .6, 3, 1), new("1", .6, 4, 1), new("4", .6, 6, 1), new("9", .6, 2.6, 1), new("13", 0, 0, 1.5)];
    public static readonly BonusPickSpinreels[] bonusPickSpinreels = [new("default", 220, 0), new("default", 320, 0)];

    /// <summary>Empty: the machine has music of its own.</summary>
    public static readonly ThemeSong[] themeSongs =
        [new("default", ""), new("14", "mus_slot_default_lp"), new("15", "mus_slot_default_lp")];

    /// <summary>The row of a machine.</summary>
    public static T Of<T>(T[] rows, int slotId) where T : CommonSettings => rows[HandleArrays.isIncluded(rows, slotId)];
}

public static class HandleArrays
{
    /// <summary>The place of a machine's row; 0 when it has none.</summary>
    public static int isIncluded(IReadOnlyList<CommonSettings> rows, int slotId)
    {
        var id = $"{slotId}";
        for (var i = 0; i < rows.Count; i++)
            if (rows[i].name == id)
                return i;
        return 0;
    }
}

/// <param name="loop">Also the number of the last reel: with it the sound of spinning ends.</param>
/// <param name="maxf">Set: the music follows free spins when the machine opens.</param>
public record SpinReelVars(
    string name,
    float spinloopvol,
    float spinstartvol,
    float spinstopvol,
    int loop,
    int spinloop,
    int lg,
    int? maxf = null) : CommonSettings(name);

public record MusicVars(string name, float vol, float duration = 0, float delay = 0, float startvol = 0, int loop = 999, int lg = 1)
    : CommonSettings(name);

public record AmbienceSXFVars(string name, float vol) : MusicVars(name, vol);

public record IntroVars(string name, float vol) : MusicVars(name, vol, loop: 1);

/// <summary>Seconds until play goes on.</summary>
public record FreeSpinsDelay(string name, double enter, double exit) : CommonSettings(name);

public record BonusPickDelay(string name, double enter, double result, double exit) : CommonSettings(name);

public record BonusPickSpinreels(string name, double speed, double delay) : CommonSettings(name);

public record ThemeSong(string name, string song) : CommonSettings(name);
