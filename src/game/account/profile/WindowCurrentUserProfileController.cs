using Orb.Bingo.Avatar.Change;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Bingo.Experience;
using Orb.Bingo.PlayerList.Clan;
using Orb.Bingo.Savings;
using Orb.Common.AccountSettings;
using Orb.Common.Client;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Users;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Profile.Mobile;

[WindowLayer(WindowLayer.PopUp)]
public class WindowCurrentUserProfileController : WindowController<WindowCurrentUserProfileView, WindowPlayerModel>
{
    /// <summary>Less than a thousandth of a coin can't be saved.</summary>
    const long Least = 9;

    [Inject] readonly ISsoInfoService _ssoInfoService = null!;
    [Inject] readonly AccountSettingsConfig _accountSettingsConfig = null!;
    [Inject] readonly ISavingsManagerMobile _savingsManager = null!;
    [Inject] readonly ICurrentUserStatusMessageManager _statusMessageManager = null!;
    [Inject] readonly ICurrentUserStatisticsManager _statisticsManager = null!;
    [Inject] readonly ICurrentUserCoinsManager _coinsManager = null!;
    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly ICurrentUserActiveItemsManager _activeItemsManager = null!;
    [Inject] readonly IPlayerListClanManager _clanManager = null!;
    [Inject] readonly IAvatarChangeManagerMobile _avatarChangeManager = null!;

    protected override void OnApplyView(WindowCurrentUserProfileView view)
    {
        _clanManager.PlayerClanChanged += OnClan;
        _statusMessageManager.StatusMessageChanged += view.SetStatusMessage;
        _savingsManager.SavingDepositUpdated += OnSavings;
        _coinsManager.CoinsAmountChanged += view.SetCoins;
        _experienceManager.ExperienceChanged += OnExperience;
        _statisticsManager.CurrentUserStatisticsChanged += OnStatistics;
        _activeItemsManager.ActiveItemUpdatedEvent += OnActiveItem;
        _membershipManager.CurrentUserMembershipChanged += view.SetMembershipFrame;
        view.ChangeAvatarButtonClick += _avatarChangeManager.ShowChangeAvatar;
        view.SaveDepositButtonClick += _savingsManager.ShowSavingDialog;
        view.AccountSettingsButtonClick += ShowAccountSettings;
        view.ChangeUserStatusMessage += _statusMessageManager.ChangeStatusMessage;

        view.SetClanInfo(_clanManager.GetPlayerClan(Model.Parameters.UserId));
        view.SetStatusMessage(_statusMessageManager.GetStatusMessage());
        OnSavings(0);
        view.SetCoins(_coinsManager.GetCoins());
        OnExperience(_experienceManager.GetLevelExperienceData());
        _statisticsManager.RequestUserStatistics();
        OnStatistics();
        view.SetMembershipFrame(_membershipManager.CurrentUserMembership);
        OnActiveItem(_activeItemsManager.CommonAvatarFrameTypeId,
            _activeItemsManager.GetActiveItemByTypeId(_activeItemsManager.CommonAvatarFrameTypeId));
        if (_accountSettingsConfig.EnableAccountSettingsAndroid && !Env.IsWebOrWindows) OfferAccountSettings(view);
    }

    protected override void OnCloseView(WindowCurrentUserProfileView view)
    {
        _clanManager.PlayerClanChanged -= OnClan;
        _statusMessageManager.StatusMessageChanged -= view.SetStatusMessage;
        _savingsManager.SavingDepositUpdated -= OnSavings;
        _coinsManager.CoinsAmountChanged -= view.SetCoins;
        _experienceManager.ExperienceChanged -= OnExperience;
        _statisticsManager.CurrentUserStatisticsChanged -= OnStatistics;
        _activeItemsManager.ActiveItemUpdatedEvent -= OnActiveItem;
        _membershipManager.CurrentUserMembershipChanged -= view.SetMembershipFrame;
    }

    void OnClan(int id, PlayerListClan clan)
    {
        if (id == Model.Parameters.UserId) View!.SetClanInfo(clan);
    }
    void OnExperience(LevelExperienceData level) => View!.SetPlayerLevel(level.Level, _experienceManager.GetPercentToNextLevel());
    void OnStatistics() => View!.SetStatistic(_statisticsManager.StatisticsDictionary.ToDictionary(s => s.Key, s => (string?)s.Value));
    void OnActiveItem(int type, long item)
    {
        if (type == _activeItemsManager.CommonAvatarFrameTypeId && item > 0) View!.SetAvatarFrame(item);
    }

    void OnSavings(long balance) => View!.SetSavings(CoinsExtensions.MoneyToString(_savingsManager.SavingBalance),
        _coinsManager.GetCoins() + _savingsManager.SavingBalance > Least);

    /// <summary>First of all the window there must know how the player signs in.</summary>
    async void OfferAccountSettings(WindowCurrentUserProfileView view)
    {
        await _ssoInfoService.GetSsoConnectionInfo();
        if (view.Exists()) view.EnableSettingsButton(true);
    }

    async void ShowAccountSettings() => WindowManager.Open<WindowAccountSettingsController>(new WindowAccountSettingsParameters
    { SsoConnectionInfo = await _ssoInfoService.GetSsoConnectionInfo() });
}

public class CurrentUserProfileManager(
    CurrentUserProxy _currentUserProxy,
    ICurrentUserManager _currentUserManager,
    IWindowManager _windowManager) : ICurrentUserProfileManager
{
    bool _asking;
    IWindowController? _profileWindow;

    public void ShowProfile()
    {
        if (_asking || _profileWindow is { State: WindowState.Open or WindowState.Minimize }) return;
        _asking = true;
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        _currentUserProxy.UserInfoRequestFail += OnFailed;
        _currentUserProxy.UsersRequest();
    }

    void OnUserInfo(UsersResponse.UserInfo info) => Open(info.gender);

    /// <summary>Most of the profile comes from elsewhere.</summary>
    void OnFailed(IErrorInfo error) => Open(null);

    void Open(string? gender)
    {
        _asking = false;
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
        _currentUserProxy.UserInfoRequestFail -= OnFailed;
        _profileWindow = _windowManager.Open<WindowCurrentUserProfileController>(new WindowProfileParameters
        { UserId = _currentUserManager.Id, UserName = _currentUserManager.Name ?? "", Gender = gender });
    }
}
