using System.Numerics;

namespace Orb.UI.Utils;

public static class RectTransformExtensions
{
    /// <summary>A node's rectangle in the scene, as long as nothing around it is turned.</summary>
    public static Box GetWorldRect(this Node rectTransform)
    {
        var (corner, size) = (rectTransform.ToWorld(rectTransform.Rect.Min), rectTransform.Size * rectTransform.WorldScale);
        return new(corner.X, corner.Y, size.X, size.Y);
    }
}
