using Orb.Bingo.Avatar.Change;
using Orb.Bingo.CurrentUser;
using Orb.Common.AvatarSquare;
using Orb.Framework.Avatars.Proxy;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.UserConfig.ObjectBased.Config;
using SkiaSharp;
using static Orb.Common.Client.Features;

namespace Orb.Framework.Avatars;

/// <summary>Which forms the operator makes of a picture.</summary>
[Flags]
public enum TypeToProcess { None = 0, Raw = 1, Square = 2, Votw = 4, All = Raw | Square | Votw }

/// <param name="Crop">The part to take, in pixels; all of it when there is none.</param>
public sealed record TextureUploadParameters(TypeToProcess TypesToProcess, SKRectI? Crop = null);

/// <param name="OnFail">Told why, if anybody knows.</param>
public sealed record UploadConfig(Action? OnSuccess = null, Action<string>? OnFail = null);

/// <summary>The signed-in player's own picture at the operator.</summary>
public interface IAvatarService
{
    void RemoveAvatar(UploadConfig? config = null);
    void UploadFromGallery(UploadConfig config, TextureUploadParameters parameters);
    void TakeImageFromCamera(UploadConfig config, TextureUploadParameters parameters);
    void UploadAvatar(SKImage picture, UploadConfig config, TextureUploadParameters parameters);
}

/// <summary>How often the player has changed his picture. The server keeps it for him.</summary>
public class AvatarData
{
    public int CurrentAvatarVersion, AvatarsUploaded;
}

public class AvatarService : IAvatarService, IInitializable, IDisposable
{
    const int MaxUploadPictureSize = 1024, Quality = 90;
    static readonly string[] endings = ["png", "jpg", "jpeg", "webp", "gif", "bmp"];

    [Inject] readonly IAssetDownloader<Sprite> loader = null!;
    [Inject] readonly AvatarAddresses addresses = null!;
    [Inject] readonly IObjectUserConfig<AvatarData> _data = null!;
    [Inject] readonly ICurrentUserManager currentUserManager = null!;
    [Inject] readonly ISignalSender signalSender = null!;
    [Inject] readonly ISignalSubscriber signalSubscriber = null!;

    UploadConfig config = new();

    public void Initialize()
    {
        signalSubscriber.Subscribe<UploadAvatarResultSignal>(OnUploaded);
        signalSubscriber.Subscribe<DeleteAvatarResultSignal>(OnRemoved);
    }

    public void Dispose() => signalSubscriber.UnsubscribeAll(this);

    public void TakeImageFromCamera(UploadConfig config, TextureUploadParameters parameters)
        => Windows.Open<WindowPhotoController>(new WindowPhotoParameters(photo =>
        {
            if (photo == null) config.OnFail?.Invoke(Text("LB_CAMERA_FAILED"));
            else UploadAvatar(photo, config, parameters);
        }));

    public void UploadFromGallery(UploadConfig config, TextureUploadParameters parameters) => FilePicker.Open("Pictures", endings,
        async file =>
        {
            if (file == null) return;
            var picture = await Task.Run(() => Sprite.Read(file)?.Render(1));
            if (picture == null) config.OnFail?.Invoke("");
            else UploadAvatar(picture, config, parameters);
        });

    public async void UploadAvatar(SKImage picture, UploadConfig config, TextureUploadParameters parameters)
    {
        this.config = config;
        var bytes = await Task.Run(() => Encode(picture));
        var request = signalSender.GetSignal<UploadAvatarRequest>();
        (request.Avatar, request.Parameters) = (bytes, parameters);
        signalSender.Send(request);
    }

    static byte[] Encode(SKImage picture)
    {
        var scale = Math.Min(1, (float)MaxUploadPictureSize / Math.Max(picture.Width, picture.Height));
        using var surface = SKSurface.Create(new SKImageInfo(Scaled(picture.Width), Scaled(picture.Height)));
        surface.Canvas.Clear(SKColors.White); // what is transparent
        surface.Canvas.DrawImage(picture, surface.Canvas.LocalClipBounds, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return data.ToArray();

        int Scaled(int length) => Math.Max(1, (int)(length * scale));
    }

    public void RemoveAvatar(UploadConfig? config = null)
    {
        this.config = config ?? new();
        signalSender.SendEmpty<RemoveAvatarRequest>();
    }

    void OnUploaded(UploadAvatarResultSignal signal)
    {
        if (!signal.Success)
        {
            Fail("Failed to upload avatar. Error {0}: {1}.", signal.ErrorInfo);
            return;
        }
        OrbLog.Log(LogType.Avatars, "Upload avatar success.");
        var count = _data.Data.AvatarsUploaded + 1;
        (_data.Data.AvatarsUploaded, _data.Data.CurrentAvatarVersion) = (count, count);
        _data.Save();
        config.OnSuccess?.Invoke();
    }

    void OnRemoved(DeleteAvatarResultSignal signal)
    {
        if (!signal.Success)
        {
            Fail("Failed to delete avatar. Error {0}: {1}.", signal.ErrorInfo);
            return;
        }
        OrbLog.Log(LogType.Avatars, LogLevel.Trace, "Remove avatar success");
        _data.Set(new());
        loader.RemoveFromCache([.. AvatarSize.Values.Select(size => addresses.Of(currentUserManager.Name, size))]);
        config.OnSuccess?.Invoke();
    }

    void Fail(string format, IErrorInfo? error)
    {
        OrbLog.LogError(LogType.Avatars, format, error?.Code, error?.Message);
        config.OnFail?.Invoke(error?.Type == ErrorType.Api ? error.Message ?? "" : "");
    }
}
