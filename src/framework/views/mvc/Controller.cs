namespace Orb.Framework.Core.MVC;

public interface IController
{
    void ApplyView(IView view);
    void Open(IParameters? parameters);
    void Close();
    void Hide();
}

/// <summary>Owns the model; the view follows the model's state.</summary>
public class Controller<TView, TModel> : IController where TView : class, IView where TModel : IModel, new()
{
    public TView? View { get; private set; }
    public TModel Model { get; } = new();

    public virtual void ApplyView(IView view)
    {
        View = view as TView;
        view.ApplyModel(Model);
        OnApplyView(View);
    }

    /// <summary>Whoever watches the state sees the model before it has its parameters.</summary>
    public virtual void Open(IParameters? parameters)
    {
        Model.State.Value = State.Open;
        Model.SetParameters(parameters);
    }

    public virtual void Close()
    {
        Model.State.Value = State.Close;
        if (View != null && View is not Component { Destroyed: true }) OnCloseView(View);
    }

    public virtual void Hide() => Model.State.Value = State.Hide;

    protected virtual void OnApplyView(TView? view) { }

    /// <summary>A view still in sight stays until this takes it away, for instance after an exit of its own.</summary>
    protected virtual void OnCloseView(TView view) { }
}

public interface IControllerFactory
{
    TController CreateController<TController>() where TController : new();
}

public class ControllerFactory : IControllerFactory
{
    [Inject] readonly Container _diContainer = null!;

    public TController CreateController<TController>() where TController : new()
    {
        var controller = new TController();
        _diContainer.Inject(controller);
        return controller;
    }
}

/// <summary>Opens triples whose views were registered.</summary>
public interface IViewManager
{
    void Register<TController>(Action<Node, IParameters?, Action<IView>> create) where TController : IController, new();

    /// <param name="parent">Without one the view lies on the main canvas.</param>
    /// <param name="done">Called once the view is there, which may take a while.</param>
    TController Open<TController>(IParameters? parameters, Node? parent = null, Action<TController>? done = null)
        where TController : IController, new();
}
