using Orb.Bingo.CallAdmin;
using Orb.Bingo.ContextMenu;
using Orb.Bingo.Ignore;
using Orb.Bingo.Profile;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Chat;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.PlayerList.ContextMenu.Mobile;

public class PlayerContextMenuController : ContextMenuControllerBase<PlayerContextMenuView, PlayerContextMenuModel,
    PlayerContextMenuParameters>
{
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly IIgnoreManager _ignoreManager = null!;
    [Inject] readonly IPlayerListProfileManager _playerListProfileManager = null!;
    [Inject] readonly IPlayerListManager _playerListManager = null!;
    [Inject] readonly IChatManager _chatManager = null!;
    [Inject] readonly ICallAdminManager _callAdminManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    PlayerContextMenuParameters Player => Model.Parameters;
    bool Ignored => _ignoreManager.IsIgnored(Player.UserId, Player.UserName, IgnoreType.All);

    public override void ShowView()
    {
        View!.SetIgnored(Ignored);
        base.ShowView();
    }

    protected override void SignOnActions()
    {
        base.SignOnActions();
        View!.ProfileButtonClick += OnProfileButtonClicked;
        View.MessageButtonClick += OnMessageButtonClicked;
        View.ReportButtonClick += OnReportButtonClicked;
        View.IgnoreButtonClick += OnIgnoreButtonClicked;
    }

    protected override void UnsignActions()
    {
        base.UnsignActions();
        View!.ProfileButtonClick -= OnProfileButtonClicked;
        View.MessageButtonClick -= OnMessageButtonClicked;
        View.ReportButtonClick -= OnReportButtonClicked;
        View.IgnoreButtonClick -= OnIgnoreButtonClicked;
    }

    void OnProfileButtonClicked()
    {
        HideView();
        if (_playerListManager.GetByName(Player.UserName) is { } player) _playerListProfileManager.Show(player);
    }

    void OnMessageButtonClicked()
    {
        HideView();
        _chatManager.OpenPrivateChannel(Player.UserName);
    }

    void OnReportButtonClicked()
    {
        HideView();
        if (_callAdminManager.Report(Player.UserName)) ConfirmReport(_windowManager, _localizationManager);
    }

    /// <summary>Tells the player that his report has gone out.</summary>
    internal static void ConfirmReport(IWindowManager windows, ILocalizationManager texts)
        => windows.DeferredOpen<WindowConfirmationController>(parameters: new WindowConfirmationParameters
        {
            Title = texts.GetTextValue("LB_REPORT_CONFIRMED_WINDOW_TITLE"),
            Content = texts.GetTextValue("LB_REPORT_CONFIRMED_WINDOW_DESCRIPTION"),
            Buttons = [new() { Label = texts.GetTextValue("LB_OK") }],
        });

    void OnIgnoreButtonClicked()
    {
        HideView();
        if (Ignored) _ignoreManager.StopIgnoring(Player.UserId, Player.UserName, IgnoreType.All);
        else _ignoreManager.StartIgnoring(Player.UserId, Player.UserName, IgnoreType.All);
    }
}
