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
    }
}
