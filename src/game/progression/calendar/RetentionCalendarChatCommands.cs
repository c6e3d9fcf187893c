using System.Globalization;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Chat.Command;
using Orb.Framework.WindowSystem;
using Flags = Orb.Bingo.Membership.Membership;

namespace Orb.Bingo.RetentionCalendar.ChatCommand;

// Staff see the calendar's windows when they want to.

public class ChatCommandOpenRetentionCalendarWelcomeWindow(
    IWindowManager _windowManager,
    ICurrentUserMembershipManager _membershipManager)
    : ChatCommandBase
{
    public override IReadOnlyList<string> Commands => ["retentionHelpWindow", "retHW", "rethw", "rhw"];
    public override string HelpDescription => "Show Retention Calendar Welcome Window.";
    public override IReadOnlyList<string> Usages => ["/retentionHelpWindow"];
    public override bool IsAvailable => _membershipManager.CurrentUserMembership.HasFlag(Flags.Employee);

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        _windowManager.Open<RetentionCalendarWelcomeWindowController>();
    }
}

public class ChatCommandShowLostStreakWindow(
    IWindowManager _windowManager,
    ICurrentUserMembershipManager _membershipManager)
    : ChatCommandBase
{
    public override IReadOnlyList<string> Commands => ["showLostStreakWindow", "slsw"];
    public override string HelpDescription => "Trigger Lost Streak Window";
    public override IReadOnlyList<string> Usages => ["/slsw"];
    public override bool IsAvailable => _membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        _windowManager.Open<RetentionCalendarLostStreakWindowController>();
    }
}

public class ChatCommandShowRetentionCalendar(
    IRetentionCalendarManager _calendarManager,
    ICurrentUserMembershipManager _membershipManager) : ChatCommandBase
{
    const int None = -1;

    public override IReadOnlyList<string> Commands => ["showRetentionCalendar", "src"];
    public override string HelpDescription
        => "Trigger RetentionCalendar Dialog. CurrentStreak = Already claimed days | CurrentCooldown = Time until next claim (0 to claim now)";
    public override IReadOnlyList<string> Usages => ["/src [currentStreak] [currentCoolDown]"];
    public override bool IsAvailable => _membershipManager.CurrentUserMembership.HasFlag(Flags.Admin);

    public override void Action(string[] parameters)
    {
        base.Action(parameters);
        var streak = int.TryParse(parameters.ElementAtOrDefault(0), CultureInfo.InvariantCulture, out var days)
            ? days
            : None;
        var cooldown = long.TryParse(parameters.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : None;
        _calendarManager.ShowCalendarInDebugMode(streak, cooldown);
    }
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
