namespace Orb.Bingo.IntroVideo;

public interface IIntroVideoManager
{
    /// <summary>It waits for the wheel of fortune.</summary>
    bool IsShowAfterWOF { get; }
    bool TryShowIntroVideoScreen();
}
