using System.Runtime.InteropServices;

namespace Orb.Desktop;

/// <summary>Windows gives a program with a window no console; what the options print goes to the one that started it.</summary>
static partial class ParentConsole
{
    const int Parent = -1;

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    /// <summary>To be called before anything is printed.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows()) _ = AttachConsole(Parent);
    }
}
