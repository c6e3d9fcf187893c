using System.Buffers.Binary;
using System.Collections;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Support.Signals;
using SkiaSharp;

namespace Orb.Framework.Support.Signals
{
    /// <summary>What must not be in the picture hides as long.</summary>
    public class TakingScreenshotSignal : Signal
    {
        public bool Started { get; set; }
        public override void Clear() => Started = false;
    }
}

namespace Orb.Framework.Support.Managers
{
    public interface IScreenshotManager
    {
        Task<byte[]> GetScreenshotBytes(ScreenshotManager.ImageEncodingFormat encodingFormat);

        /// <summary>The caller disposes of it.</summary>
        Task<SKImage> GetScreenshot();
    }

    /// <summary>Reports to the support have a picture of the screen if this is bound. The game's go without.</summary>
    public class ScreenshotManager(ISignalSender _signalSender) : IScreenshotManager
    {
        const int Quality = 90;

        public enum ImageEncodingFormat { PNG = 0, JPG = 1, EXR = 2, TGA = 3 }

        public async Task<SKImage> GetScreenshot()
        {
            Tell(started: true);
            try
            {
                var taken = new TaskCompletionSource<SKImage>();
                Routines.Run(Take(taken));
                return await taken.Task;
            }
            finally { Tell(started: false); }
        }

        /// <summary>One frame later everybody has heard of it, and the frame after that shows it.</summary>
        static IEnumerator Take(TaskCompletionSource<SKImage> taken)
        {
            yield return null;
            yield return Wait.EndOfFrame;
            try { taken.SetResult(World.Current.Renderer.Snapshot()); }
            catch (Exception e) { taken.SetException(e); }
        }

        void Tell(bool started)
        {
            var signal = _signalSender.GetSignal<TakingScreenshotSignal>();
            signal.Started = started;
            _signalSender.Send(signal);
        }

        public async Task<byte[]> GetScreenshotBytes(ImageEncodingFormat encodingFormat)
        {
            if (!Enum.IsDefined(encodingFormat))
                throw new ArgumentOutOfRangeException(nameof(encodingFormat), "Wrong image encoding format");
            using var picture = await GetScreenshot();
            return encodingFormat switch
            {
                ImageEncodingFormat.PNG => Encode(picture, SKEncodedImageFormat.Png),
                ImageEncodingFormat.JPG => Encode(picture, SKEncodedImageFormat.Jpeg),
                ImageEncodingFormat.TGA => Targa(picture),
                _ => throw new NotSupportedException("Nothing here can write pictures of this format"),
            };
        }

        static byte[] Encode(SKImage picture, SKEncodedImageFormat format)
        {
            using var data = picture.Encode(format, Quality);
            return data.ToArray();
        }

        /// <summary>Eighteen bytes, and then plain pixels from the upper left corner on.</summary>
        static byte[] Targa(SKImage picture)
        {
            const int Header = 18;
            const byte TrueColour = 2, Bits = 32, AlphaBits = 8, FromTop = 0x20;
            var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
            var file = new byte[Header + info.BytesSize];
            (file[2], file[16], file[17]) = (TrueColour, Bits, FromTop | AlphaBits);
            BinaryPrimitives.WriteUInt16LittleEndian(file.AsSpan(12), (ushort)picture.Width);
            BinaryPrimitives.WriteUInt16LittleEndian(file.AsSpan(14), (ushort)picture.Height);
            using var pixels = new SKBitmap(info);
            picture.ReadPixels(info, pixels.GetPixels(), info.RowBytes, 0, 0);
            pixels.GetPixelSpan().CopyTo(file.AsSpan(Header));
            return file;
        }
    }
}
