namespace Orb.Bingo.Campaigns.Overlay;

/// <summary>Shows the pictures with which campaigns announce themselves, each as often as it wants.</summary>
public interface ICampaignsOverlayManager
{
    event Action<IReadOnlyList<OverlayFeature>>? CampaignOverlaysUpdated;

    /// <summary>Off: something else has the screen for itself.</summary>
    void EnableDisableCampaignsWindow(bool enable);
    void TryShowOverlays();
}
