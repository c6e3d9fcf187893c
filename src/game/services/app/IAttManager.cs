namespace Orb.Framework.AppTrackingTransparency.Core.Managers;

public interface IAttManager
{
    void RequestAtt();
}
