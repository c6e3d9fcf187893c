namespace Orb.Common.CurrentUser;

public class PlayerFactory
{
    public BasicPlayer Create(int id, string name) => new(id, name);
}
