using Orb.Common.GlobalEvent;
using Orb.Game.Kit;

namespace Orb.Common.Missions;

/// <summary>
/// The way to the event in the header, with the number of rewards that wait there. Without an event there is none.
/// </summary>
public class MissionEventEntryButton : Component
{
    Button button = null!;
    Picture eventImage = null!;
    BadgeLook buttonEventNotification = null!;
    [NotCopied] IGlobalEventManager? globalEventManager;

    public static MissionEventEntryButton Build(Node row)
    {
        var button = Kit.HeaderIcon(row, "regatta", name: "event");
        var view = button.Node.Add<MissionEventEntryButton>();
        (view.button, view.eventImage) = (button, button.Node.Find("Icon")!.Get<Picture>()!);
        view.buttonEventNotification = Kit.Badge(button.Node, dx: -6, dy: -30);
        return view;
    }

    protected override void OnStart()
    {
        globalEventManager = Container.Root?.TryResolve<IGlobalEventManager>();
        button.Clicked += OnClick;
        if (globalEventManager != null)
        {
            globalEventManager.OnChangeEventStatus += OnStatusChanged;
            globalEventManager.OnTimerEnd += OnStatusChanged;
            globalEventManager.OnRewardClaimed += UpdateCount;
        }
        OnStatusChanged();
    }

    protected override void OnDestroy()
    {
        if (globalEventManager == null) return;
        globalEventManager.OnChangeEventStatus -= OnStatusChanged;
        globalEventManager.OnTimerEnd -= OnStatusChanged;
        globalEventManager.OnRewardClaimed -= UpdateCount;
    }

    void OnStatusChanged()
    {
        var enabled = globalEventManager is { Enabled: true };
        if (enabled && !Node.Active)
            globalEventManager!.GlobalEventFactory?.GetEventSprite(ShowPicture, inHeader: true);
        Node.Active = enabled;
        if (enabled) UpdateCount(0);
    }

    /// <summary>Without one of its own the event has the usual picture.</summary>
    void ShowPicture(Sprite? picture)
    {
        if (picture != null && !Destroyed) eventImage.Sprite = picture;
    }

    void UpdateCount(long claimed) => buttonEventNotification.Count = globalEventManager!.ReadyToClaimedMissionsCount;

    void OnClick()
    {
        if (globalEventManager is { Enabled: true }) globalEventManager.OpenEventScreen();
    }
}
