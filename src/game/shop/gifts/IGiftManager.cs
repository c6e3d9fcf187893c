namespace Orb.Common.Gift;

public interface IGiftManager
{
    /// <summary>Gifts that wait to be shown.</summary>
    void ShowGiftsIfNeeded();
}
