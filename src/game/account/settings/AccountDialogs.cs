using Orb.Bingo.Window.Confirmation;
using Orb.Bingo.Window.Waiting;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.AccountSettings;

/// <summary>What the player is asked and told while his account changes.</summary>
public class AccountDialogs(IWindowManager _windowManager, ILocalizationManager _localizationManager)
{
    /// <summary>Seconds until the dangerous answer can be given.</summary>
    const double Reflection = 1;

    /// <summary>The dangerous answer is red.</summary>
    public Task<bool> Confirm(string text, string yes, string no)
    {
        var answer = new TaskCompletionSource<bool>();
        Open(Text(text),
            new()
            {
                Label = Text(yes), Color = ConfirmationButtonColor.Red, After = Reflection, Action = () => answer.TrySetResult(true)
            },
            new() { Label = Text(no), Action = () => answer.TrySetResult(false) });
        return answer.Task;
    }

    public Task Tell(string words)
    {
        var read = new TaskCompletionSource();
        Open(words, new ConfirmationButtonModel { Label = Text("LB_CONTINUE"), Action = () => read.TrySetResult() });
        return read.Task;
    }

    /// <summary>Covers the screen until the work is done.</summary>
    public async Task<T> Wait<T>(Task<T> work)
    {
        var cover = _windowManager.ForceOpen<WindowWaitingController>();
        try { return await work; }
        finally { cover?.Close(executeImmediately: true); }
    }

    public string Text(string key) => _localizationManager.GetTextValue(key);
    void Open(string words, params List<ConfirmationButtonModel> buttons)
        => _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters { Content = words, Buttons = buttons });
}
