using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Confirmation;

public class WindowConfirmationController : IWindowController
{
    public bool IsOpen => false;
    public void Close() { }
}
