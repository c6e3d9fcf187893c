using com.orbalt.common.nio;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Balls;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.WheelOfFortune;
using Orb.Engine;
using Orb.Game.Kit;
using static Orb.Driver.Services;

namespace Orb.Driver;

// What most plays begin with or come back to.
public sealed partial class Play
{
    /// <summary>A new player accepts the policy, chooses a name and is in.</summary>
    public void Enter(string name)
    {
        Click("Accept");
        ChooseName(name);
        Until(
            () => Env.GetClient()?.StateId is not (null or Protocol.STATE_LOADING or Protocol.STATE_RELOADING)
                && Service<ICurrentUserManager>().Name == name, $"{name} to be in");
        // Its button comes with the first spin and pushes the others aside.
        Until(() => Service<IWheelOfFortuneManager>().GetTotalNumberOfSpins() > 0, "the wheel");
    }

    /// <summary>A new guest, from the sign-in screen.</summary>
    public void ChooseName(string name)
    {
        Click("Play as a guest");
        See("Choose a name");
        Type(name);
        Press(Key.Enter);
    }

    /// <summary>A guest takes the offer of an account that stands before him.</summary>
    public void SignUpWithEmail(string address)
    {
        Click("Sign up with e-mail");
        Click("Email");
        Type(address);
        Press(Key.Enter);
        Type("secret");
        Press(Key.Enter);
        Type("secret");
        Click("Terms");
        Click("Play");
    }

    /// <summary>Enters a room from the lobby by what its cards cost. As many players may be in another one.</summary>
    public void JoinFor(string price)
        => Click(() => All(price).Where(n => n.GetInParents<HutLook>() is { } hut && hut.Price == n.GetInParents<Caption>()), price);

    /// <summary>Takes a seat in a room where a sale has just begun. It lasts until "hold off".</summary>
    public void SitDown(string name)
    {
        var rooms = Service<IBingoRoomManager>();
        var room = rooms.DataValues.First(r => r.Name == name);
        Until(() => Server.Command($"next {room.Port}").Contains("Buying"), $"a sale in {name}");
        Server.Command($"hold {room.Port}");
        rooms.JoinRoom(room, hideGlassPane: true);
        Until(() => Server.Run(game => game.FindRoom(room.Port)!.HasTable).Result, $"a seat in {name}");
    }

    /// <summary>Whoever has just chosen a room sits down there. Its screen comes before the connection to it.</summary>
    public void SeeSeat() => Until(() => Server.Run(game => game.Players.Values.Any(p => p.Joined)).Result, "a seat");

    /// <summary>The same, and a sale begins there. It lasts until "hold off".</summary>
    public void AwaitSale()
    {
        SeeSeat();
        Until(() => Server.Command("next").Contains("Buying"), "a sale");
        Server.Command("hold");
    }

    /// <summary>
    /// Daubs what is drawn, one number after the other, until something is so. The room's clock stands still: when nothing waits, the next
    /// ball comes, and it is one that the player needs.
    /// </summary>
    public void PlayOn(Func<bool> until, string what) => Until(() =>
    {
        if (until()) return true;
        var shown = Service<IBallsManager>().PlayedBalls;
        var waiting = Service<ICardsPanelManager>().GetBoughtCards().SelectMany(c => c.Cells)
            .FirstOrDefault(c => c is { Daubed: false, number: > 0 } && shown.Contains(c.number));
        if (waiting != null && Service<IGameManager>().DaubingMode.Value == DaubingMode.Manual)
            Click(waiting.Views[ViewType.Regular].Node);
        else if (Server.Run(game => game.Rooms.Any(r
            => r is { HasTable: true, Phase: Orb.Server.Phase.Playing } && r.Round.Drawn == shown.Count)).Result)
        {
            Server.Command("win " + Service<ICurrentUserManager>().Name);
            Server.Command("next");
        }
        return false;
    }, what, 90);

    /// <summary>The server can tell the player something. After a loss that takes a moment.</summary>
    public void SeeConnection() => Until(
        () => Server.Run(game => game.Players.Values.Any(p => p is { Loaded: true, Connection.Closed: false })).Result, "the connection");

    /// <summary>The time that is left of this many minutes. On a busy machine some of them have gone.</summary>
    public void SeeCountdown(int minutes) => Until(
        () => Texts().Any(t => TimeSpan.TryParseExact(t, @"hh\:mm\:ss", null, out var left)
            && left.TotalMinutes > minutes * .1 && left.TotalMinutes <= minutes), $"the last {minutes} minutes");

    public void SeeLobby() => Until(() => Env.GetClient()?.StateId == Protocol.STATE_FREE && Service<ContentPane>().IsLandingScreenVisible,
        "the lobby");
}
