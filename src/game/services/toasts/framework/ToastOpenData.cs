using Orb.Framework.ToastNotifications.QueuePriorityElement;
using Orb.Framework.ToastNotifications.Toast;

namespace Orb.Framework.ToastNotifications.QueuePriorityElement
{
    public interface IToastPriority
    {
        /// <summary>Lower ones come first.</summary>
        int Value { get; }
    }

    public class DefaultToastPriority : IToastPriority
    {
        public int Value => 5;
    }
}

namespace Orb.Framework.ToastNotifications.ExternalData
{
    /// <summary>What a notice is about. Its class chooses the kind of notice.</summary>
    public interface IToastOpenData
    {
        IToastPriority Priority { get; }

        /// <summary>Run when the player taps the notice.</summary>
        Action<IToastController>? ClickEvent { get; }

        /// <summary>Seconds; 0 or less keeps it until the player closes it. Null leaves that to the kind of notice.</summary>
        float? Lifetime { get; set; }

        /// <summary>The other notice tells the player all that this one would.</summary>
        bool Repeats(IToastOpenData other);

        /// <summary>What it would tell is no longer so: it doesn't come any more.</summary>
        bool IsOver { get; }
    }

    public abstract class ToastOpenData(Action<IToastController>? clickEvent = null, IToastPriority? priority = null) : IToastOpenData
    {
        public IToastPriority Priority { get; } = priority ?? new DefaultToastPriority();
        public Action<IToastController>? ClickEvent => clickEvent;
        public float? Lifetime { get; set; }
        public virtual bool Repeats(IToastOpenData other) => false;
        public virtual bool IsOver => false;
    }

    public abstract class OneButtonToastOpenData(
        Action? buttonClickEvent,
        Action<IToastController>? clickEvent = null,
        IToastPriority? priority = null) : ToastOpenData(clickEvent, priority)
    {
        public Action? ButtonClickEvent => buttonClickEvent;
    }
}
