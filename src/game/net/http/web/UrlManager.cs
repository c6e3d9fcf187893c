using Orb.Common.Client;
using Orb.Framework.Core.Url;

namespace Orb.Common.Url
{
    /// <summary>Opens an address outside of the game.</summary>
    public interface IUrlManager
    {
        void OpenURL(string url);
    }

    /// <summary>Who has no mail program writes elsewhere: he reads the address, and finds it in the clipboard.</summary>
    public class LetterHelper : UrlHelper
    {
        const string Letter = "mailto:";

        protected override void OnNotOpened(string url)
        {
            if (!url.StartsWith(Letter, StringComparison.OrdinalIgnoreCase)) return;
            var address = Clipboard.Text = url[Letter.Length..].Split('?')[0];
            Notice.Force("LB_NO_MAIL_PROGRAM_TITLE", Text("LB_NO_MAIL_PROGRAM").Replace("<address>", address), Notice.Ok());
        }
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
