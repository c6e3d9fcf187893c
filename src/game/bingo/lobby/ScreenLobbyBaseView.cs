using Orb.Common.Client.gui.ugui;

namespace Orb.Bingo.Lobby;

public class ScreenLobbyBaseView : RectTransformPanel
{
    /// <summary>A background stands, with this id.</summary>
    public event Action<int>? BackgroundUpdated;
    protected void OnBackgroundUpdated(int id) => BackgroundUpdated?.Invoke(id);
}
