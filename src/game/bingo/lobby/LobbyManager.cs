using Orb.Common.Client;

namespace Orb.Bingo.Lobby;

public class LobbyManager : ILobbyManager
{
    const string Manual = "USER_CFG_MANUAL_SCROLL_PRICE", Auto = "USER_CFG_AUTO_SCROLL_PRICE";

    public int LobbyScrollSavedPriceManual { get => Env.GetInt(Manual, -1); set => Env.SetUserValue(Manual, value, true, false); }
    public int LobbyScrollSavedPriceAuto { get => Env.GetInt(Auto, -1); set => Env.SetUserValue(Auto, value, true, false); }
}
