namespace Orb.Common.Clan;

public interface IClansManager
{
    void OnGameLoaded();
}
