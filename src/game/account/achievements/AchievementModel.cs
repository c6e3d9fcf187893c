namespace Orb.Bingo.Achievements;

/// <summary>In which sizes there are pictures.</summary>
public enum AchievementImageSize { Giant, Huge, Large, Medium, Small }

/// <summary>Something that can be achieved, or what a player has achieved of it.</summary>
public class AchievementModel
{
    /// <summary>The category of achievements that belong to an event.</summary>
    public const int Event = 68308;

    public int Id { get; init; }

    /// <summary>Numbers of texts.</summary>
    public int Name { get; init; }
    public int Description { get; init; }

    /// <summary>Names of pictures.</summary>
    public int ImageSmall { get; init; }
    public int ImageMedium { get; init; }
    public int ImageLarge { get; init; }

    public int Category { get; init; }

    /// <summary>Whether rounds bring it nearer, not purchases or sign-ins.</summary>
    public bool IsPlayedFor { get; init; }

    /// <summary>The games where it counts.</summary>
    public IReadOnlySet<int> Games { get; init; } = new HashSet<int>();

    /// <summary>When a player has unlocked it.</summary>
    public long Utime { get; set; }

    /// <summary>How far a player has come; null when nobody told.</summary>
    public AchievementProgressModel? Progress { get; set; }
}

/// <param name="UnlockTime">In Unix seconds; 0 is not known.</param>
/// <param name="StatId">What is counted, up to <paramref name="EndValue"/>.</param>
public sealed record AchievementProgressModel(
    int AchievementId,
    int UnlockTime = 0,
    int StatId = 0,
    int Value = 0,
    int EndValue = 0,
    bool EqualTo = false);

/// <summary>The achievements that a player shows others.</summary>
public static class ShowCase
{
    public const int EmptySlot = -1, Slots = 6;

    public static IReadOnlyList<int> Empty { get; } = Parse(null);

    /// <summary>Ids between commas. What can't be read is an empty place, as are those that the text doesn't name.</summary>
    public static IReadOnlyList<int> Parse(string? text)
    {
        var parts = (text ?? "").Split(',');
        return [.. Enumerable.Range(0, Slots).Select(i => i < parts.Length && int.TryParse(parts[i], out var id) ? id : EmptySlot)];
    }
}
