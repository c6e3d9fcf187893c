using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Casino.MoneyWheel;

/// <summary>The wheel, which stops where the server says.</summary>
public class Wheel : Presenter<WheelView>
{
    public Wheel(MoneyWheelView game)
    {
        view = game.GetWheelView();
        view.Done += DoneSpinning;
    }

    public event Action? OnSpinDone;
    public void Spin(sbyte number) => view!.Spin(number);
    public void DoneSpinning() => OnSpinDone?.Invoke();

    /// <summary>Ends a spin at its target at once.</summary>
    public void KillTween() => view!.KillTween();
}

/// <summary>Turns the wheel, has the flipper follow its pins and click at each, and lets it sink back from the last one.</summary>
public class WheelView : RectTransformPanel
{
    const float CIRCLE_ANGLE = 360, AMOUNT_OF_FIELDS_IN_CIRCLE = 52, DIVIDER = CIRCLE_ANGLE / AMOUNT_OF_FIELDS_IN_CIRCLE;
    const float flipperMaximumRotation = -22, wheelBackBounce = 3.5f, digitRange = .7f, digitRangeOffset = .25f,
        rotateBackFlipperSpeed = 6.5f, rotateBackWheelSpeed = 2;
    const int minimumRounds = 3, maximumRounds = 6;
    const float duration = 3.6f, minimumClickInterval = .07f, Reach = 1.3f;

    Still image = null!;
    Node flipper = null!;
    MoneyWheelView game = null!;
    float radius, clickTimer, desiredRotation;
    bool clickSoundDone = true, spinBack;
    Tween? tween;

    public event Action? Done;
    public bool IsSpinning { get; private set; }

    public static WheelView Build(Node table, MoneyWheelView game, float x, float y, float radius)
    {
        var view = new Node("Wheel", table).Place(x - radius * Reach, y - radius * Reach, radius * Reach * 2, radius * Reach * 2)
            .Add<WheelView>();
        (view.radius, view.game) = (radius, game);
        view.image = Kit.Piece(view.Node, "Drum", static (_, _) => { });
        view.flipper = Kit.Piece(table, "Flipper", static (c, r) => Drum.Flipper(c, r.MidX, r.MidY, 52), 34, "flipper")
            .At(x - 30, y - radius * 1.15f - 30, 60, 60).Node;
        view.CreateWheel([], []);
        return view;
    }

    /// <param name="wheel">The field of each slot.</param>
    public void CreateWheel(sbyte[] wheel, short[] paytable)
    {
        int[] slots = wheel.Length == 0 ? Helm.Slots() : [.. wheel.Select(f => (int)f)];
        int[] odds = paytable.Length == 0 ? [.. Helm.Bets.Select(b => b.To)] : [.. paytable.Select(p => p - 1)];
        // A pin stands at the top while the wheel rests at 0.
        image.Show((c, r) => Helm.Draw(c, r.MidX, r.MidY, radius, slots, odds, .5f), 0,
            ("money wheel", string.Join(',', slots), string.Join(',', odds)));
        Turn(DIVIDER / 2);
    }

    float Angle => image.Node.Rotation;
    void Turn(float angle) => image.Node.Rotation = angle;

    /// <summary>How far the pointer is between two pins.</summary>
    float BetweenPins => (Angle / DIVIDER % 1 + 1) % 1;

    public void Spin(sbyte number)
    {
        (IsSpinning, spinBack) = (true, false);
        var offset = float.Lerp(.1f - digitRangeOffset * DIVIDER, DIVIDER / 2 - .1f, Random.Shared.NextSingle());
        var target = number * DIVIDER - DIVIDER / 2 + offset + Random.Shared.Next(minimumRounds, maximumRounds) * CIRCLE_ANGLE;
        Turn(Angle % CIRCLE_ANGLE);
        tween = Tween.To(() => Angle, Turn, target, duration).Ease(Ease.OutQuad).On(this).OnComplete(DoneSpinning);
    }

    public void KillTween() => tween?.Complete();

    void DoneSpinning()
    {
        (IsSpinning, tween) = (false, null);
        var a = BetweenPins;
        if (a is > digitRange or < digitRangeOffset)
        {
            desiredRotation = Angle - wheelBackBounce * (((a < digitRangeOffset ? a + 1 : a) - digitRange) / (1 - digitRange));
            spinBack = true;
        }
        Done?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (!IsSpinning && !spinBack && MathF.Abs(flipper.Rotation) < .1f) return;
        var (a, time) = (BetweenPins, Clock.Delta);
        if (a > digitRange)
        {
            flipper.Rotation = flipperMaximumRotation * (a - digitRange) / (1 - digitRange);
            if (clickSoundDone) Click();
        }
        else
        {
            flipper.Rotation *= MathF.Max(0, 1 - time * rotateBackFlipperSpeed * 2);
            if (clickTimer <= 0) clickSoundDone = true;
        }
        clickTimer -= time;
        if (!spinBack) return;
        Turn(float.Lerp(Angle, desiredRotation, MathF.Min(1, time * rotateBackWheelSpeed * 2)));
        if (MathF.Abs(Angle - desiredRotation) < .05f) spinBack = false;
    }

    void Click()
    {
        (clickSoundDone, clickTimer) = (false, minimumClickInterval);
        game.PlaySound(CasinoConfig.SF_CLICK);
    }
}
