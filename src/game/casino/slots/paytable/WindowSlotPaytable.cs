using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino.Slots;

public class WindowSlotPaytableParameters : IWindowParameters
{
    /// <summary>The slots' own screen.</summary>
    public Node? Parent { get; set; }

    /// <summary>The prizes are told for this stake of a line.</summary>
    public long LineStake { get; set; }
}

public class WindowSlotPaytableModel : ParameterizedWindowModel<WindowSlotPaytableParameters>;

/// <summary>Explains a machine on a few pages. Each machine has a window of its own.</summary>
[WindowLayer(WindowLayer.Dialog)]
public abstract class WindowSlotPayTableController : WindowController<WindowSlotPaytableView, WindowSlotPaytableModel>
{
    int _currentFrame;

    protected override void OnApplyView(WindowSlotPaytableView view)
    {
        view.OnBtnContinueEvent += Continue;
        view.OnBtnPreviousEvent += OnPrevious;
        view.OnBtnNextEvent += OnNext;
        view.OnBtnPageEvent += OnPage;
        if (Env.IsWebOrWindows) view.LieIn(Model.Parameters.Parent!);
        SetFrame(1);
    }

    void Continue() => Close();
    void OnPage(int page) => SetFrame(page + 1);
    public void OnPrevious() => SetFrame(_currentFrame - 1);
    public void OnNext() => SetFrame(_currentFrame + 1);

    /// <summary>Pages count from 1.</summary>
    public void SetFrame(int page)
    {
        _currentFrame = Math.Clamp(page, 1, Math.Max(1, View!.PageCount));
        View.SetFrame(_currentFrame - 1);
        View.SetEnabledLeftArrow(_currentFrame > 1);
        View.SetEnabledRightArrow(_currentFrame < View.PageCount);
        View.SetText(_currentFrame - 1);
    }
}
