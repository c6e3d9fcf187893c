using Orb.Bingo.CallAdmin;
using Orb.Bingo.Help;
using Orb.Bingo.Helpshift;
using Orb.Bingo.Support;
using Orb.Common.Client;
using Orb.Framework.Helpshift;
using Orb.Framework.Helpshift.Configs;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using R3;

namespace Orb.Bingo.MainMenu;

public class WindowHelpMenuModel : WindowModel;

/// <summary>How the game is played, and the ways to the support.</summary>
public class WindowHelpMenuView : WindowView<WindowHelpMenuModel>
{
    const float Width = 400, ButtonHeight = 56, Gap = 12;

    Node _list = null!;
    Button _callAdminButton = null!, _faqButton = null!, _contactButton = null!, _bugReportButton = null!;
    BadgeLook _contactBadge = null!;

    public event Action? ReturnAction, HowToPlayAction, CallAdminAction, FAQAction, ContactAction, BugReportAction;

    [ViewTemplate("HelpMenu")]
    static Node Build()
    {
        var view = Build<WindowHelpMenuView>("", Width + 48, 400);
        view._list = Kit.Group(view.Look.Content, "Ways");
        Button Way(string icon, string key, Action clicked, ButtonHue? hue = null)
        {
            var button = Kit.Button(view._list, "", hue ?? ButtonHue.DarkBlue, clicked, icon, name: icon);
            button.Caption().Localize(key);
            return button;
        }
        Way("booklet", "LB_HOW_TO_PLAY", () => view.HowToPlayAction?.Invoke(), ButtonHue.Green);
        view._callAdminButton = Way("helm", "LB_CALL_ADMIN", () => view.CallAdminAction?.Invoke());
        view._faqButton = Way("help", "LB_FAQ", () => view.FAQAction?.Invoke());
        view._contactButton = Way("mail", "LB_HELP_CONTACT", () => view.ContactAction?.Invoke());
        view._bugReportButton = Way("report", "LB_BUG_REPORT", () => view.BugReportAction?.Invoke());
        Way("back", "LB_MENU_RETURN", () => view.ReturnAction?.Invoke(), ButtonHue.Blue);
        view._contactBadge = Kit.Badge(view._contactButton.Node, dx: -8, dy: -4);
        return view.Node;
    }

    protected override void OnApplyModel(WindowHelpMenuModel model) => Look.Title = Text("LB_MENU_HELP");

    public void ShowCallAdmin(bool shown) => _callAdminButton.Node.Active = shown;
    public void ShowFaq(bool shown) => _faqButton.Node.Active = shown;
    public void ShowBugReport(bool shown) => _bugReportButton.Node.Active = shown;
    public void UpdateContactBadge(int unread) => _contactBadge.Count = unread;

    protected override void OnStartEvent()
    {
        var y = 0f;
        foreach (var way in _list.Children.Where(w => w.Active))
        {
            way.At(0, y, Width, ButtonHeight);
            y += ButtonHeight + Gap;
        }
        Look.Node.SizeDelta = new(Width + 48, y - Gap + 92);
    }

    [ViewSample("HelpMenu")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowHelpMenuView>()!.UpdateContactBadge(2);
    }
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowHelpMenuController : WindowController<WindowHelpMenuView, WindowHelpMenuModel>
{
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    [Inject] readonly ICallAdminManager _callAdminManager = null!;
    [Inject] readonly IHelpManager _helpManager = null!;
    [Inject] readonly IHelpshiftService _helpshiftManager = null!;
    [Inject] readonly IBingoSupportManager _bingoSupportManager = null!;
    [Inject] readonly HelpshiftConfig _helpshiftConfig = null!;
    [Inject] readonly HelpshiftMainConfig _helpshiftMainConfig = null!;
    [Inject] readonly HelpshiftServiceModel _helpshiftServiceModel = null!;
    IDisposable? _disposable;

    protected override void OnApplyView(WindowHelpMenuView view)
    {
        _disposable = _helpshiftServiceModel.UnreadMessages.Subscribe(view.UpdateContactBadge);
        // They come to the room.
        view.ShowCallAdmin(Features.Pane.IsScreenGameVisible);
        view.ShowBugReport(_helpshiftConfig.EnableBugReport);
        view.ShowFaq(_helpshiftMainConfig.EnableHelpshiftFaq && _helpshiftMainConfig.EnableHelpshift);

        view.ReturnAction += () =>
        {
            Close();
            _mainMenuManager.ShowMainMenu();
        };
        view.CallAdminAction += () =>
        {
            Close();
            _callAdminManager.CallAdmin();
        };
        view.HowToPlayAction += () =>
        {
            _helpManager.ShowDialog(0);
            Close();
        };
        view.FAQAction += () => _helpshiftManager.ShowFAQs(null);
        view.ContactAction += OnContact;
        view.BugReportAction += _bingoSupportManager.SendConsoleLog;
    }

    void OnContact()
    {
        if (_helpshiftMainConfig.EnableHelpshift && _helpshiftConfig.EnableHelpshiftContactUs)
            _helpshiftManager.ShowConversation("DefaultConversationConfig");
        else _bingoSupportManager.SendConsoleLog();
    }

    protected override void OnDispose() => _disposable?.Dispose();
}
