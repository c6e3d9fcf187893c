using Orb.Common.Smiles;
using Orb.Common.Smiles.Mobile;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat
{
    /// <summary>What the player writes with.</summary>
    public enum ChatState { None = 0, Keyboard = 1, Smile = 2 }
}

namespace Orb.Common.Chat.Keyboard
{
    public interface IKeyboardStateManagerBase
    {
        /// <summary>The chat makes room for this many units, within this many seconds.</summary>
        event Action<int, float>? KeyboardSizeChanged;
        ChatState CurrentState { get; }

        /// <summary>-1 while the player types.</summary>
        int ForceKeyboardHeight { get; set; }
        void OpenKeyboard();
        void HideKeyboard();
        void OpenSmiles();
        void HideSmiles();
    }

    public class ChatKeyboardInstaller : Installer
    {
        public override void InstallBindings()
        {
            if (Client.Env.IsWebOrWindows) Container.Bind<Web.KeyboardStateManagerWeb>().Lazy();
            else Container.Bind<Mobile.KeyboardStateManagerMobile>().Lazy();
        }
    }
}

namespace Orb.Common.Chat.Keyboard.Mobile
{
    /// <summary>Knows whether the smiles are open. Keys lie before the screen here: for them nothing has to move.</summary>
    public class KeyboardStateManagerMobile : IKeyboardStateManagerBase
    {
        const float TimeToUpdateKeyboard = .2f;

        int _forceKeyboardHeight, _reported;

        public event Action<int, float>? KeyboardSizeChanged;

        public ChatState CurrentState { get; private set; }

        public int ForceKeyboardHeight
        {
            get => _forceKeyboardHeight;
            set
            {
                if (_forceKeyboardHeight == value) return;
                _forceKeyboardHeight = value;
                // Whoever types after choosing smiles gets his chat back where it was.
                var height = Math.Max(0, value);
                if (value < 0 && _reported == 0) return;
                _reported = height;
                KeyboardSizeChanged?.Invoke(height, TimeToUpdateKeyboard);
                OrbLog.Log(LogType.Chat, LogLevel.Info, "Forced Keyboard size changed {0}, {1}", value, _reported);
            }
        }

        public void OpenKeyboard() => Change(-1, ChatState.Keyboard, "Opened keyboard {0}, {1}");
        public void HideKeyboard() => Change(0, ChatState.None, "Hide keyboard {0}, {1}");

        public void OpenSmiles()
        {
            ForceKeyboardHeight = SmilesKeyboardView.OPENED_KEYBOARD_Y_POS;
            Service<ISmilesManagerBase>().ShowSmilesDisplay();
            Change(_forceKeyboardHeight, ChatState.Smile, "Open smiles {0}, {1}");
        }

        public void HideSmiles()
        {
            Service<ISmilesManagerBase>().HideSmilesDisplay();
            if (_forceKeyboardHeight == -1) return;
            Change(0, ChatState.None, "Hide smiles {0}, {1}");
        }

        void Change(int height, ChatState state, string line)
        {
            ForceKeyboardHeight = height;
            CurrentState = state;
            OrbLog.Log(LogType.Chat, LogLevel.Info, line, _forceKeyboardHeight, _reported);
        }
    }
}
