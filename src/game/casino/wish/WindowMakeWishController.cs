using Orb.Bingo.Window.Confirmation;
using Orb.Common.CompleteProfile;
using Orb.Common.Push;
using Orb.Common.Url;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using SkiaSharp;

namespace Orb.Common.MakeWish.Mobile;

public class WindowMakeWishParameters : IWindowParameters
{
    public string EventName { get; init; } = "";
    public string Email { get; init; } = "";
    public bool AllowNewsletter { get; init; }
}

public class WindowMakeWishModel : ParameterizedWindowModel<WindowMakeWishParameters>
{
    public GetCommunityEventResponse.CommunityEvent Event { get; set; } = new();
    public GetCommunityEventResponse.EventMessage Wish => Event.entryComponents?.eventMessage ?? new();

    /// <summary>Null when no photo is wanted.</summary>
    public GetCommunityEventResponse.File? File => Event.entryComponents?.file;
}

/// <summary>The form of a community event: the wish and perhaps a photo, then the player's address.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowMakeWishController : WindowController<WindowMakeWishView, WindowMakeWishModel>
{
    const int FieldsRefused = 1009, Refused = 1007, Megabyte = 1 << 20, Quality = 90;

    [Inject] readonly IUrlManager _urlManager = null!;
    [Inject] readonly MakeWishConfig _config = null!;
    [Inject] readonly IMakeWishManagerMobile _makeWishManager = null!;
    [Inject] readonly ICompleteProfileManager _completeProfileManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    [Inject(Optional = true)] readonly OneSignalManager? _pushManager = null;

    CommunityEventUserData.FileDto? _photo;

    protected override void OnPrepareModel(WindowMakeWishModel model)
        => model.Event = _makeWishManager.GetCommunityEventData(model.Parameters.EventName) ?? model.Event;

    protected override void OnApplyView(WindowMakeWishView view)
    {
        view.WishPage.UploadPhotoButtonClick += UploadPhoto;
        view.WishPage.RemovePhotoButtonClick += RemovePhoto;
        view.WishPage.PolicyButtonClick += OpenPolicy;
        view.EmailPage.SendButtonClick += Send;
    }

    protected override void OnCloseView(WindowMakeWishView view)
    {
        view.WishPage.UploadPhotoButtonClick -= UploadPhoto;
        view.WishPage.RemovePhotoButtonClick -= RemovePhoto;
        view.WishPage.PolicyButtonClick -= OpenPolicy;
        view.EmailPage.SendButtonClick -= Send;
    }

    string Text(string key, params KeyValuePair[] arguments) => _localizationManager.GetTextValue(key, arguments);

    void OpenPolicy()
        => _urlManager.OpenURL(_config.GamePolicyURL.Replace("<lang>", _localizationManager.CurrentCulture?.TwoLetterISOLanguageName));

    // ---- the photo

    void UploadPhoto()
    {
        _pushManager?.AskImagesPermissions();
        FilePicker.Open("Pictures", Model.File!.Endings, TakePhoto);
    }

    async void TakePhoto(string? path)
    {
        OrbLog.Log(LogType.MakeWish, LogLevel.Info, "GetImageFromGallery triggered path: {0}", path);
        if (path == null || Model.File is not { } rules) return;
        if (path == "")
        {
            View?.WishPage.ShowError(Text("LB_MAKE_WISH_DIALOG_UPLOAD_UNREADABLE"));
            return;
        }
        var ending = Path.GetExtension(path).ToLowerInvariant().TrimStart('.');
        if (!rules.Endings.Contains(ending))
        {
            View?.WishPage.ShowError(Text("LB_MAKE_WISH_DIALOG_UPLOAD_WRONG_FILE_TYPE", new KeyValuePair("type", ending)));
            return;
        }
        var format = ending == "png" ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg;
        var (picture, data) = await Task.Run(() => Read(path, format));
        if (View is not { } view) return;
        if (picture == null || data == null) view.WishPage.ShowError(Text("LB_MAKE_WISH_DIALOG_UPLOAD_UNREADABLE"));
        else if (data.Length > (long)rules.maxSizeMB * Megabyte)
            view.WishPage.ShowError(Text("LB_MAKE_WISH_DIALOG_UPLOAD_FILE_TO_BIG", new KeyValuePair("file_size", $"{rules.maxSizeMB}MB")));
        else
        {
            _photo = new(format == SKEncodedImageFormat.Png ? "wish.png" : "wish.jpg", data);
            view.WishPage.SetUploadedPhoto(picture);
        }
    }

    /// <summary>It is encoded again, so that nothing goes along of which the player doesn't know.</summary>
    static (Sprite?, byte[]?) Read(string path, SKEncodedImageFormat format)
    {
        if (Sprite.Read(path) is not { } picture) return default;
        using var image = picture.Render(1);
        using var data = image.Encode(format, Quality);
        return (picture, data?.ToArray());
    }

    void RemovePhoto()
    {
        _photo = null;
        View?.WishPage.SetUploadedPhoto(null);
    }

    // ---- sending

    void Send()
    {
        var view = View!;
        var wish = new CommunityEventUserData(view.WishPage.Wish, view.EmailPage.Email, view.EmailPage.SubscribeToNewsletter, _photo);
        OrbLog.Log(LogType.MakeWish, LogLevel.Info, "Sending information for MakeAWish: {0}", wish);
        view.EmailPage.DisableContinueButton();
        _makeWishManager.SendWish(Model.Parameters.EventName, wish, answer =>
        {
            if (answer is { result: true }) Accept(wish);
            else Complain(answer);
            View?.EmailPage.EnableContinueButton();
        });
    }

    void Accept(CommunityEventUserData wish)
    {
        _makeWishManager.LocalSubscribedForNewsletter = wish.SubscribeToNewsletter;
        Close();
        if (_config.EnableCompleteProfileOnEnd)
            _completeProfileManager.ShowCompleteProfile(isEvent: true, openOnTop: false, skipMainParamCheck: true);
        else Tell(Text("LB_MAKE_WISH_SENT"));
    }

    void Complain(UserCommonResponse? answer)
    {
        switch (answer?.errorData)
        {
            case { code: FieldsRefused, messageData: { } fields }:
                if (fields.file is [var file, ..]) HandleErrors("file", file);
                else if (fields.eventMessage is [var message, ..]) HandleErrors("eventMessage", message);
                else if (fields.email is [var email, ..]) HandleErrors("email", email);
                break;
            case { code: Refused } refusal: Tell(refusal.message); break;
            case { } error: Tell($"Server error {error.code}"); break;
            default: Tell(Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER")); break;
        }
    }

    void HandleErrors(string field, string text)
    {
        OrbLog.LogError(LogType.MakeWish, "Sending information: FAILED: {0} {1}", field, text);
        View?.ShowError(field, text);
    }

    void Tell(string? text) => WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
    { Content = text, Buttons = [new() { Label = Text("LB_OK") }] });
}

public class MakeWishInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<MakeWishProxy>().Lazy();
        Container.Bind<MakeWishManagerMobile>();
        Container.BindWindow<WindowMakeWishController>("MakeWishDialog");
    }
}
