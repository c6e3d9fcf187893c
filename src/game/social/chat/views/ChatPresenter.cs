using Orb.Common.Game;
using Orb.Common.Smiles;

namespace Orb.Common.Chat
{
    /// <summary>What shows the chat: as a whole, or one of its tabs.</summary>
    public interface IChatPresenter
    {
        PrivateMsgPanel? PrivateMsgPanel { get; }

        /// <summary>The player's line with its buttons: pressing there closes no smiles.</summary>
        Node? SmileButtonTransform { get; }
        InputField? TextInput { get; }
        bool Visible { get; }
        void AddText(string text, bool moveCaret);
        void SetText(string text);
        void SetTextPane(Channel channel);
        void InsertIcon(SmileData smile, Channel channel);
        void SendInputFieldText();
        void CheckLockContainer();
        void AddTab(Channel channel);
        void RemoveTab(Channel channel);
        void UpdateClanTab(string avatarName, bool show);
        void UpdateLayout();
    }
}

namespace Orb.Common.Chat.Mobile
{
    /// <summary>Leads each channel to its tab: the room and private talks to the main one, all others to the second.</summary>
    public class ChatPresenterMobile : IChatPresenter
    {
        MainChatTab? _mainChatTab;
        SecondaryChatsTab? _secondaryChatsTab;
        IChatPresenter? _currentPresenter;
        ScrollDownManager? _scrollDownManager;
        CopiedTextManager? _copiedTextManager;

        public PrivateMsgPanel? PrivateMsgPanel => _mainChatTab?.PrivateMsgPanel;
        public Node? SmileButtonTransform => _currentPresenter?.SmileButtonTransform;
        public InputField? TextInput => _currentPresenter?.TextInput;
        public bool Visible => _mainChatTab?.Visible == true || _secondaryChatsTab?.Visible == true;
        public Node ScrollDownButtonContainer => _mainChatTab!.View.NoteHolder;

        public void SetTabs(MainChatTab mainChatTab, SecondaryChatsTab secondaryChatsTab)
            => (_mainChatTab, _secondaryChatsTab) = (mainChatTab, secondaryChatsTab);
        public void SetHelpers(ScrollDownManager scrollDownManager, CopiedTextManager copiedTextManager)
            => (_scrollDownManager, _copiedTextManager) = (scrollDownManager, copiedTextManager);

        IChatPresenter? GetPresenterFor(Channel channel) => channel.Type.type switch
        {
            ChatType.Types.LOBBY or ChatType.Types.PRIVAT => _mainChatTab,
            ChatType.Types.LANG or ChatType.Types.VIP or ChatType.Types.CLAN => _secondaryChatsTab,
            _ => null,
        };

        public bool HasTab(Channel channel) => GetPresenterFor(channel) != null;

        public void SetTextPane(Channel channel)
        {
            _currentPresenter = GetPresenterFor(channel);
            _currentPresenter?.SetTextPane(channel);
        }

        /// <summary>The notes over the input belong to the text that the player sees.</summary>
        public void Follow(Channel? channel)
        {
            if (channel == null || GetPresenterFor(channel) is not { Visible: true } tab) return;
            _scrollDownManager?.SwitchChatTab(channel.TextPane.Window, ViewOf(tab).NoteHolder);
            _copiedTextManager?.SwitchChatTab(ViewOf(tab).NoteHolder);
        }

        static ChatViewBase ViewOf(IChatPresenter tab) => tab is MainChatTab main ? main.View : ((SecondaryChatsTab)tab).View;

        public void AddText(string text, bool moveCaret) => _currentPresenter?.AddText(text, moveCaret);
        public void SetText(string text) => _currentPresenter?.SetText(text);
        public void InsertIcon(SmileData smile, Channel channel) => GetPresenterFor(channel)?.InsertIcon(smile, channel);
        public void SendInputFieldText() => _currentPresenter?.SendInputFieldText();
        public void AddTab(Channel channel) => GetPresenterFor(channel)?.AddTab(channel);
        public void RemoveTab(Channel channel) => GetPresenterFor(channel)?.RemoveTab(channel);
        public void UpdateClanTab(string avatarName, bool show) => _secondaryChatsTab?.UpdateClanTab(avatarName, show);
        public void UpdateLayout() => _mainChatTab?.UpdateLayout();
        public void ShowPrivateMessages() => _mainChatTab?.ShowPrivateMessagePanel();
        public void ShowClanChannel() => _secondaryChatsTab?.ShowClanChannel();

        public void CheckLockContainer()
        {
            _mainChatTab?.CheckLockContainer();
            _secondaryChatsTab?.CheckLockContainer();
        }
    }
}
