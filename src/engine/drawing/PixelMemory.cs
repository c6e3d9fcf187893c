using System.Numerics;
using System.Runtime.InteropServices;

namespace Orb.Engine;

/// <summary>
/// Keeps some memory of pictures for the next ones: the system takes longer to hand out new memory than the threads take to paint on it.
/// </summary>
static unsafe class PixelMemory
{
    const long Least = 64 << 10;
    static readonly Dictionary<long, Stack<IntPtr>> spare = [];
    static long kept;

    /// <summary>
    /// Large blocks should come straight from the system and go back to it. By itself the C library soon puts them among the small ones,
    /// where holes of many megabytes remain between them.
    /// </summary>
    static PixelMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = SetOption(FromSystem, 256 << 10); }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { }
    }

    const int FromSystem = -3;
    [DllImport("libc", EntryPoint = "mallopt")] static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "malloc_trim")] static extern int GiveUnused(nint rest);
    const int Rest = 20_000;
    static long tidied;

    /// <summary>
    /// What lies unused between small things goes back to the system. It takes some milliseconds, so it runs in the background and not
    /// often.
    /// </summary>
    public static void Tidy()
    {
        if (!OperatingSystem.IsLinux() || Environment.TickCount64 - tidied < Rest) return;
        tidied = Environment.TickCount64;
        Task.Run(() =>
        {
            try { _ = GiveUnused(0); }
            catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException) { }
        });
    }

    /// <summary>How many bytes are kept at most.</summary>
    public static long Limit { get; set; } = 16 << 20;

    /// <summary>Whatever was in it before still is.</summary>
    public static IntPtr Take(long bytes)
    {
        var size = Rounded(bytes);
        lock (spare)
            if (spare.TryGetValue(size, out var blocks) && blocks.TryPop(out var block))
            {
                kept -= size;
                return block;
            }
        var made = NativeMemory.AlignedAlloc((nuint)size, size >= LargePage ? (nuint)LargePage : 64);
        if (size >= LargePage && OperatingSystem.IsLinux()) _ = Advise(made, (nuint)size, InLargePages);
        return (IntPtr)made;
    }

    // Memory comes page by page as it is first touched; in large pages that takes a few steps instead of thousands.
    const long LargePage = 2 << 20;
    const int InLargePages = 14;
    [DllImport("libc", EntryPoint = "madvise")] static extern int Advise(void* memory, nuint size, int advice);

    public static void GiveBack(IntPtr memory, long bytes)
    {
        var size = Rounded(bytes);
        lock (spare)
            if (size >= Least && kept + size <= Limit)
            {
                if (!spare.TryGetValue(size, out var blocks)) spare[size] = blocks = [];
                blocks.Push(memory);
                kept += size;
                return;
            }
        NativeMemory.AlignedFree((void*)memory);
    }

    /// <summary>Four sizes between a power of two and the next, so that much can be used again and little is wasted.</summary>
    static long Rounded(long bytes)
    {
        if (bytes < Least) return bytes;
        var step = 1L << BitOperations.Log2((ulong)bytes) - 2;
        return (bytes + step - 1) / step * step;
    }
}
