using R3;

namespace Orb.Framework.WindowSystem;

/// <summary>What a window shows. The view follows its state.</summary>
public abstract class WindowModel : IWindowModel
{
    public virtual ReactiveProperty<WindowState> State { get; } = new(WindowState.None);
    public virtual Layer? Layer { get; set; }
    public virtual void SetParameters(IWindowParameters? parameters) { }
}

public abstract class ParameterizedWindowModel<TParameters> : WindowModel where TParameters : class, IWindowParameters
{
    /// <summary>Null if the window was opened without any.</summary>
    public TParameters Parameters { get; private set; } = null!;

    public override void SetParameters(IWindowParameters? parameters)
    {
        base.SetParameters(parameters);
        Parameters = (TParameters)parameters!;
    }
}
