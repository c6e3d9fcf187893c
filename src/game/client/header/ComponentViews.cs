using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Bingo.Header;

/// <summary>A button of the header.</summary>
public class ButtonComponentView : Component
{
    public Button actionButton = null!;

    public virtual void Init(Action? action) => actionButton.Clicked += () => action?.Invoke();
    public virtual void SetActive(bool active) => actionButton.Node.Active = active;
}

/// <summary>Shows a padlock while its feature is still closed.</summary>
public class LockableComponentView : ButtonComponentView
{
    public Picture icon = null!, lockerIcon = null!;
    public SKColor lockColor = SKColors.White.WithAlpha(128), unlockColor = SKColors.White;

    public void SetLockState(bool locked)
    {
        lockerIcon.Enabled = locked;
        icon.Tint = locked ? lockColor : unlockColor;
    }
}

public class InventoryComponentView : LockableComponentView
{
    public Node saleBanner = null!;

    public override void SetActive(bool active) => Node.Active = active;
    public void SetActiveSaleBanner(bool active) => saleBanner.Active = active;
}

/// <summary>A button with a count, which is only there when there is something to count.</summary>
public class CountingComponentView : LockableComponentView
{
    public BadgeLook notification = null!;

    public override void SetActive(bool active) => Node.Active = active;
    public void UpdateUnclaimedRewardCountBadge(int count) => notification.Count = count;
}

public class TeamsComponentViewBase : CountingComponentView;

public class FriendsComponentViewMobile : CountingComponentView;

public class SettingsComponentView : CountingComponentView;

public class DailyMissionsComponentView : CountingComponentView
{
    /// <summary>For players who haven't found the missions yet.</summary>
    public Node highlightNotification = null!;

    public void SetActiveHighlightNotification(bool active) => highlightNotification.Active = active;
}
