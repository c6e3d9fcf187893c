using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Settings.Web;

public interface ISettingsManagerWeb
{
    void ShowSettings();
}
