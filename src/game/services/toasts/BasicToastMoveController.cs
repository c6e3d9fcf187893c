using System.Numerics;
using Orb.Framework.ToastNotifications.MoveControllers;

namespace Orb.Bingo.Toast;

/// <summary>Notices come in on the right below the header, one directly below the other.</summary>
public class BasicToastMoveController : DefaultMoveController
{
    static readonly Vector2 first = new(0, -80);
    float lastOffset;

    protected override Vector2 GetOpenedPosition() => first;
    protected override Vector2 GetClosedPosition() => new(first.X + Node.Size.X, first.Y - lastOffset);

    protected override Vector2 GetOrderPosition(int order, float totalOffset)
    {
        lastOffset = totalOffset;
        return new(first.X, first.Y - totalOffset);
    }
}
