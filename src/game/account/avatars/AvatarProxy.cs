using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.Avatars.Proxy;

public class UploadAvatarRequest : HttpRequestSignal
{
    /// <summary>A JPEG file.</summary>
    public byte[] Avatar { get; set; } = [];
    public TextureUploadParameters Parameters { get; set; } = new(TypeToProcess.None);

    public override void Clear() => (Avatar, Parameters) = ([], new(TypeToProcess.None));
}

public class RemoveAvatarRequest : HttpRequestSignal;

public class UploadAvatarResultSignal : HttpResponseSignal;

public class DeleteAvatarResultSignal : HttpResponseSignal;

public class AvatarProxy : AccessTokenProxy
{
    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<UploadAvatarRequest>(Upload);
        SignalSubscriber.Subscribe<RemoveAvatarRequest>(Remove);
    }

    void Upload(UploadAvatarRequest request) =>
        PostRequestWithToken([new FormPart("avatar", request.Avatar, "avatar.jpg", "image/jpeg")], null,
            $"users/{WebAuthInfo.UserId}/avatar?{Query(request.Parameters)}", () => Tell<UploadAvatarResultSignal>(null),
            Tell<UploadAvatarResultSignal>);

    void Remove(RemoveAvatarRequest request) =>
        DeleteRequestWithToken($"users/{WebAuthInfo.UserId}/avatar", null, null, () => Tell<DeleteAvatarResultSignal>(null),
            Tell<DeleteAvatarResultSignal>);

    public static string Query(TextureUploadParameters parameters)
    {
        TypeToProcess[] types =
            [.. new[] { TypeToProcess.Raw, TypeToProcess.Square, TypeToProcess.Votw }.Where(t => parameters.TypesToProcess.HasFlag(t))];
        var crop = parameters.Crop is { } part
            ? $"cropImage=1&startX={part.Left}&startY={part.Top}&width={part.Width}&height={part.Height}"
            : "cropImage=0";
        return string.Concat(types.Select((type, i) => $"typesToProcess[{i}]={type.ToString().ToLowerInvariant()}&")) + crop;
    }

    void Tell<T>(IErrorInfo? error) where T : HttpResponseSignal
    {
        var signal = SignalSender.GetSignal<T>();
        (signal.Success, signal.ErrorInfo) = (error == null, error);
        SignalSender.Send(signal);
    }
}
