using Orb.Common.CurrentUser;

namespace Orb.Common.Client.content.screens.main.game.game;

/// <summary>Whose connection at the table is lost, and the votes on who must go.</summary>
public class ConnectionProblemScreen(SConnectionProblem message, ICurrentUserManager currentUser)
{
    protected SConnectionProblem Message => message;
    protected ICurrentUserManager CurrentUser => currentUser;

    public virtual void Show() { }
    public virtual void Hide() { }
    public virtual void kickVote(SKickVote vote) { }
}
