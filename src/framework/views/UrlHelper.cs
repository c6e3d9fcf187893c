namespace Orb.Framework.Core.Url;

public interface IUrlHelper
{
    void OpenUrl(string url);
    string? MyEscapeURL(string? text);
}

public class UrlHelper : IUrlHelper
{
    /// <summary>Web and mail addresses only, whoever named them.</summary>
    public virtual void OpenUrl(string url)
    {
        if (AddressOpener.Open(url)) return;
        OrbLog.LogWarning(LogType.Core, "An address was not opened: {0}", url?.Split('?')[0]);
        OnNotOpened(url ?? "");
    }

    protected virtual void OnNotOpened(string url) { }

    /// <summary>For a part of an address; blanks become %20, which mail programs understand, too.</summary>
    public virtual string? MyEscapeURL(string? text) => string.IsNullOrEmpty(text) ? text : Uri.EscapeDataString(text);
}
