using Orb.Common.Client;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Framework.ToastNotifications.Toast;
using Toasts = Orb.Framework.ToastNotifications.Managers;

namespace Orb.Bingo.Toast;

public class ToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<Toasts.ToastInstaller>();
        Container.Bind<ToastFactory>().Lazy();
        if (Env.IsWebOrWindows) Container.Bind<ToastManagerWeb>();
        else Container.Bind<ToastManagerMobile>();
    }
}

public static class ToastBindings
{
    /// <summary>Makes a kind of notice known: whoever opens one hands over its data.</summary>
    public static void BindToast<TController, TView, TOpenData>(this Container container)
        where TController : class, IToastController, new() where TView : Component, IToastView, new() where TOpenData : IToastOpenData =>
        container.Bind<ToastMapper<TController, TView, TOpenData>>();

    sealed class ToastMapper<TController, TView, TOpenData>(Toasts.IToastManager toasts, IToastFactory factory) : IInitializable
        where TController : class, IToastController, new() where TView : Component, IToastView, new() where TOpenData : IToastOpenData
    {
        public void Initialize()
            => toasts.RegisterToast<TController, TOpenData>((parent, ready) => factory.CreateToast<TView>(parent, ready));
    }
}
