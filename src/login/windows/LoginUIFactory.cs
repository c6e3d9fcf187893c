/*
 * Connects each sign-in presenter it registers with the prefab that shows it.
 * LoginUIMapper.Initialize hands the factory's methods to the window registration, so no view is
 * made at that moment. When one of them is called later, it passes its path to the private Create,
 * which has the resource manager instantiate the prefab, injects into the new tree and then
 * reports the view through the callback.
 */
using Orb.Framework.AssetsManager;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Login.UI.Factories
{
    /// <summary>Makes the windows' views; another look takes other templates.</summary>
    public interface ILoginUIFactory
    {
        /// <summary>
        /// The view comes back through ready and not as a return value, so a caller must not count
        /// on having it when the method returns.
        /// </summary>
        void CreateOrbaltUserView(Node parent, Action<IWindowView?>? ready);
        void CreateGuestUserView(Node parent, Action<IWindowView?>? ready);
        void CreateForgotPasswordView(Node parent, Action<IWindowView?>? ready);
        void CreateLoginOrbView(Node parent, Action<IWindowView?>? ready);
        void CreateLoginHolderView(Node parent, Action<IWindowView?>? ready);
        void CreateLoginMainView(Node parent, Action<IWindowView?>? ready);
        void CreateRegisterGuestView(Node parent, Action<IWindowView?>? ready);
    }

    public class LoginUIFactory(Container _container) : ILoginUIFactory
    {
        /// <summary>
        /// These paths must equal the ones in the ViewTemplate attributes of the views. They are
        /// virtual so that a derived factory can swap a single template and keep the rest.
        /// </summary>
        protected virtual string CreateOrbaltPath => "Login/CreateOrb.prefab";
        protected virtual string CreateGuestUserPath => "Login/CreateGuest.prefab";
        protected virtual string ForgotPasswordPath => "Login/ForgotPassword.prefab";
        protected virtual string LoginOrbPath => "Login/LoginOrb.prefab";
        protected virtual string LoginHolderPath => "Login/LoginHolder.prefab";
        protected virtual string LoginMainPath => "Login/LoginMain.prefab";
        protected virtual string RegisterGuestPath => "Login/RegisterGuest.prefab";

        public void CreateOrbaltUserView(Node parent, Action<IWindowView?>? ready) => Create(CreateOrbaltPath, parent, ready);
        public void CreateGuestUserView(Node parent, Action<IWindowView?>? ready) => Create(CreateGuestUserPath, parent, ready);
        public void CreateForgotPasswordView(Node parent, Action<IWindowView?>? ready) => Create(ForgotPasswordPath, parent, ready);
        public void CreateLoginOrbView(Node parent, Action<IWindowView?>? ready) => Create(LoginOrbPath, parent, ready);
        public void CreateLoginHolderView(Node parent, Action<IWindowView?>? ready) => Create(LoginHolderPath, parent, ready);
        public void CreateLoginMainView(Node parent, Action<IWindowView?>? ready) => Create(LoginMainPath, parent, ready);
        public void CreateRegisterGuestView(Node parent, Action<IWindowView?>? ready) => Create(RegisterGuestPath, parent, ready);

        /// <summary>
        /// The resource manager is resolved at each call, so the factory can be constructed before
        /// that service is needed.
        /// </summary>
        void Create(string path, Node parent, Action<IWindowView?>? ready) => _container.Resolve<IResourceManager>().Instantiate<IWindowView>(path,
            view =>
            {
                // Injection comes before ready: whoever receives the view finds its injected
                // members already filled. The cast demands that the prefab's view is also a
                // Component; any other type would throw here.
                _container.InjectTree(((Component)view).Node);
                ready?.Invoke(view);
            }, null, parent);
    }
}

namespace Orb.Framework.Login.UI
{
    /// <summary>Tells the window system how the views of the sign-in are made.</summary>
    public class LoginUIMapper : IInitializable
    {
        /// <summary>
        /// Both properties must be injected before Initialize runs, as it uses them at once.
        /// </summary>
        [Inject] protected Factories.ILoginUIFactory LoginUIFactory { get; private set; } = null!;
        [Inject] protected IWindowRegistration WindowRegistration { get; private set; } = null!;

        public void Initialize()
        {
            // Only a reference to the method is passed. As it belongs to the injected factory,
            // another ILoginUIFactory changes the views without a change here.
            WindowRegistration.Register<CreateGuestUserPresenter>(LoginUIFactory.CreateGuestUserView);
            RegisterLoginMainPresenter();
            WindowRegistration.Register<ForgotPasswordPresenter>(LoginUIFactory.CreateForgotPasswordView);
            WindowRegistration.Register<LoginHolderPresenter>(LoginUIFactory.CreateLoginHolderView);
            WindowRegistration.Register<CreateOrbaltUserPresenter>(LoginUIFactory.CreateOrbaltUserView);
            WindowRegistration.Register<LoginOrbPresenter>(LoginUIFactory.CreateLoginOrbView);
        }

        /// <summary>
        /// A step of its own so that a derived mapper can register another presenter or view for
        /// the main window and leave the other registrations alone.
        /// </summary>
        protected virtual void RegisterLoginMainPresenter()
            => WindowRegistration.Register<LoginMainPresenter>(LoginUIFactory.CreateLoginMainView);
    }
}
