using System.Numerics;
using SkiaSharp;

namespace Orb.Common.Util
{
    // Controls that may be missing: a missing or destroyed one is passed over.

    public static class ButtonExtensions
    {
        /// <summary>Sets the first text on the button.</summary>
        public static void SetText(this Button? b, string text) => LabelExtensions.SetFirstText(b, text);
        public static void AddOnClickListenerSafe(this Button? b, Action listener)
        {
            if (b.Exists()) b.Clicked += listener;
        }

        public static void SetInteractable(this Button? b, bool interactable)
        {
            if (!b.Exists()) return;
            b.Interactable = interactable;
            b.SetInteractableColor(interactable);
        }

        /// <summary>For buttons of a single picture; those of the kit have a look of their own for this state.</summary>
        public static void SetInteractableColor(this Button? b, bool interactable)
        {
            if (b.Exists() && b.Face.Exists()) b.Face.Tint = SKColors.White.WithAlpha((byte)(interactable ? 255 : 77));
        }
    }

    public static class ToggleExtentions
    {
        public static void SetText(this Toggle? toggle, string text) => LabelExtensions.SetFirstText(toggle, text);
        public static void SetIsOnWithoutEvent(this Toggle toggle, bool isOn) => toggle.SetWithoutEvent(isOn);
    }

    public static class LabelExtensions
    {
        public static void SetTextSafe(this IText? label, string? text)
        {
            if (text != null && label is Component { Destroyed: false }) label.Text = text;
        }

        internal static void SetFirstText(Component? control, string text)
        {
            if (control.Exists()) control.Node.GetInChildren<IText>(inactive: true).SetTextSafe(text);
        }
    }

    public static class PointerEventDataExtentions
    {
        /// <summary>Seen from the rectangle's pivot, y downwards.</summary>
        public static Vector2 GetLocalPosition(this PointerEvent e, Node rectangle) => rectangle.ToLocal(e.Position) * new Vector2(1, -1);
    }
}

namespace Orb.Framework.Core.Extensions
{
    public static class UIButtonExtensions
    {
        public static void AddListener(this Button? button, Action? callback)
        {
            if (button.Exists()) button.Clicked += callback;
        }

        /// <summary>However often it was added.</summary>
        public static void RemoveListener(this Button? button, Action? callback)
        {
            if (button.Exists()) button.Clicked = (Action?)Delegate.RemoveAll(button.Clicked, callback);
        }

        public static void RemoveAllListeners(this Button? button)
        {
            if (button.Exists()) button.Clicked = null;
        }
        public static void SetActive(this Button? button, bool active)
        {
            if (button.Exists()) button.Node.Active = active;
        }
    }
}
