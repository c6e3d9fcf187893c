namespace Orb.Bingo.Campaigns.Overlay;

public interface ICampaignsOverlayManager
{
    void EnableDisableCampaignsWindow(bool enable);
    void TryShowOverlays();
}
