using System.Globalization;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Shop;
using Orb.Framework.Helpshift.Models;
using Orb.Game.Kit;
using R3;

namespace Orb.Common.Game;

/// <summary>The player's coins and level, and the way to the menu, over the side panel.</summary>
public class PlayerBar : Component
{
    [Inject] readonly ICurrentUserCoinsManager coinsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager experienceManager = null!;
    [Inject] readonly IShopManagerBase shopManager = null!;
    [Inject] readonly HelpshiftServiceModel support = null!;

    PillLook coins = null!;
    BingoCoinBalance balance = null!;
    LevelLook level = null!;
    Button menu = null!;
    BadgeLook notificationBadge = null!;

    public event Action? MenuClicked;

    /// <summary>Where coins and experience fly to.</summary>
    public Node Coin => coins.Picture;
    public Node Star => level.Node.Find("Star")!;

    public static PlayerBar Build(Node parent)
    {
        var node = Kit.Group(parent, "Player").At(964, 8, 360, 50);
        var bar = node.Add<PlayerBar>();
        bar.coins = Kit.Pill(node, "coin", "", () => bar.shopManager.ShowShop(ShopTab.Coins), name: "Coins").At(4, 6, 172, 36);
        bar.balance = bar.coins.Node.Add<BingoCoinBalance>();
        bar.balance.txtCoins = bar.coins.Label;
        bar.balance.coin = bar.coins.Picture;
        bar.balance.followTime = .9f;
        bar.balance.followDelay = .6f;
        bar.balance.ForceRemoveCents = true;
        bar.level = Kit.Level(node, 1, 0).At(208, 13, 92, 22);
        bar.menu = Kit.IconButton(node, "menu", clicked: () => bar.MenuClicked?.Invoke(), name: "menu").At(311, 1, 48, 48);
        bar.notificationBadge = Kit.Badge(bar.menu.Node);
        return bar;
    }

    /// <summary>Follows the player from now on.</summary>
    public void Init()
    {
        coinsManager.CoinsAmountChanged += balance.SetCoins;
        balance.SetCoins(coinsManager.GetCoins());
        experienceManager.ExperienceChanged += _ => ShowLevel();
        ShowLevel();
        support.UnreadMessages.Subscribe(UpdateNotificationCount);
    }

    void ShowLevel()
    {
        level.Level = experienceManager.GetLevelExperienceData().Level;
        var share = experienceManager.GetPercentToNextLevel() / 100f;
        Tween.Kill(level);
        if (level.ActiveAndEnabled) Tween.To(() => level.Bar.Value, v => level.Bar.Value = v, share, .6).RealTime().On(level);
        else level.Bar.Value = share;
    }

    public void CelebrateLevel()
    {
        ShowLevel();
        if (Star.ActiveInTree) Star.ScaleTo(1, .8).From(new(1.7f)).Ease(Ease.OutElastic);
    }

    void UpdateNotificationCount(int count)
    {
        notificationBadge.Node.Active = count > 0;
        notificationBadge.Text = count > 0 ? count.ToString(CultureInfo.InvariantCulture) : "";
    }
}
