namespace Orb.Bingo.Tutorial.Old;

public class TutorialEvent;

/// <summary>An explanation. Screens leave under a key what it may point at.</summary>
public abstract class TutorialBase
{
    protected static Dictionary<string, object> ObjectsToOperate { get; } = [];

    public static void AddObjectToOperate(string key, object thing) => ObjectsToOperate[key] = thing;
}

public class TutorialEventBingo : TutorialEvent
{
    public static readonly TutorialEventBingo ON_CAROUSEL_OPEN = new(), ON_FIRST_BUY_ROUND = new();
}

/// <summary>Explains things when the player first meets them.</summary>
public interface ITutorialManager
{
    /// <summary>The one that runs now.</summary>
    object? CurrentTutorial { get; }

    bool StartTutorialByTrigger(TutorialEvent trigger, int mode);
    void ResetCurrentTutorial();
    void IncCount(bool start, int groupId);
}

public static class TutorialRoomlistMobile
{
    /// <summary>The group whose end is still to be counted; -1 is none.</summary>
    public static int tutorialIdToBeFinished = -1;
}

public class TutorialGameModes(int code)
{
    public static readonly TutorialGameModes NONE_SPECIFIC = new(0);
    public int Code => code;
}
