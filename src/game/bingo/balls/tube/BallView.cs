using System.Numerics;
using Orb.Common.Client;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Balls.Tube;

/// <summary>
/// One ball in the tube. It rolls as a real one would: by its own girth in each turn, and with its number upright at the end.
/// </summary>
public sealed class BallView : RectTransformPanel
{
    public const float Diameter = 50;

    /// <summary>Units a second.</summary>
    const float SPEED = 300;

    /// <summary>So large a new ball stands at the end of the tube, and so long, for everybody to read its number before it turns.</summary>
    public const float CallSize = 1.5f;
    const double CallTime = .5;

    /// <summary>How far a ball gives way to one that rolls against it.</summary>
    const float Give = 4;

    BallLook look = null!;
    [NotCopied] Still? winnerFrame;
    [NotCopied] Tween? move, call, knock;
    [NotCopied] float place;
    [NotCopied] Action? arrived;
    [NotCopied] bool _reachedPosition;

    [ViewTemplate("Ball")]
    static Node Build()
    {
        var node = new Node("Ball") { SizeDelta = new(Diameter) };
        var view = node.Add<BallView>();
        view.look = node.Add<BallLook>();
        return node;
    }

    /// <summary>The newest one of all.</summary>
    public bool Latest { set => look.Latest = value; }

    /// <summary>0: the golden one.</summary>
    public int Number => look.Number;

    /// <param name="plain">Of a game of 90 balls, which have no columns.</param>
    public void Show(int number, bool plain) => (look.Number, look.Plain, look.Skin) = (number, plain, null);
    public void SetColorSprite(Sprite? picture) => look.Skin = picture;

    /// <summary>Sideways, from the middle of the parent.</summary>
    public float X { get => Node.AnchoredPosition.X; private set => Node.AnchoredPosition = new(value, 0); }

    /// <summary>Puts it somewhere. One that rests there already will only slide from now on.</summary>
    public void Put(float x, bool atRest)
    {
        SetWinnerFrame(false);
        Stop();
        (place, arrived) = (x, null);
        X = x;
        _reachedPosition = atRest;
        look.Turn = 0;
        Node.Scale = Vector2.One;
        Node.GetOrAdd<CanvasGroup>().Alpha = 1;
    }

    /// <summary>Gives it another place. One that is still on its way goes there instead.</summary>
    public void Move(float destination)
    {
        place = destination;
        if (call is { Alive: true }) return;
        move?.Kill();
        knock?.Kill();
        var rolls = !_reachedPosition && Env.GetBoolean("ENABLE_ROLLING_BALLS") && Env.GetBoolean("ENABLE_ROLLING_EVENT_BALL");
        var seconds = MathF.Abs(X - destination) / SPEED;
        move = Tween.To(() => X, x =>
        {
            X = x;
            if (rolls) look.Turn = (x - destination) / (MathF.PI * Diameter) * 360;
        }, destination, seconds).Ease(Ease.Linear).On(Node).OnComplete(() =>
        {
            _reachedPosition = true;
            var told = arrived;
            arrived = null;
            told?.Invoke();
        });
    }

    /// <summary>The player had bet on this ball.</summary>
    public void SetWinnerFrame(bool on)
    {
        if (winnerFrame == null && !on) return;
        winnerFrame ??= Kit.Tag(Node, Text("LB_BET_YOU_WON"), "Winner", sunny: true);
        winnerFrame.Node.Dock(.5f, 0, 0, -15, Fonts.Small.Measure(Text("LB_BET_YOU_WON")) + 20, 21);
        winnerFrame.Node.Active = on;
    }

    /// <summary>Springs into the tube and shows its number, then rolls to its place.</summary>
    public void Enter(float destination, float size, Action arrived)
    {
        (place, this.arrived) = (destination, arrived);
        Node.ScaleTo(size, .2).From(new Vector2(.8f)).Ease(Ease.OutBack);
        call = Tween.Call(CallTime, () =>
        {
            call = null;
            Node.ScaleTo(1, .25).Ease(Ease.InOutQuad);
            Move(place);
        }).On(Node);
    }

    /// <summary>Rolls to where it stands from so far to the right, and goes on from there.</summary>
    public void RollIn(float distance, double seconds, Action arrived)
    {
        var end = X;
        place = end;
        X = end + distance;
        call = Tween.To(() => X, x => (X, look.Turn) = (x, (x - end) / (MathF.PI * Diameter) * 360), end, (float)seconds).On(Node)
            .OnComplete(() =>
            {
                call = null;
                look.Turn = 0;
                arrived();
            });
    }

    /// <summary>The next ball waits for the place.</summary>
    public void Hurry() => call?.Complete();

    /// <summary>Another ball has rolled against it, perhaps through its neighbours.</summary>
    public void Knock(double delay)
    {
        if (move is { Alive: true }) return;
        var rest = place;
        knock = Tween.To(() => 0f, t => X = rest - Give * MathF.Sin(t * MathF.PI), 1, .18).Delay(delay).On(Node);
    }

    /// <summary>Goes back into it, rolling on.</summary>
    public void Vanish(Action gone)
    {
        Move(X - Diameter / 2);
        Node.FadeTo(0, .12).OnComplete(gone);
    }

    public void Stop() => Tween.Kill(Node);

    [ViewSample("Ball")]
    static void Sample(Node view)
    {
        int[] numbers = [0, 7, 22, 38, 51, 73];
        for (var i = 0; i < numbers.Length; i++)
        {
            var ball = (i == 0 ? view : Templates.Build("Ball", view.Parent!)!).Get<BallView>()!;
            ball.Show(numbers[i], plain: false);
            ball.Put((i - 2.5f) * 130, atRest: true);
            ball.Latest = i == 5;
            ball.SetWinnerFrame(i == 3);
        }
    }
}
