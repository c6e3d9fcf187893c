namespace Orb.Common.Gift;

public interface IGiftManager
{
    /// <summary>Gifts that wait to be shown.</summary>
    void ShowGiftsIfNeeded();

    /// <summary>Takes a gift that came over the web.</summary>
    void ParseIngameComResponse(Client.nio.ingamecom.Action action);
}
