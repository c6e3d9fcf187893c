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

    Node list = null!;
    BadgeLook contactBadge = null!;

    public Button HowToPlay { get; private set; } = null!;
    public Button Faq { get; private set; } = null!;
    public Button Contact { get; private set; } = null!;
    public Button BugReport { get; private set; } = null!;
    public Button Return { get; private set; } = null!;
    public int UnreadMessages { set => contactBadge.Count = value; }

    [ViewTemplate("HelpMenu")]
    static Node Build()
    {
        var view = Build<WindowHelpMenuView>("", Width + 48, 400);
        view.list = Kit.Group(view.Look.Content, "Ways");
        Button Way(string icon, string key, ButtonHue hue)
        {
            var button = Kit.Button(view.list, "", hue, icon: icon, name: icon);
            button.Caption().Localize(key);
            return button;
        }
        (view.HowToPlay, view.Faq) = (Way("booklet", "LB_HOW_TO_PLAY", ButtonHue.Green), Way("help", "LB_FAQ", ButtonHue.DarkBlue));
        (view.Contact, view.BugReport) = (Way("mail", "LB_HELP_CONTACT", ButtonHue.DarkBlue), Way("report", "LB_BUG_REPORT", ButtonHue.DarkBlue));
        view.Return = Way("back", "LB_MENU_RETURN", ButtonHue.Blue);
        view.contactBadge = Kit.Badge(view.Contact.Node, dx: -8, dy: -4);
        return view.Node;
    }

    protected override void OnApplyModel(WindowHelpMenuModel model) => Look.Title = LocalizationManager.Instance.GetTextValue("LB_MENU_HELP");

    protected override void OnStartEvent()
    {
        var y = 0f;
        foreach (var way in list.Children.Where(w => w.Active)) { way.At(0, y, Width, ButtonHeight); y += ButtonHeight + Gap; }
        Look.Node.SizeDelta = new(Width + 48, y - Gap + 92);
    }

    [ViewSample("HelpMenu")]
    static void Sample(Node node)
    {
        Show(node);
        node.Get<WindowHelpMenuView>()!.UnreadMessages = 2;
    }
}

[WindowLayer(WindowLayer.PopUp)]
public class WindowHelpMenuController : WindowController<WindowHelpMenuView, WindowHelpMenuModel>
{
    [Inject] readonly MainMenuManagerMobile _mainMenuManager = null!;
    [Inject] readonly IHelpManager _helpManager = null!;
    [Inject] readonly IHelpshiftService _helpshiftManager = null!;
    [Inject] readonly IBingoSupportManager _bingoSupportManager = null!;
    [Inject] readonly HelpshiftConfig _helpshiftConfig = null!;
    [Inject] readonly HelpshiftMainConfig _helpshiftMainConfig = null!;
    [Inject] readonly HelpshiftServiceModel _helpshiftServiceModel = null!;
    IDisposable? _disposable;

    protected override void OnApplyView(WindowHelpMenuView view)
    {
        _disposable = _helpshiftServiceModel.UnreadMessages.Subscribe(count => view.UnreadMessages = count);
        view.HowToPlay.Node.Active = !Inert.Is(_helpManager);
        view.Contact.Node.Active = !Inert.Is(_bingoSupportManager);
        view.BugReport.Node.Active = _helpshiftConfig.EnableBugReport;
        view.Faq.Node.Active = _helpshiftMainConfig.EnableHelpshiftFaq && _helpshiftMainConfig.EnableHelpshift;

        view.Return.Clicked += () => { Close(); _mainMenuManager.ShowMainMenu(); };
        view.HowToPlay.Clicked += () => { _helpManager.ShowDialog(0); Close(); };
        view.Faq.Clicked += () => _helpshiftManager.ShowFAQs(null);
        view.Contact.Clicked += OnContact;
        view.BugReport.Clicked += _bingoSupportManager.SendConsoleLog;
    }

    void OnContact()
    {
        if (_helpshiftMainConfig.EnableHelpshift && _helpshiftConfig.EnableHelpshiftContactUs) _helpshiftManager.ShowConversation("DefaultConversationConfig");
        else _bingoSupportManager.SendConsoleLog();
    }

    protected override void OnDispose() => _disposable?.Dispose();
}
