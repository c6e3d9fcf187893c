using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>The first game of a new player, with everything explained.</summary>
public interface ITutorialClassicGameManager
{
    bool CanStartTutorial();
    void StartTutorial();

    bool TutorialRunning { get; }
}

/// <summary>The explained game is over, or was left.</summary>
public class ClassicGameTutorialStepPassedSignal : Signal;
