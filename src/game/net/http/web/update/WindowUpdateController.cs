using Orb.Framework.WindowSystem;

namespace Orb.Common.Update;

/// <summary>The news of a version, as the server wrote it.</summary>
public class WindowUpdateParameters : IWindowParameters
{
    public string? Header { get; set; }
    public string? Title { get; set; }
    public string? Body { get; set; }

    /// <summary>The old version can't be played any more.</summary>
    public bool IsForceUpdate { get; set; }
}

public class WindowUpdateModel : ParameterizedWindowModel<WindowUpdateParameters>;

[WindowLayer(WindowLayer.PopUp)]
public class WindowUpdateController : WindowController<WindowUpdateView, WindowUpdateModel>
{
    [Inject] readonly UpdateManager _updateManager = null!;

    protected override void OnApplyView(WindowUpdateView view)
    {
        view.Update += Update;
        view.NotUpdate += NotUpdate;
    }

    void Update()
    {
        _updateManager.Update();
        Close();
    }

    void NotUpdate()
    {
        // What the start opens next would close with this window.
        Close();
        _updateManager.NoUpdate();
    }
}
