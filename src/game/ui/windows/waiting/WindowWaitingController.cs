using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

/// <summary>Covers the screen until an answer has come.</summary>
public class WindowWaitingController : IWindowController
{
    public bool IsOpen => false;
    public void Close() { }
}
