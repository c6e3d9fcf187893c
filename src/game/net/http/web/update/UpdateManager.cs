namespace Orb.Common.Update;

/// <summary>Offers a newer version of the application, or insists on it.</summary>
public class UpdateManager
{
    /// <summary>The player goes on with this version until the application ends.</summary>
    public bool SessionPlayWithoutUpdate;

    public virtual void Show(string? header, string? title, string? body, bool isForceUpdate) { }
}
