using TutorialRecord = com.orbalt.common.nio.cmd.data.Tutorial;

namespace Orb.Bingo.Tutorial.Old;

public enum LogType { Tutorial = 0 }

/// <summary>A moment at which the server may have something explained.</summary>
public class TutorialEvent(string name)
{
    public static readonly TutorialEvent ON_WELCOME_GIFT_OPEN = new("onWelcomeGiftOpen");

    public string Name => name;
}

public class TutorialEventBingo(string name) : TutorialEvent(name)
{
    public static readonly TutorialEventBingo ON_ENTER_WELCOME_SCREEN = new("onEnterWelcomeScreen"),
        ON_CAROUSEL_OPEN = new("onCarouselOpen"), ON_FIRST_BUY_ROUND = new("onFirstBuyRound");
}

public class TutorialGameModes(int code)
{
    public static readonly TutorialGameModes NONE_SPECIFIC = new(0);
    public int Code => code;
}

public class TutorialGameModesBingo(int code) : TutorialGameModes(code)
{
    public static readonly TutorialGameModesBingo MANUAL_CLASSIC = new(1), AUTO_CLASSIC = new(2), SUPER_BINGO = new(3),
        MEGA_BINGO_PARTY = new(4), MEGA_BINGO_MILLIONAIRE = new(5);
}

/// <summary>What the server would have explained, to whom and how often.</summary>
public class STutorialsSync : Message, IMessageSync
{
    public List<TutorialRecord> Tutorials = [];
    public Dictionary<int, TutorialGroup> TutorialGroups = [];
}

public class STutorialSyncHandler() : PlatformSyncHandler<STutorialsSync, STutorials>(Protocol.S_TUTORIALS)
{
    protected override void Fill(STutorialsSync to, STutorials from)
        => (to.Tutorials, to.TutorialGroups) = (from.tutorials ?? [], from.tutorialGroups ?? []);
}
