using Orb.Framework.NativeSharePlugin;

namespace Orb.Bingo.Share;

public interface IShareManager
{
    void Share(string text, string subject, string title, IReadOnlyList<string> files);
}

public class ShareManager(IShareMediator _mediator) : IShareManager
{
    public void Share(string text, string subject, string title, IReadOnlyList<string> files)
        => _mediator.Share(new ShareData { Text = text, Subject = subject, Title = title, Files = files });
}

public class ShareInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DesktopShareMediator>().Lazy();
        Container.Bind<ShareManager>().Lazy();
    }
}
