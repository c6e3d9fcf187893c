using System.Globalization;
using Orb.Framework.WindowSystem;
using Command = Orb.Common.Chat.Command.ChatCommand;

namespace Orb.Bingo.RetentionCalendar.ChatCommand;

// Staff see the calendar's windows when they want to.

public class ChatCommandOpenRetentionCalendarWelcomeWindow(IWindowManager _windowManager) : Command(
    ["retentionHelpWindow", "retHW", "rethw", "rhw"], ["/retentionHelpWindow"], "Show Retention Calendar Welcome Window.", Flags.Employee)
{
    protected override void Run(string[] words) => _windowManager.Open<RetentionCalendarWelcomeWindowController>();
}

public class ChatCommandShowLostStreakWindow(IWindowManager _windowManager)
    : Command(["showLostStreakWindow", "slsw"], ["/slsw"], "Trigger Lost Streak Window", Flags.Admin)
{
    protected override void Run(string[] words) => _windowManager.Open<RetentionCalendarLostStreakWindowController>();
}

public class ChatCommandShowRetentionCalendar(IRetentionCalendarManager _calendarManager) : Command(
    ["showRetentionCalendar", "src"], ["/src [currentStreak] [currentCoolDown]"],
    "Trigger RetentionCalendar Dialog. CurrentStreak = Already claimed days | CurrentCooldown = Time until next claim (0 to claim now)",
    Flags.Admin)
{
    const int None = -1;

    protected override void Run(string[] words) => _calendarManager.ShowCalendarInDebugMode(
        int.TryParse(words.ElementAtOrDefault(0), CultureInfo.InvariantCulture, out var days) ? days : None,
        long.TryParse(words.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var seconds) ? seconds : None);
}

public class RetentionCalendarChatCommandsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatCommandOpenRetentionCalendarWelcomeWindow>().Lazy();
        Container.Bind<ChatCommandShowLostStreakWindow>().Lazy();
        Container.Bind<ChatCommandShowRetentionCalendar>().Lazy();
    }
}
