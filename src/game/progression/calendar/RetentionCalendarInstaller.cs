using Orb.Framework.WindowSystem;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<RetentionCalendarProxy>();
        Container.Bind<RetentionCalendarManager>();
        Container.Bind<RetentionCalendarItemFactory>().Lazy();
        Container.Bind<RetentionCalendarAwardManager>().Lazy();
        Container.BindWindow<RetentionCalendarWindowController>("RetentionCalendarWindow");
        Container.BindWindow<RetentionCalendarWelcomeWindowController>("RetentionCalendarWelcomePopup");
        Container.BindWindow<RetentionCalendarLostStreakWindowController>("RetentionCalendarLostStreakWindow");
        Container.BindWindow<RetentionCalendarRewardWindowController>("RetentionCalendarRewardWindow");
    }
}
