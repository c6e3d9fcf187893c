using System.Reflection;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.Game;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Guest;
using Orb.Common.Guest.Registration;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Account;

public sealed class RegistrationTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly LoginUserConfig launches = new();

    public void Dispose() => stage.Dispose();

    /// <summary>Answers with fixed values.</summary>
    class Told : Inert
    {
        Dictionary<string, object> values = null!;

        public static T Of<T>(params (string Name, object Value)[] values) where T : class
        {
            var made = Create<T, Told>();
            ((Told)(object)made).values = values.ToDictionary(v => v.Name, v => v.Value);
            return made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
            => values.GetValueOrDefault(method!.Name) ?? base.Invoke(method, args);
    }

    IGuestRegistrationManager Start(Flags membership, int days = 0, int level = 1)
    {
        stage.Bind(Told.Of<ICurrentUserMembershipManager>(("get_CurrentUserMembership", membership)));
        stage.Bind(Told.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", new LevelExperienceData(level, 0, 100))));
        stage.Bind(Told.Of<ICurrentUserManager>(("GetDaysSinceRegistration", days)));
        stage.Bind(launches);
        stage.Bind(Fake.Of<IInvitations>(("Add", a => ((Func<bool>)a[1]!)())));
        stage.Bind(new GuestRegistrationConfig());
        stage.Bind(new InGameComConfig());
        return stage.Server.Container.Create<GuestRegistrationManager>();
    }

    [Theory]
    [InlineData(1, 0, 1, false), InlineData(2, 0, 1, true), InlineData(1, 2, 1, true), InlineData(1, 0, 2, true)]
    public void A_guest_who_has_been_around_is_offered_an_account_once(int launched, int days, int level, bool offered)
    {
        launches.AppLaunchCount.Value = launched;
        var manager = Start(Flags.Guest, days, level);
        manager.TryShowRegistrationDialog(-1);
        manager.TryShowRegistrationDialog(-1);
        Assert.Equal(offered ? [nameof(WindowLoginAbstractParameters)] : [], stage.Windows.Opened);
    }

    [Theory]
    [InlineData(Flags.Guest, false, 1), InlineData(Flags.Normal, true, 0)]
    public void What_guests_may_not_do_leads_to_the_offer(Flags membership, bool allowed, int windows)
    {
        var manager = Start(membership);
        Assert.Equal(allowed, manager.ShowRegistrationDialogIfGuest(logoutOnClose: true));
        manager.CanShowDialog = false;
        Assert.Equal(allowed, manager.ShowRegistrationDialogIfGuest(logoutOnClose: true));
        Assert.Equal(windows, stage.Windows.Opened.Count);
    }
}
