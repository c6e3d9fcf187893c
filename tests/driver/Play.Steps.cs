using com.orbalt.common.nio;
using Orb.Bingo.CurrentUser;
using Orb.Common.Client;
using Orb.Common.Client.content;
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

    public void SeeLobby() => Until(() => Env.GetClient()?.StateId == Protocol.STATE_FREE && Service<ContentPane>().IsLandingScreenVisible,
        "the lobby");
}
