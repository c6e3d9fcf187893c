namespace Orb.Framework.Helpshift;

public interface IHelpshiftService
{
    void Logout();
}
