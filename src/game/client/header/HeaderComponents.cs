using System.Numerics;
using Orb.Bingo.IAP;
using Orb.Bingo.Winners;

namespace Orb.Bingo.Header;

public enum LogType { Header = 0, HeaderDailyMissions = 1, HeaderFullScreen = 2 }

/// <summary>One element of the header.</summary>
public interface IHeaderComponent
{
    void Show();
    void Hide();
}

/// <summary>Its feature opens with a level.</summary>
public interface ILockableComponent
{
    void UpdateLockState();
}

public interface IPlayerInfoComponent : IHeaderComponent
{
    void OpenPlayerInfoWindow();
    void SetAvatar();
    void SetFrame(Flags membership);
    void SetAvatarFrame();
}

public interface IExperienceComponent : IHeaderComponent
{
    void SetLevel(int level);
    void SetProgress(int percent);
}

public interface ICoinsComponent : IHeaderComponent, Orb.Framework.Clearable.IClearable, IDisposable
{
    void DisableSale();
    void BuyCoins();
    void SaleCoins();
    void UpdateSale(OrbaltPurchaseType type, int value);
    void OnSetPromotionTimer(long remainingTime);
    void OnSetPromotion(string headerText);
    void SetCoinsWithAnimation(BingoPrizeType type, long winst, long fromBalance, bool countTowardsCurrentBalance);
}

public interface ICardsComponent : IHeaderComponent
{
    bool IsEnable { get; }
    void BuyCards();
    void SaleCards();
    void UpdateVouchers();
    void UpdateSale(OrbaltPurchaseType type, int value);
    void OpenVouchersInventory();
    void DisableSale();
}

public interface IMissionsComponent : IHeaderComponent;

public interface IFriendsComponent : IHeaderComponent
{
    void OpenFriendsWindow(bool value);
    void UpdateFriendsOnline(int value);
}

public interface IInventoryComponent : ILockableComponent, IHeaderComponent
{
    void OpenInventoryWindow();
    void UpdateSale();
}

public interface IClansComponent : ILockableComponent, IHeaderComponent
{
    void OpenClansWindow();
}

public interface ITeamsComponent : ILockableComponent, IHeaderComponent
{
    void OpenTeamsWindow();
}

public interface IMiniGamesComponent : ILockableComponent, IHeaderComponent
{
    void OpenMiniGames();
    void TryShow(int level);
}

/// <summary>Where rewards fly to, in the world.</summary>
public interface IFlyTargetsComponent : IHeaderComponent
{
    Vector2 CoinsFlightTarget { get; }
    Vector2 HourlyGiftFlightTarget { get; }
    Vector2 UnlockFlightTarget { get; }
}
