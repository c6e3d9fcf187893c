using Orb.Bingo.Http;
using Orb.Common.Url;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.guest;

/// <summary>The logic of one dialog of the login screen.</summary>
public abstract class AbstractLoginDialogPresenter(LoginScreen screen)
{
    protected LoginScreen LoginScreen => screen;
    protected static IUrlManager UrlManager => Service<IUrlManager>();
    protected static HttpConfig HttpConfig => Service<HttpConfig>();

    public abstract IAbstractLoginDialogView DialogView { get; }

    public bool IsWaiting() => DialogView.IsWaiting();
    public void StartWaiting() => DialogView.StartWaiting();
    public void StopWaiting() => DialogView.StopWaiting();
    public bool IsVisible() => DialogView.IsShowing();

    public void Show()
    {
        DialogView.Reset();
        DialogView.Show();
    }

    public void Hide()
    {
        if (IsWaiting()) StopWaiting();
        DialogView.Hide();
    }

    public void TermsOfUse() => UrlManager.OpenURL(HttpConfig.TermsAndConditionsUrl);
}

public abstract class AbstractLoginDialogPresenter<TView> : AbstractLoginDialogPresenter where TView : class, IAbstractLoginDialogView
{
    readonly string template;
    TView? view;

    protected AbstractLoginDialogPresenter(LoginScreen screen, string template) : base(screen)
    {
        this.template = template;
        _ = View;
    }

    public override IAbstractLoginDialogView DialogView => View;

    /// <summary>Made again when it went with the scene's content.</summary>
    public TView View
    {
        get
        {
            if (view is Component { Destroyed: false }) return view;
            view = Env.GetPrefab<TView>("LoginScreen/" + template, onlyLoad: true)!;
            Connect(view);
            view.Init();
            return view;
        }
    }

    /// <summary>Has the view's controls do what they are for.</summary>
    protected abstract void Connect(TView view);
}
