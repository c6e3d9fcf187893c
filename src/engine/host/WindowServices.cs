using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Orb.Engine;

sealed class WindowClipboard : IClipboard
{
    public string Text { get => SDL_GetClipboardText() ?? ""; set => SDL_SetClipboardText(value); }
}

sealed unsafe class WindowFilePicker(IntPtr window) : IFilePicker
{
    public void Open(string kind, IReadOnlyList<string> endings, Action<string?> done)
    {
        var request = new Request(done)
        { Name = Marshal.StringToCoTaskMemUTF8(kind), Pattern = Marshal.StringToCoTaskMemUTF8(string.Join(';', endings)) };
        request.Filter = Marshal.AllocCoTaskMem(sizeof(SDL_DialogFileFilter));
        *(SDL_DialogFileFilter*)request.Filter = new SDL_DialogFileFilter { name = (byte*)request.Name, pattern = (byte*)request.Pattern };
        SDL_ShowOpenFileDialog(&Chosen, GCHandle.ToIntPtr(GCHandle.Alloc(request)), (SDL_Window*)window,
            (SDL_DialogFileFilter*)request.Filter, 1, (byte*)null, false);
    }

    /// <summary>Comes on any thread; the filter must live until then.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Chosen(IntPtr data, byte** files, int filter)
    {
        var handle = GCHandle.FromIntPtr(data);
        var request = (Request)handle.Target!;
        handle.Free();
        var file = files == null ? "" : Marshal.PtrToStringUTF8((IntPtr)(*files));
        if (files == null) World.Report(new InvalidOperationException($"No file can be chosen here ({SDL_GetError()})"), null);
        foreach (var memory in new[] { request.Name, request.Pattern, request.Filter }) Marshal.FreeCoTaskMem(memory);
        MainThread.Post(() => request.Done(file));
    }

    sealed record Request(Action<string?> Done)
    {
        public IntPtr Name, Pattern, Filter;
    }
}
