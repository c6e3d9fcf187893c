using Orb.Bingo.Window.Confirmation;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

/// <summary>The client's notices and questions. Titles and labels are keys of texts; what stands between them is a text.</summary>
static class Notice
{
    public static ConfirmationButtonModel Button(string label, Action? action = null,
        ConfirmationButtonColor color = ConfirmationButtonColor.Green) =>
        new() { Label = Text(label), Color = color, Action = action };

    public static ConfirmationButtonModel Ok(Action? action = null) => Button("LB_OK", action);

    /// <summary>Waits behind other windows.</summary>
    public static WindowConfirmationController? Open(string? title, string content, int width, params List<ConfirmationButtonModel> buttons)
        =>
            Windows.Open<WindowConfirmationController>(Parameters(title, content, width, buttons));

    /// <summary>For what can't wait.</summary>
    public static WindowConfirmationController? Force(string? title, string content, params List<ConfirmationButtonModel> buttons) =>
        Windows.ForceOpen<WindowConfirmationController>(Parameters(title, content, 260, buttons));

    /// <summary>Asks whether the player wants to leave the game.</summary>
    public static void AskToQuit() => Open("LB_CLOSE", Text("LB_CONFIRM_CLOSE_APP"), 310, Ok(AppState.Quit),
        Button("LB_NO", null, ConfirmationButtonColor.Red));

    static WindowConfirmationParameters Parameters(string? title, string content, int width, List<ConfirmationButtonModel> buttons) =>
        new() { Title = title == null ? null : Text(title), Content = content, Width = width, Buttons = buttons };
}
