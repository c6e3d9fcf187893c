using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Bingo.HTML;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;

namespace Orb.Game.Tests.Account;

public class StatusTests
{
    const int Free = Protocol.STATUS_FREE, Away = Protocol.STATUS_AWAY, Busy = Protocol.STATUS_BUSY, Invisible = Protocol.STATUS_INVISIBLE;

    /// <summary>A player who has been idle since just before he counts as away.</summary>
    sealed class Idler : IDisposable
    {
        public readonly UserStage Stage = new(c =>
        {
            c.Bind<CurrentUserStatusManager>();
            c.Bind<AfkStatusManager>();
            c.BindInstance(new CurrentUserStatusConfig { AfkTimeout = 10 });
            c.BindInstance(Inert.Of<ILocalizationManager>());
        }, typeof(CurrentUserStatusManager).Namespace!);

        public Idler(int status)
        {
            Load();
            Tell(status);
        }

        public void Load() => Stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));

        public void Tell(int status) => Stage.Server.Say(new SUpdatePlayerStatus { uid = UserStage.Me, personalStatus = status });

        public void Run(double seconds)
        {
            for (var t = 0.0; t < seconds; t += .1) Stage.World.Step(.1);
        }

        public void Touch()
        {
            Stage.World.Input.Down();
            Run(.1);
            Stage.World.Input.Up();
            Run(.1);
        }

        /// <summary>What the server was asked for since the last question.</summary>
        public int[] Asked
        {
            get
            {
                int[] asked = [.. Stage.Server.Told.Where(m => m.MessageId == Protocol.C_PERSONAL_STATUS).Select(m => ((Msg.Int)m).Value)];
                Stage.Server.Told.Clear();
                return asked;
            }
        }

        public void Dispose() => Stage.Dispose();
    }

    [Theory]
    [InlineData(Free, true)]
    [InlineData(Busy, true)]
    [InlineData(Away, false)]
    [InlineData(Invisible, false)]
    public void Idle_players_are_away_until_they_come_back(int status, bool leaves)
    {
        using var idler = new Idler(status);
        idler.Run(30);
        Assert.Equal(leaves ? [Away] : [], idler.Asked);
        if (leaves) idler.Tell(Away);
        idler.Touch();
        Assert.Equal(leaves ? [status] : [], idler.Asked);
    }

    [Fact]
    public void Who_is_back_before_the_server_has_noticed_is_not_left_away()
    {
        using var idler = new Idler(Busy);
        idler.Run(11);
        idler.Touch();
        Assert.Equal([Away], idler.Asked);
        idler.Tell(Away);
        idler.Run(.2);
        Assert.Equal([Busy], idler.Asked);
        idler.Tell(Busy);
        idler.Run(11);
        Assert.Equal([Away], idler.Asked);
    }

    [Fact]
    public void Whoever_left_while_he_was_away_is_back_with_his_first_touch_also_after_somebody_else()
    {
        using var idler = new Idler(Busy);
        idler.Stage.Get<AfkStatusManager>().Clear();
        idler.Tell(Away);
        idler.Load();
        idler.Run(1);
        Assert.Empty(idler.Asked);
        idler.Touch();
        Assert.Equal([Free], idler.Asked);
    }

    [Fact]
    public void Whoever_wants_to_be_away_stays_away_although_an_earlier_request_was_lost()
    {
        using var idler = new Idler(Free);
        idler.Run(11);
        idler.Touch();
        Assert.Equal([Away], idler.Asked);
        idler.Load();
        idler.Tell(Away);
        idler.Touch();
        Assert.Empty(idler.Asked);
    }

    [Fact]
    public void A_new_connection_learns_the_status()
    {
        using var idler = new Idler(Free);
        idler.Stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, true));
        Assert.Equal([Free], idler.Asked);
    }

    [Fact]
    public void The_players_words_travel_escaped()
    {
        using var stage = new UserStage(c =>
        {
            c.Bind<CurrentUserStatusMessageManager>();
            c.Bind<HTMLManager>();
        }, typeof(CurrentUserStatusMessageManager).Namespace!);
        var words = stage.Get<ICurrentUserStatusMessageManager>();
        string Told(string? change)
        {
            stage.Server.Told.Clear();
            words.ChangeStatusMessage(change);
            return string.Join(',', stage.Server.Told.Select(m => ((Msg.Str)m).Value ?? "nothing"));
        }

        Assert.Equal("", Told(""));
        Assert.Equal("a &lt;b&gt; &amp; c", Told("a <b> & c"));
        Assert.Null(words.GetStatusMessage());
        stage.Server.Say(new SUpdatePlayerStatusMsg { uid = UserStage.Me, statusMsg = "a &lt;b&gt; &amp; c" });
        stage.Server.Say(new SUpdatePlayerStatusMsg { uid = UserStage.Other, statusMsg = "x" });
        Assert.Equal("a <b> & c", words.GetStatusMessage());
        Assert.Equal("", Told("a <b> & c"));
        Assert.Equal("nothing", Told(""));
    }
}
