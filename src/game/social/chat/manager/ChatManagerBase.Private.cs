using System.Collections;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Common.Chat.History;
using Orb.Common.Room;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

// Private talks, the lock for new players, and the player's name on the chat server.
public abstract partial class ChatManagerBase
{
    const int MostReleases = 3, ReleasePause = 5;
    const string Owner = "SavedPrivateChatsOwner", Saved = "SavedPrivateChats";

    [Inject] readonly ICurrentUserExperienceManager _experienceManager = null!;
    int releases;

    // ---- private talks

    protected PrivateMsgPanel? PrivateMsgPanel => ChatPresenter?.PrivateMsgPanel;
    public bool IsPrivateMsgPanelVisible => PrivateMsgPanel is { Visible: true };

    public virtual void OpenPrivateChannel(string player)
    {
        if (!Locked || _friendsManager.IsFriend(player)) PrivateMsgPanel?.OpenPrivateChannel(player);
        else ShowLockedFeatureDialog();
    }

    public void ClosePrivateChannel(string player)
    {
        if (PrivateMsgPanel?.Channels.FindIndex(c => c.Name == player) is >= 0 and var index) PrivateMsgPanel!.Close(index);
    }
    public void ClosePrivateChat() => PrivateMsgPanel?.Hide();
    public void CorrectPrivateChatName(string player) => PrivateMsgPanel?.CorrectChannelName(player);
    public void AddUnreadMessage(ChannelPrivate channel) => HistoryManager.AddUnreadMessages(channel);

    public void RemovePrivateChannels()
    {
        OnPrivateMessage?.Invoke(0);
        PrivateMsgPanel?.ClearPrivateChats();
    }

    public void UpdateUnreadMsg()
        => OnPrivateMessage?.Invoke(PrivateMsgPanel?.Channels.Sum(c
            => HistoryManager.UnreadMessagesFor(c.IrcChannel).Count(m => m is IPrivateChatMessage talk && !IsOwn(talk.ToName))) ?? 0);

    /// <summary>Keeps whom the player talks to for the next time, and whose talks they are.</summary>
    public void SavePrivateChannels()
    {
        if (string.IsNullOrEmpty(_currentUserManager.Name) || PrivateMsgPanel is not { } panel) return;
        ForgetPrivateChannels();
        Preferences.Set(Owner, _currentUserManager.Name);
        for (var i = 0; i < panel.Channels.Count; i++) Preferences.Set(Saved + i, panel.Channels[i].Name);
        Preferences.Save();
    }

    void LoadPrivateChannels()
    {
        if (Preferences.GetText(Owner) == _currentUserManager.Name)
            for (var i = 0; Preferences.GetText(Saved + i) is { Length: > 0 } name; i++)
                PrivateMsgPanel!.GetChannel(name, create: true, select: false, isAdmin: false);
        ForgetPrivateChannels();
        Preferences.Set(Owner, _currentUserManager.Name ?? "");
    }

    static void ForgetPrivateChannels()
    {
        for (var i = 0; Preferences.Has(Saved + i); i++) Preferences.Delete(Saved + i);
    }

    // ---- the lock

    int UnlockLevel => _chatConfig.ChatUnlockLevel;
    public virtual bool Locked => UnlockLevel >= 2 && _experienceManager.GetLastClaimedLevel() < UnlockLevel;
    public string LockedText => Text("LB_CHAT_LOCKED_TEXT");
    public string PlaceHolderText => Text("LB_TYPE_HERE_TO_CHAT");

    public void ShowLockedFeatureDialog() => Windows.Open<WindowFeatureUnlockDialogController>(
        new WindowFeatureUnlockParameters
        { Info = GetFeatureUnlockedAt(), Title = Text("LB_CHAT"), ButtonConfirmText = Text("LB_OK"), IsUnlock = false });

    public string GetFeatureUnlockedAt()
    {
        var level = Text("LB_LEVEL_TEXT");
        var text = Text("LB_FEATURE_UNLOCKED_AT").Replace("<level>", GetColoredText(UnlockLevel.ToString()));
        return (level == "" ? text : text.Replace(level, GetColoredText(level))).Replace("<feature>", GetColoredText(Text("LB_THE_CHAT")));
    }

    static string GetColoredText(string text) => $"<font=\"01-VAGRounded\" material=\"01-VAGRounded_gold5\">{text}</font>";

    void ShowUnlockFeatureDialog(ShowUnlockDialogSignal signal)
    {
        if (UnlockLevel < 2 || UnlockLevel != _experienceManager.GetLastClaimedLevel()) return;
        Windows.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters
        { Info = Text("LB_CHAT_UNLOCKED_INFO"), Title = Text("LB_FEATURE_SHOW"), ButtonConfirmText = Text("LB_OK") });
        ChatPresenter?.CheckLockContainer();
    }

    // ---- the name on the chat server

    public void ApiIRC(string action)
    {
        var request = Signals.GetSignal<IRCChatRequest>();
        request.Action = action;
        Signals.Send(request);
    }

    void ApiIRCCallback(IRCChatResponse response)
    {
        OrbLog.Log(LogType.Chat, LogLevel.Debug, "irc.kill result = {0}", response.success);
        if (!string.Equals(response.success, "true", StringComparison.OrdinalIgnoreCase) || ++releases > MostReleases) return;
        // Whoever held the name needs a moment to go.
        Routines.Run(TakeName(releases == 1 ? 0 : ReleasePause));
    }

    IEnumerator TakeName(int pause)
    {
        if (pause > 0) yield return Wait.Seconds(pause);
        Irc?.ChangeNick(_currentUserManager.Name ?? "");
    }

    // ----

    void OnCurrentUserPersonalStatusChanged(int status) => HistoryManager.AddInfoMessage(Text(status switch
    {
        Protocol.STATUS_AWAY => "LB_TRAY_PERSONAL_STATUS_AWAY_CHAT_TEXT",
        Protocol.STATUS_BUSY => "LB_TRAY_PERSONAL_STATUS_BUSY_CHAT_TEXT",
        Protocol.STATUS_INVISIBLE => "LB_TRAY_PERSONAL_STATUS_INVISIBLE_CHAT_TEXT",
        _ => "LB_TRAY_PERSONAL_STATUS_NORMAL_CHAT_TEXT",
    }));
}
