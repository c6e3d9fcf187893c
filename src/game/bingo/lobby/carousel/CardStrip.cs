namespace Orb.Bingo.RoomList.Mobile;

/// <summary>
/// A row of equal things that comes to rest with whole ones in sight: after a throw, a turn of the wheel, or when it is caught.
/// </summary>
public class CardStrip : ScrollView
{
    /// <summary>A throw leads as far as its speed does in this time.</summary>
    const float Throw = .35f;
    /// <summary>How much faster a slowing movement begins than it is on the whole.</summary>
    const float Start = 6.93f;
    const double Rest = .1;

    [NotCopied] Tween<float>? move;
    [NotCopied] float aim, former;
    [NotCopied] double resting;
    float pitch = 1;

    /// <summary>From one thing to the next; a step of the wheel takes it there.</summary>
    public float Pitch { get => pitch; set => Sensitivity = (pitch = value) / 3; }

    /// <summary>How much of the content is out of sight.</summary>
    public float Hidden => Content.Exists() ? MathF.Max(0, Content.Size.X - Viewport.Size.X) : 0;

    /// <summary>Units from the left end.</summary>
    public float Place { get => HorizontalPosition * Hidden; set => HorizontalPosition = Hidden == 0 ? 0 : value / Hidden; }

    public bool Moving => move is { Alive: true };

    /// <summary>Moves on by this many things, or back.</summary>
    public void Turn(int by) => Go(Nearest((Moving ? aim : Place) + by * pitch));

    public void Go(float place, double seconds = .6)
    {
        Halt();
        aim = Math.Clamp(place, 0, Hidden);
        if (MathF.Abs(aim - Place) < .5f) return;
        move = Tween.To(() => Place, v => Place = v, aim, seconds).Ease(Ease.OutExpo).RealTime().On(this);
    }

    void Halt()
    {
        move?.Kill();
        Stop();
    }

    /// <summary>Where it may rest: at one of the things, or at its end.</summary>
    float Nearest(float place)
    {
        var stop = Math.Clamp(MathF.Round(place / pitch) * pitch, 0, Hidden);
        return MathF.Abs(Hidden - place) < MathF.Abs(stop - place) ? Hidden : stop;
    }

    /// <summary>Goes to a place where it can rest, or it would turn back at once.</summary>
    public override void Reveal(Node part)
    {
        if (!Content.Exists() || Hidden == 0) return;
        var (all, box, place) = (Content.WorldBounds, part.WorldBounds, Moving ? aim : Place);
        var scale = Content.Size.X / all.Width;
        var (left, right) = ((box.Left - all.Left) * scale, (box.Right - all.Left) * scale - Viewport.Size.X);
        if (left < place) Go(MathF.Floor(left / pitch) * pitch, .3);
        else if (right > place) Go(MathF.Ceiling(right / pitch) * pitch, .3);
    }

    public override void OnDragPrepare(PointerEvent e)
    {
        if (e.Button == 0 && Moving && MathF.Abs(aim - Place) > 12) e.Caught = true;
        if (e.Button == 0) move?.Kill();
        base.OnDragPrepare(e);
    }

    public override void OnDragEnd(PointerEvent e)
    {
        base.OnDragEnd(e);
        if (e.Button != 0) return;
        var (speed, from) = (-Velocity.X, Place);
        var to = from + speed * Throw;
        // Beyond its ends it springs back by itself.
        if (from < 0 || from > Hidden || to < 0 || to > Hidden) return;
        to = Nearest(to);
        Go(to, speed * (to - from) > 0 ? Math.Clamp(Start * (to - from) / speed, .4, 1.6) : .4);
    }

    public override void OnScroll(PointerEvent e)
    {
        move?.Kill();
        base.OnScroll(e);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var place = Place;
        if (Dragging || Moving || place != former || Node.World!.Input.ButtonHeld(0))
        {
            (former, resting) = (place, 0);
            return;
        }
        if (resting > Rest) return;
        if ((resting += Clock.RealDelta) > Rest && MathF.Abs(Nearest(place) - place) > .5f) Go(Nearest(place), .4);
    }
}
