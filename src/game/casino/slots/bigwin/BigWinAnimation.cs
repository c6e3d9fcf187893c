using Orb.Common.Util;

namespace Orb.Bingo.Casino.Slots;

/// <summary>Celebrates the largest wins of a machine.</summary>
public class BigWinAnimation : Presenter<BigWinAnimationView>
{
    public BigWinAnimation(BigWinAnimationView overlay) => view = overlay;

    public BigWinAnimationView? GetView() => view;

    /// <param name="winType">0 big, 1 super, 2 mega.</param>
    public void PlayAnimation(int winType, long winnings, Action completed)
    {
        if (view.Exists() && winType is >= 0 and <= 2) view.PlayAnimation(winType, winnings, completed);
    }
}
