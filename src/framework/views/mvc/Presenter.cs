namespace Orb.Common.Util;

/// <summary>Owns one view. The derived presenter sets it.</summary>
public abstract class Presenter<T> where T : class
{
    protected T? view;

    public virtual T? View => view;

    /// <summary>The view as one of its other types.</summary>
    public V? GetView<V>() where V : class => (V?)(object?)View;
}

/// <summary>Makes its view while it is constructed: <see cref="CreateView"/> can rely on its parameters only.</summary>
public abstract class SimplePresenter<T> : Presenter<T> where T : class
{
    protected SimplePresenter(params object?[] parameters) => view = CreateView(parameters);

    protected abstract T CreateView(params object?[] parameters);
}
