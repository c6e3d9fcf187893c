using R3;

namespace Orb.Framework.Core.MVC;

public enum State { None = 0, Open = 1, Close = 2, Hide = 3 }

/// <summary>With what a triple of model, view and controller is opened.</summary>
public interface IParameters;

public interface IModel
{
    ReactiveProperty<State> State { get; }
    void SetParameters(IParameters? parameters);
}

public class Model : IModel
{
    public virtual ReactiveProperty<State> State { get; } = new(MVC.State.None);
    public virtual void SetParameters(IParameters? parameters) { }
}
