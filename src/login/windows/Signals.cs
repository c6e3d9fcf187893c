using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login2.Events;

// What players do in the windows, for analytics; the frame shows what is wrong with an input.
namespace Orb.Framework.Login.UI.Signals
{
    public enum LoginMainClickType { OrbaltLoginClick = 0, GuestLoginClick = 1, CreateAccountClick = 2, FBLoginClick = 3, AppleLoginClick = 4 }

    public enum LoginOrbClickType { LoginClick = 0, ResetPasswordClick = 1, BackClick = 2 }

    public enum LoginGuestClickType { LoginClick = 0, BackClick = 1 }

    public enum CreateAccountClickType { CreateClick = 0, BackClick = 1 }

    public abstract class ClickSignal<T> : Signal where T : struct, Enum
    {
        public T ClickType { get; set; }

        public override void Clear() => ClickType = default;
    }

    public class LoginMainClickSignal : ClickSignal<LoginMainClickType>;

    public class LoginOrbClickSignal : ClickSignal<LoginOrbClickType>;

    public class LoginGuestClickSignal : ClickSignal<LoginGuestClickType>;

    public class CreateAccountClickSignal : ClickSignal<CreateAccountClickType>;

    public class InvalidInputErrorSignal : Signal
    {
        public string ErrorMessage { get; set; } = "";

        public override void Clear() => ErrorMessage = "";
    }

    static class ClickExtension
    {
        public static void TellClick<TSignal, T>(this Core.Signals.ISignalSender sender, T type)
            where TSignal : ClickSignal<T>, new() where T : struct, Enum
        {
            var signal = sender.GetSignal<TSignal>();
            signal.ClickType = type;
            sender.Send(signal);
        }
    }
}

namespace Orb.Framework.Login.UI.Events
{
    public class LoginTypeSelectedEventSignal : BaseLoginSignal
    {
        public LoginMethod LoginMethod { get; set; }
        public bool SignInOrbAccount { get; set; }

        public override void Clear() => (LoginMethod, SignInOrbAccount) = (LoginMethod.Undefined, false);
    }
}
