using Orb.Bingo.CurrentUser.Experience;
using Orb.Common.Chat.LanguageOverlay;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Smiles;
using Orb.Common.Smiles.Web;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.Web;

/// <summary>Leads the chat to its one view.</summary>
public class ChatPresenterWeb : Presenter<ChatViewWeb>, IChatPresenter
{
    readonly ChatManagerWeb _chatManager;
    readonly ScrollDownManager _scrollDownManager = Service<ScrollDownManager>();

    public ChatPresenterWeb(ChatManagerWeb chatManager, SmilesManagerWeb smilesManager)
    {
        _chatManager = chatManager;
        view = ChatViewWeb.Create(chatManager, smilesManager);
        view.TextInput.Began += _ => Tracker.ButtonPressed(TrackingButton.BUTTON_SENDLINE);
        PrivateMsgPanel = new PrivateMsgPanelWeb(chatManager, view.PrivateMsgPanel);
        view.PrivateMsgPanel.OnVisiblePrivateOverlay += open =>
        {
            view.CheckLockFeature();
            // Whoever opens a talk wants to say something.
            if (open) World.Current.AfterFrame(view.TextInput.Focus);
        };
        Service<ICurrentUserExperienceManager>().LevelUp += _ => view.CheckLockFeature();
        Service<ISignalSubscriber>().Subscribe<LanguageOverlaySignal>(UpdateLanguageOverlay);
        _scrollDownManager.Init(view.NoteHolder);
        Service<CopiedTextManager>().Init(view.NoteHolder);
    }

    public PrivateMsgPanel? PrivateMsgPanel { get; }
    public Node? SmileButtonTransform => View!.InputContainer;
    public InputField? TextInput => View!.TextInput;
    public bool Visible => View.Exists() && View.Node.ActiveInTree;

    public void AddText(string text, bool moveCaret) => View!.AddText(text, moveCaret);
    public void SetText(string text) => View!.SetText(text);
    public void InsertIcon(SmileData smile, Channel channel) => View!.InsertIcon(smile);
    public void SendInputFieldText() => View!.SetText("");
    public void CheckLockContainer() => View!.CheckLockFeature();
    public void UpdateLayout() { }

    public void SetTextPane(Channel channel)
    {
        View!.SetTextPane(channel.TextPane);
        View.SelectTab(channel.Index);
        _scrollDownManager.SwitchChatTab(channel.TextPane.Window, View.NoteHolder);
        View.HideLangWarningScreen();
    }

    // ---- tabs

    public void AddTab(Channel channel) => View!.AddTab(channel.Index);
    public void RemoveTab(Channel channel) => View!.RemoveTab(channel.Index);
    public void UpdateClanTab(string avatarName, bool show) => View!.UpdateClanTab(avatarName, show);

    // ---- in which language the room talks

    void UpdateLanguageOverlay(LanguageOverlaySignal signal)
    {
        var (own, room) = (Env.GetString("GAME_LANGUAGE"), Env.GetString("SESSION_ROOM_LANGUAGE", null));
        var channel = _chatManager.ActiveChannel;
        var language = !signal.Show ? null
            : !string.IsNullOrEmpty(room) && room != own ? room
            : channel is { NeedToShowLangWarning: true } && channel.Language != own ? channel.Language
            : null;
        var key = "LB_FOREIGN_ROOM_NOTIFICATION_" + language?.ToUpperInvariant();
        if (language != null && Text(key) is { Length: > 0 } text && text != key) View!.ShowLangWarningScreen(text);
        else View!.HideLangWarningScreen();
    }
}
