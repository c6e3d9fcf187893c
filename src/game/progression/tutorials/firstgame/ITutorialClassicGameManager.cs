using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>The first game of a new player, with everything explained.</summary>
public interface ITutorialClassicGameManager
{
    /// <summary>The player is new and has neither played nor left it.</summary>
    bool CanStartTutorial { get; }
    bool TutorialRunning { get; }
    void StartTutorial();

    /// <summary>Reports the end; whoever calls it closes the room.</summary>
    void StopTutorial(bool skip);
}

/// <summary>The explained game is over, or was left.</summary>
public class ClassicGameTutorialStepPassedSignal : Signal;

public class ClassicGameTutorialStartedSignal : Signal;

/// <summary>A step that the player took, or the tutorial for him.</summary>
public abstract class ClassicGameTutorialAutomaticSignal : Signal
{
    public bool Automatic { get; set; }

    public override void Clear() => Automatic = false;
}

public class ClassicGameTutorialWelcomeStepSignal : ClassicGameTutorialAutomaticSignal;

public class ClassicGameTutorialBoughtFakeCardSignal : ClassicGameTutorialAutomaticSignal;

public class ClassicGameTutorialDaubedCardSignal : ClassicGameTutorialAutomaticSignal;

public class ClassicGameTutorialWonDiagonalSignal : ClassicGameTutorialAutomaticSignal;

public class ClassicGameTutorialWonBingoSignal : ClassicGameTutorialAutomaticSignal;

public class ClassicGameTutorialCompletedSignal : ClassicGameTutorialAutomaticSignal;

/// <summary>The player has left the explained game.</summary>
public class ClassicGameTutorialSkippedSignal : Signal
{
    /// <summary>The step at which he left.</summary>
    public string EventSubType { get; set; } = "";

    public override void Clear() => EventSubType = "";
}
