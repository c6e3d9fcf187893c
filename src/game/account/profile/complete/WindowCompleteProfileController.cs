using Orb.Bingo.CurrentUser;
using Orb.Framework.Core.AssetDownloading.DownloadTextures;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Common.CompleteProfile.Mobile;

public class WindowCompleteProfileParameters : IWindowParameters
{
    /// <summary>The player gets something sent.</summary>
    public bool IsEvent { get; init; }

    /// <summary>What is known of him already.</summary>
    public UsersResponse.UserInfo? UserInfo { get; init; }
}

public class WindowCompleteProfileModel : ParameterizedWindowModel<WindowCompleteProfileParameters>
{
    public PostalCodeList PostalCodeList { get; } =
        PostalCodeList.Load(LocalizationManager.Instance.CurrentCulture?.TwoLetterISOLanguageName ?? "en");
}

/// <summary>Sends each page when the player goes on. What the server doesn't like is said beside its field.</summary>
[WindowLayer(WindowLayer.PopUp)]
public class WindowCompleteProfileController : WindowController<WindowCompleteProfileView, WindowCompleteProfileModel>
{
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly CompleteProfileConfig _config = null!;
    [Inject] readonly LoaderTextureSystem _loaderTextureSystem = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(WindowCompleteProfileView view)
    {
        _currentUserProxy.CompleteProfileRequestSuccess += OnAnswer;
        _currentUserProxy.CompleteProfileRequestFail += OnFailed;
        view.Completed += _currentUserProxy.CompleteProfile;
        view.Configure(_config.CompleteProfileEnableInputfield, _config.ZipCodeCheckFullFormat);
        if (Model.Parameters.IsEvent)
            _loaderTextureSystem.Download(_config.CompleteProfileEventImageUrl, picture =>
            {
                if (picture.Success && View is { } still) still.ShowEventPicture(picture.Data!);
            });
    }

    protected override void OnCloseView(WindowCompleteProfileView view)
    {
        _currentUserProxy.CompleteProfileRequestSuccess -= OnAnswer;
        _currentUserProxy.CompleteProfileRequestFail -= OnFailed;
    }

    void OnAnswer(UserCommonResponse answer)
    {
        if (answer.Accepted) View!.NextPage();
        else if (answer.error is { Count: > 0 } errors) View!.HandleErrors(errors.ToDictionary(e => e.Key, e => e.Value.ToString()));
        else OnFailed(null);
    }

    void OnFailed(IErrorInfo? error)
        => View!.HandleErrors(new() { [""] = _localizationManager.GetTextValue("LB_ERROR_DEFAULT_TRY_AGAIN_LATER") });
}
