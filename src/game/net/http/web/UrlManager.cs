using Orb.Framework.Core.Url;

namespace Orb.Common.Url
{
    /// <summary>Opens an address outside of the game.</summary>
    public interface IUrlManager
    {
        void OpenURL(string url);
    }
}

namespace Orb.Common.Url.Mobile
{
    public class UrlManagerMobile(IUrlHelper urls) : IUrlManager
    {
        public void OpenURL(string url) => urls.OpenUrl(url);
    }
}

namespace Orb.Common.Url
{
    public class UrlInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<Mobile.UrlManagerMobile>().Lazy();
    }
}
