namespace Orb.Bingo.TutorialTooltip;

public interface ITooltipTutorialManager
{
    /// <summary>Above all content; the explaining notes hang on it.</summary>
    Node? OverlayLayer { set; }
}
