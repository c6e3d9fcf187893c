using Orb.Framework.WindowSystem;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>Opens the windows of one kind of missions; null where there is none.</summary>
public interface IMissionManager
{
    IWindowController? OpenMissionsPopUp();
    void CloseMissionsPopUp();
    IWindowController? OpenGiveUpPopUp(GiveUpPopupParameters parameters);
    void CloseGiveUpPopUp();
}

public abstract class MissionManager : IMissionManager
{
    IWindowController? missions, giveUp;

    [Inject] protected IWindowManager WindowManager { get; private set; } = null!;

    protected abstract IWindowController? GetNewMissionsPopUpController();
    protected abstract IWindowController? GetNewGiveUpPopupController(GiveUpPopupParameters parameters);

    public IWindowController? OpenMissionsPopUp() => missions = GetNewMissionsPopUpController();
    public void CloseMissionsPopUp() => Close(missions);
    public IWindowController? OpenGiveUpPopUp(GiveUpPopupParameters parameters) => giveUp = GetNewGiveUpPopupController(parameters);
    public void CloseGiveUpPopUp() => Close(giveUp);

    static void Close(IWindowController? window)
    {
        if (window?.State is WindowState.None or WindowState.Open or WindowState.Minimize) window.Close();
    }
}
