namespace Orb.Common.WheelOfFortune;

public interface IWheelOfFortuneManager
{
    event Action? SettingsUpdated;
    event Action? SpinsUpdated;
    void ShowWheelByExternalAction(string wheelName);
}
