using Orb.Bingo.Experience;
using Orb.Bingo.Game;

namespace Orb.Bingo.CurrentUser.Experience.Room;

public class CurrentUserExperienceRoomManager(ICurrentUserExperienceManager _experience, IBingoExperienceCalculator _calculator)
    : ICurrentUserExperienceRoomManager
{
    public int GetRoomUnlockLevel(int joinPrice, int unlockLevel, DaubingMode daubingMode) =>
        _calculator.GetRoomUnlockLevel(joinPrice, unlockLevel, _experience.GetLevelExperienceData().Level, _experience.GetSegment(),
            daubingMode);

    public int GetFirstUnlockRoomLevel(int cardPrice) => _calculator.GetFirstUnlockRoomLevel(cardPrice, _experience.GetSegment());
    public int GetRoomMaxLevel(int joinPrice, int maxLevel) => _calculator.GetRoomMaxLevel(joinPrice, maxLevel, _experience.GetSegment());
    public int GetRoomMinLevel(int joinPrice, int minLevel) => _calculator.GetRoomMinLevel(joinPrice, minLevel, _experience.GetSegment());
}

public class CurrentUserExperienceInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserExperienceRoomManager>();
}
