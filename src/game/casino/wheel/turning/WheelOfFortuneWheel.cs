using Orb.Bingo.Sounds;
using Orb.Common.Client.gui.ugui;
using Orb.Common.SoundEngine;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>To which side it turns, seen from below its middle.</summary>
public enum Direction { RIGHT = 0, LEFT = 1 }

/// <summary>
/// The wheel itself: turns until the server has answered, lands where it said, and has the flipper follow the pins. Angles are in
/// degrees, stops in parts of a sector.
/// </summary>
public class WheelOfFortuneWheel : RectTransformPanel
{
    const float CIRCLE_ANGLE = 360;
    const int minLapsCount = 10, maxLapsCount = 12, minShortSpinLapsCount = 1, maxShortSpinLapsCount = 2;
    const float minStoppingPoint = .36f, maxStoppingPoint = 1.1f;

    /// <summary>Seconds for each turn until it lands.</summary>
    const float duration = .4f, shortDuration = 1;
    const float maxFlipperRotation = -30, startFlipperRotation = .85f, endFlipperRotation = .35f, flipperBackOffset = .1f,
        rotateBackFlipperSpeed = 3, rotateBackWheelSpeed = 2, preSpinSpeed = 700, AtRest = .05f;
    const float resultScreenDelay = .5f, anticipationLength = 3, RunningOut = 1.2f;
    const string flipperClickName = "flipper_click", flipperClickLoopName = "flipper_loop", spinTuneName = "spin", winTuneName = "win",
        enterTuneName = "enter", anticipationSoundName = "anticipation", stopSoundName = "stop";

    readonly List<WheelOfFortuneWheelSegment> _segments = [];
    readonly List<WheelOfFortuneWheelSeparator> _separators = [];
    Label spinNowLabel = null!;
    Node spincontainer = null!, segmentcontainer = null!, flipper = null!, flipperShadow = null!;
    Still winnerEdge = null!;
    Direction direction;
    float radius, angle, _anglePerSegment = 45, _lastWheelAngle, desiredAngle;
    int _sectorsCount, _winningSectorIndex;
    bool _isSpinning, _isSpinResolved, _spinBack, _isTouchedSeparator, _flickerFlipLoopSoundStarted;
    string metal = "";

    [NotCopied] Tween? rotationTween;
    [NotCopied] Delay? anticipation, finish;
    [NotCopied] SoundClip? _spinTuneClip, _enterTuneClip, _flipperClickLoop;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? _assetBundleBingoSounds = null;

    /// <summary>It has landed, and the player has seen where.</summary>
    public event Action<bool>? OnSpinFinishedEvent;
    public bool IsSpinning => _isSpinning;

    /// <param name="radius">Of the prizes; rim and gondolas go beyond.</param>
    public static WheelOfFortuneWheel Build(Node parent, string metal, float x, float y, float radius,
        Direction direction = Direction.RIGHT)
    {
        var wheel = new Node("Wheel", parent).Place(x - radius, y - radius, radius * 2, radius * 2).Add<WheelOfFortuneWheel>();
        (wheel.radius, wheel.metal, wheel.direction) = (radius, metal, direction);
        var paint = WheelMetal.Of(metal);
        Kit.Piece(wheel.Node, "Stand", (c, r) => paint.Paint(c, () => FortuneWheel.Stand(c, r.MidX, r.MidY, radius, lit: true)),
            radius * .45f, ("wheel stand", radius, paint.Name));
        wheel.spincontainer = Kit.Group(wheel.Node, "Spin");
        wheel.spincontainer.Add<Flattened>();
        wheel.segmentcontainer = Kit.Group(wheel.spincontainer, "Segments");
        wheel.winnerEdge = Kit.Piece(Kit.Group(wheel.spincontainer, "Winner"), "Edge", static (_, _) => { });
        wheel.winnerEdge.Node.Active = false;
        var hub = Kit.Piece(wheel.Node, "Hub",
            (c, r) => paint.Paint(c, () => FortuneWheel.Hub(c, r.MidX, r.MidY, radius * FortuneWheel.HubSize, "")), radius * .3f,
            ("wheel hub", radius, paint.Name)).Node;
        wheel.spinNowLabel = Kit.Paragraph(hub, "", Fonts.Title.At(radius * .118f), FortuneWheel.HubInkOn(paint), Align.Center, "SpinNow");
        wheel.spinNowLabel.Upright = Upright.Middle;
        wheel.spinNowLabel.Node.Dock(.5f, .5f, 0, 0, radius * .44f, radius * .36f);
        var size = radius * FortuneWheel.FlipperSize;
        wheel.flipperShadow = Kit.Group(wheel.Node, "FlipperShadow");
        wheel.flipper = Kit.Group(wheel.Node, "Flipper");
        // No larger than the blade: it moves in every frame.
        Kit.Piece(wheel.flipper, "Blade", (c, r) => paint.Paint(c, () => Drum.Flipper(c, r.MidX, size * .38f, size)), 0,
            ("wheel flipper", size, paint.Name)).At(size * .08f, size * .12f, size * .84f, size * 1.46f);
        foreach (var part in new[] { wheel.flipperShadow, wheel.flipper })
            part.Place(radius - size / 2, radius * (1 - FortuneWheel.FlipperAt) - size / 2, size, size);
        return wheel;
    }

    /// <summary>The hub asks to be pressed: it stands for the button below.</summary>
    public Button SpinBy(Button button)
    {
        var size = radius * FortuneWheel.HubSize * 2;
        var hub = Kit.Group(Node, "PressHub").Dock(.5f, .5f, 0, 0, size, size);
        hub.Add<HitArea>();
        var press = hub.Add<Button>();
        press.Clicked = () =>
        {
            // The press has been heard already.
            if (button.State != ControlState.Disabled && Selection.Reachable(button.Node)) button.Clicked?.Invoke();
        };
        return press;
    }

    public void Init()
    {
        spinNowLabel.Text = Text("LB_WHEEL_OF_FORTUNE_WHEEL_ARROW");
        Play(enterTuneName, clip => _enterTuneClip = clip);
    }

    // ---- its sectors

    /// <param name="triggeredByValue">What all sectors are about; -1: each has a value of its own.</param>
    public void InitSegments(IReadOnlyList<WOFSector> sectors, string assetName, long triggeredByValue)
    {
        (_spinBack, _isSpinning, _isSpinResolved) = (false, false, false);
        (_sectorsCount, _anglePerSegment) = (sectors.Count, CIRCLE_ANGLE / Math.Max(1, sectors.Count));
        foreach (var old in _segments) old.Node.Destroy();
        _segments.Clear();
        for (var i = 0; i < sectors.Count; i++)
        {
            var sector = sectors[i];
            var segment = Templates.Build(TemplateOf(sector), segmentcontainer)!.Get<WheelOfFortuneWheelSegment>()!;
            segment.UpdateSegment((int)sector.type, triggeredByValue == -1 ? sector.value : triggeredByValue);
            segment.Shape(radius, _anglePerSegment, i, WheelMetal.Of(metal), sector.bonusType == SectorBonus.DoubleOrNothing);
            Turn(segment.Node, -i * _anglePerSegment);
            _segments.Add(segment);
        }
        var (r, step) = (radius, _anglePerSegment);
        winnerEdge.Show((c, box) => WheelOfFortuneWheelSegment.FromMiddle(c, box, () => FortuneWheel.WinnerEdge(c, r, step)), 8,
            ("winner edge", r, step)).At(-r, -r, r * 2, r);
        for (var i = 0; i < Math.Max(sectors.Count, _separators.Count); i++)
        {
            if (i == _separators.Count) _separators.Add(WheelOfFortuneWheelSeparator.Create(segmentcontainer, assetName, radius));
            _separators[i].Node.Active = i < sectors.Count;
            _separators[i].Node.Index = segmentcontainer.Children.Count - 1;
            Turn(_separators[i].Node, (.5f - i) * _anglePerSegment);
        }
    }

    static string TemplateOf(WOFSector sector) => sector switch
    {
        { type: WOFSectorType.doubleReward or WOFSectorType.even or WOFSectorType.nothing } => WheelOfFortuneDonSegment.Template,
        { bonusType: SectorBonus.Respin } => WheelOfFortuneWheelRespinSegment.Template,
        { bonusType: SectorBonus.Spins } => WheelOfFortuneWheelSpinwinSegment.Template,
        _ => WheelOfFortuneWheelSegment.Template,
    };

    /// <summary>Around the wheel's middle.</summary>
    static void Turn(Node part, float angle)
    {
        part.Dock(.5f, .5f, 0, 0, 0, 0);
        part.Rotation = angle;
    }

    // ---- one spin

    public void StartSpinning()
    {
        rotationTween?.Kill();
        finish?.Cancel();
        (_spinBack, _isSpinning, _isSpinResolved) = (false, true, false);
        ShowWinner(false);
        if (_flipperClickLoop?.Playing != true && !_flickerFlipLoopSoundStarted)
        {
            _flickerFlipLoopSoundStarted = true;
            Play(flipperClickLoopName, clip =>
            {
                _flickerFlipLoopSoundStarted = false;
                // The sound may have come late, and it has no end.
                if (_isSpinning) _flipperClickLoop = clip;
                else clip?.Stop();
            }, int.MaxValue);
        }
        _enterTuneClip?.Stop();
        Play(spinTuneName, clip => _spinTuneClip = clip);
    }

    public void InitSpinData(int winningIndex) => _winningSectorIndex = winningIndex;

    /// <summary>Lands on the sector that has won.</summary>
    public void ResolveSpin(bool shortSpin)
    {
        if (_isSpinResolved || !_isSpinning) return;
        _isSpinResolved = true;
        var left = direction == Direction.LEFT;
        var place = left ? _sectorsCount - _winningSectorIndex : _winningSectorIndex;
        var stop = _anglePerSegment * (float.Lerp(minStoppingPoint, maxStoppingPoint, Random.Shared.NextSingle()) - .5f);
        var laps = shortSpin
            ? Random.Shared.Next(minShortSpinLapsCount, maxShortSpinLapsCount)
            : Random.Shared.Next(minLapsCount, maxLapsCount);
        var target = stop + laps * CIRCLE_ANGLE + _anglePerSegment * place;
        var time = MathF.Abs(target) / CIRCLE_ANGLE * (shortSpin ? shortDuration : duration);
        Turn(_lastWheelAngle = Round(angle));
        rotationTween = Tween.To(() => angle, Turn, left ? -target : target, time).Ease(RunOut).On(this).OnComplete(DoneSpinning);
        _segments[_winningSectorIndex].DoLandEffect(time);
        anticipation = Delay.Call(MathF.Max(time - anticipationLength, 0), () => Play(anticipationSoundName));
    }

    /// <summary>Gathers way for a moment and then loses it evenly, as a heavy wheel does.</summary>
    static double RunOut(double t)
    {
        const double way = .12, begin = .75, top = (1 - begin * way / 2) / (way / 2 + (1 - way) / 2.3), fall = 1.3;
        if (t < way) return t * (begin + (top - begin) * t / way / 2);
        var left = (1 - t) / (1 - way);
        return 1 - top * (1 - way) / (fall + 1) * Math.Pow(left, fall + 1);
    }

    /// <summary>There is no result: it runs out somewhere.</summary>
    public void StopSpinning()
    {
        if (!_isSpinning) return;
        rotationTween?.Kill();
        anticipation?.Cancel();
        _isSpinResolved = true;
        Turn(Round(angle));
        var sign = direction == Direction.LEFT ? -1 : 1;
        var end = (MathF.Round(angle / _anglePerSegment) + sign * _sectorsCount) * _anglePerSegment;
        rotationTween = Tween.To(() => angle, Turn, end, RunningOut).Ease(Ease.OutQuad).On(this).OnComplete(Rest);
    }

    void Rest()
    {
        _spinTuneClip?.Stop();
        (_isSpinning, _isSpinResolved) = (false, false);
        StopFlipperFlickLoop();
    }

    void DoneSpinning()
    {
        Rest();
        var a = InSegment;
        if (a is > startFlipperRotation or < endFlipperRotation)
        {
            var back = _anglePerSegment * ((a < startFlipperRotation ? a + 1 : a) - startFlipperRotation + flipperBackOffset);
            (desiredAngle, _spinBack) = (angle + (direction == Direction.LEFT ? back : -back), true);
        }
        ShowWinner(true);
        finish = Delay.Call(_segments[_winningSectorIndex].CompletionDelay + resultScreenDelay, () =>
        {
            Play(winTuneName);
            OnSpinFinishedEvent?.Invoke(false);
        });
    }

    void ShowWinner(bool on)
    {
        Turn(winnerEdge.Node.Parent!, -_winningSectorIndex * _anglePerSegment);
        winnerEdge.Node.Active = on;
        for (var i = 0; i < _segments.Count; i++) _segments[i].ShowWon(on && i == _winningSectorIndex);
    }

    // ---- every frame

    void Turn(float to) => spincontainer.Rotation = angle = to;
    static float Round(float angle) => (angle % CIRCLE_ANGLE + CIRCLE_ANGLE) % CIRCLE_ANGLE;

    /// <summary>How much of the sector below the flipper has passed.</summary>
    float InSegment
    {
        get
        {
            var a = (Round(angle) + _anglePerSegment / 2) / _anglePerSegment % 1;
            return direction == Direction.LEFT ? 1 - a : a;
        }
    }

    protected override void OnUpdate()
    {
        if (!_isSpinning && !_spinBack && MathF.Abs(flipper.Rotation) < AtRest) return;
        if (_isSpinning && !_isSpinResolved) Turn(angle + (direction == Direction.LEFT ? -1 : 1) * preSpinSpeed * Clock.Delta);
        MoveFlipper();
        if (!_spinBack) return;
        Turn(float.Lerp(angle, desiredAngle, MathF.Min(1, Clock.Delta * rotateBackWheelSpeed)));
        _spinBack = MathF.Abs(angle - desiredAngle) > AtRest;
    }

    void MoveFlipper()
    {
        var z = Round(angle);
        var delta = MathF.Abs(z - _lastWheelAngle);
        _lastWheelAngle = z;
        var (b, reach) = (InSegment, direction == Direction.LEFT ? -maxFlipperRotation : maxFlipperRotation);
        if (delta > _anglePerSegment / 6)
        {
            flipper.Rotation = reach + Random.Shared.Next(-5, 5);
            if (!_isSpinResolved) _flipperClickLoop?.SetVolume(1);
        }
        else if (b > startFlipperRotation)
        {
            flipper.Rotation = reach * (b - startFlipperRotation) / (1 - startFlipperRotation);
            _isTouchedSeparator = true;
        }
        else if (b > endFlipperRotation || !_isSpinning)
        {
            flipper.Rotation *= MathF.Max(0, 1 - Clock.Delta * rotateBackFlipperSpeed);
            if (_isTouchedSeparator) Click();
        }
        else
        {
            flipper.Rotation = reach * (2 * b + 1);
            _isTouchedSeparator = true;
        }
        flipperShadow.Rotation = flipper.Rotation;
    }

    void Click()
    {
        _isTouchedSeparator = false;
        _flipperClickLoop?.SetVolume(0);
        Play(flipperClickName);
    }

    // ---- sounds

    public void PlayStopButtonSound() => Play(stopSoundName);
    public void PlayAnimationSound(string soundName) => Play(soundName);

    void Play(string sound, Action<SoundClip?>? started = null, int loops = 1)
        => _assetBundleBingoSounds?.PlayWofSound(sound, loops: loops, callback: started);

    public void StopFlipperFlickLoop()
    {
        _flipperClickLoop?.Stop();
        _flipperClickLoop = null;
    }

    protected override void OnDestroy()
    {
        (_spinBack, _isSpinning) = (false, false);
        rotationTween?.Kill();
        anticipation?.Cancel();
        finish?.Cancel();
        _spinTuneClip?.Stop();
        StopFlipperFlickLoop();
    }
}
