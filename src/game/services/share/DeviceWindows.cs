using Orb.Bingo.Window.Confirmation;
using static Orb.Common.Client.Features;

namespace Orb.Framework.NativeDialog.Dialog
{
    /// <summary>A question that the device asks. Here it is a window of the game.</summary>
    public static class NativeWindow
    {
        public static void OpenDialog(string title, string message, string yes, string no, Action? yesAction, Action? noAction)
            => Windows.ForceOpen<WindowConfirmationController>(new WindowConfirmationParameters
            {
                Title = title, Content = message,
                Buttons =
                [
                    new() { Label = yes, Color = ConfirmationButtonColor.Green, Action = yesAction },
                    new() { Label = no, Color = ConfirmationButtonColor.Red, Action = noAction },
                ],
            });
    }
}

namespace Orb.Plugins.InAppBrowser
{
    /// <summary>A page beside the game: a desktop's browser has windows of its own.</summary>
    public static class InAppBrowser
    {
        public static void LaunchUrl(string address)
        {
            if (!AddressOpener.Open(address)) throw new ArgumentException("The address can't be opened", nameof(address));
        }
    }
}
