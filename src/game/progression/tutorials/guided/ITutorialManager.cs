namespace Orb.Bingo.Tutorial.Old;

/// <summary>Has things explained where they are, step by step, as the server describes it.</summary>
public interface ITutorialManager
{
    /// <summary>The player has skipped; the buttons of the explanation join in.</summary>
    Action? OnTutorialSkipped { get; set; }

    /// <summary>Setting it skips the current one, and all that would follow until the program ends.</summary>
    bool TutorialSkipped { set; }
    bool NeedShowTutorial { get; set; }

    /// <summary>The one that runs now. Meanwhile, nothing else should come up.</summary>
    TutorialBase? CurrentTutorial { get; }

    /// <summary>Makes an arrow, a host, a button … on the tutorial screen.</summary>
    T CreateTutorialObject<T>() where T : Component;

    bool StartTutorialByTrigger(TutorialEvent trigger, int mode);

    /// <summary>After a lost connection, begins those again that ask for it.</summary>
    void ResetCurrentTutorial();
    void FinishTutorial();

    /// <summary>Counts a start or an end for a group.</summary>
    void IncCount(bool start, int groupId);
}
