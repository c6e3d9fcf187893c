using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.PlayerList.Experience;
using Orb.Common.AvatarSquare;
using Orb.Common.CurrentUser;

namespace Orb.Common.Client.gui.ugui;

/// <summary>
/// The usual facts about a player. Each part may be missing; experience and balance are always those of the player at this machine.
/// </summary>
public class PlayerInfoView : RectTransformPanel
{
    public IAvatarImage? avatar;
    public AvatarFrameView? avatarFrame;
    public IText? nameLabel, level, balance;
    public SpecIconImage? specIcon;
    public Slider? experience;

    /// <summary>Large amounts in thousands or millions.</summary>
    public bool abbreviateBalance;
    public Node? hourlyGiftFlightTarget, levelFlightTarget, coinsFlightTarget;

    public Node? HourlyGiftFlightTarget => hourlyGiftFlightTarget;
    public Node? LevelFlightTarget => levelFlightTarget;
    public Node? CoinsFlightTarget => coinsFlightTarget;

    static T Service<T>() => Container.Root.Resolve<T>();

    public void SetPlayerInfo(BasicPlayer player)
    {
        if (avatar != null) player.ApplyAvatar(avatar);
        avatarFrame?.SetFrame(player);
        if (nameLabel != null) nameLabel.Text = player.Name;
        if (specIcon != null) player.ApplyIcon(specIcon);
        if (level != null) level.Text = $"{Service<IPlayerListExperienceManager>().GetLevelExperienceData(player.Id).Level}";
        if (experience != null) experience.SetWithoutEvent(Service<ICurrentUserExperienceManager>().GetPercentToNextLevel() / 100f);
        SetBalance(player);
    }

    public virtual void SetBalance(BasicPlayer player)
    {
        if (balance == null) return;
        var coins = Service<ICurrentUserCoinsManager>().GetCoins();
        balance.Text = abbreviateBalance ? CoinsExtensions.MoneyToAbbreviatedString(coins) : CoinsExtensions.MoneyToString(coins);
    }
}
