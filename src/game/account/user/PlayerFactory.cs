namespace Orb.Common.CurrentUser;

public class PlayerFactory(ICurrentUserManager _currentUserManager)
{
    public BasicPlayer Create(int id, string name) => new(id, name, _currentUserManager);
}
