namespace Orb.Bingo.LiveBingo;

/// <summary>The live game that is announced or running, as the operator describes it. Any part may be missing.</summary>
public class LiveBingoResponse
{
    public Settings? settings;

    /// <summary>The player's own; missing until he has claimed his card.</summary>
    public UserData? userData;
    public LiveEventData? liveEventData;
}

public class Settings
{
    /// <summary>"inactive", "precountdown", "countdown", "live" or "started".</summary>
    public string? status;
    public PrizeData? prizeData;

    /// <summary>Places of the pattern: 0 to 23, row by row, the free centre left out.</summary>
    public int[]? cardPattern;
    public string? streamURL, streamPreviewImageURL, chatIRCChannel;
    public int secondsToStart;
}

public class PrizeData
{
    public PrizeInfo? horizontal, vertical, diagonalLR, diagonalRL, pattern, bingo, goldenBall;
}

public class PrizeInfo
{
    /// <summary>"playmoney", "surprise" or something else.</summary>
    public string? type;
    public int quantity;

    /// <summary>How many times it must be drawn; 0 when that isn't counted.</summary>
    public int drawMax;
}

/// <summary>Five rows of five numbers; the one in the middle means nothing.</summary>
public class UserData
{
    public string[][]? card;
}

/// <summary>What has happened so far, the oldest first.</summary>
public class LiveEventData
{
    /// <summary>A number, or "G" for a golden ball.</summary>
    public string[]? balls;

    /// <summary>Names of prizes that somebody has won.</summary>
    public string[]? winConditionsMet;
    public string[]? notifications;
}

public class ClaimCardResponse
{
    public string? result;
    public string[]? errors;
    public string[][]? card;
}
