using Orb.Framework.Localization.Core;

namespace Orb.Common.Util
{
    /// <summary>Marks the components that are views.</summary>
    public interface IView;
}

namespace Orb.Common.Client.gui.ugui
{
    /// <summary>Base of panels and views.</summary>
    public class RectTransformPanel : Component, Util.IView
    {
        /// <summary>Its place in the scene.</summary>
        public Node RectTransform => Node;

        /// <summary>In the player's language. What never changes is better localized in the template.</summary>
        protected static string Text(string key, params KeyValuePair[] args)
            => LocalizationManager.Instance.GetTextValue(key, args);
    }
}
