using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Game;

public sealed class InvitationTests : IDisposable
{
    sealed class Pane : ContentPane
    {
        public bool Lobby = true;
        protected override ContentPaneView CreateView(params object?[] parameters) => null!;
        public override bool IsLandingScreenVisible => Lobby;
    }

    readonly ClientStage stage = new();
    readonly Pane pane = new();
    readonly InvitationsUserConfig kept = new();
    readonly List<Invitation> shown = [];

    public void Dispose() => stage.Dispose();

    /// <summary>An evening on which the player is invited to some things.</summary>
    Invitations Begin(bool afterRound, params Invitation[] to)
    {
        var quiet = Fake.Of<IQuietMoments>(("Run", a =>
        {
            ((Action)a[0]!)();
            return null;
        }
        ));
        var invitations = new Invitations(stage.Service<ISignalSubscriber>(), quiet, (IWindowManager)(object)stage.Windows,
            new() { AfterRound = afterRound }, kept, new(pane));
        foreach (var one in to)
            invitations.Add(one, () =>
            {
                shown.Add(one);
                return true;
            });
        return invitations;
    }

    void PlayRound() => stage.Service<ISignalSender>().SendEmpty<EndOfRoundSignal>();

    void GoTo(bool lobby)
    {
        pane.Lobby = lobby;
        stage.Service<ISignalSender>().SendEmpty<ScreenChangeSignal>();
        for (var i = 0; i < 8; i++) stage.World.Step(.25);
    }

    [Fact]
    public void One_comes_each_time_when_the_player_is_back_in_the_lobby_after_a_round()
    {
        Invitation[] all = [Invitation.Account, Invitation.Event, Invitation.Teams];
        using (var first = Begin(afterRound: true, all))
        {
            GoTo(lobby: true);
            PlayRound();
            GoTo(lobby: false);
            Assert.Empty(shown);
            GoTo(lobby: true);
            GoTo(lobby: true);
            Assert.Equal([Invitation.Event], shown);

            // Something else has come up there.
            PlayRound();
            stage.Windows.Active = Inert.Of<IWindowOpenInfo>();
            GoTo(lobby: true);
            Assert.Single(shown);
            stage.Windows.Active = null;
            GoTo(lobby: true);
            Assert.Equal([Invitation.Event, Invitation.Teams], shown);
        }

        // The next evening it is the turn of what had none, unless that is over.
        shown.Clear();
        using var next = Begin(afterRound: true, all);
        PlayRound();
        GoTo(lobby: true);
        Assert.Equal([Invitation.Account], shown);
        next.Add(Invitation.Offer, () => false);
        PlayRound();
        GoTo(lobby: true);
        Assert.Equal([Invitation.Account, Invitation.Event], shown);
    }

    [Fact]
    public void Otherwise_all_come_at_the_start()
    {
        using var all = Begin(afterRound: false, Invitation.Teams, Invitation.Event);
        Assert.Equal([Invitation.Teams, Invitation.Event], shown);
    }
}
