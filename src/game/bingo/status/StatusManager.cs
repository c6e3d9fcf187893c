using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Status;

/// <summary>How a player's personal status looks and is called.</summary>
public interface IStatusManager
{
    string GetStatusIcon(int status);
    string GetStatusName(int status);
}

public class StatusManager(ILocalizationManager localizationManager) : IStatusManager
{
    static (string Icon, string Name) Look(int status) => status switch
    {
        5 => ("away", "LB_TRAY_PERSONAL_STATUS_AWAY"),
        6 => ("busy", "LB_TRAY_PERSONAL_STATUS_BUSY"),
        7 => ("invisible", "LB_TRAY_PERSONAL_STATUS_INVISIBLE"),
        _ => ("online", "LB_TRAY_PERSONAL_STATUS_NORMAL")
    };

    public string GetStatusIcon(int status) => Look(status).Icon;
    public string GetStatusName(int status) => localizationManager.GetTextValue(Look(status).Name);
}

public class StatusInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<StatusManager>().Lazy();
}
