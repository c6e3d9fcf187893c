using System.Numerics;
using Orb.Bingo.Coins;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util.support;
using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

public enum ScorePanelStyle { WIN, LOST, MESSAGE }

/// <summary>How the panel moves. "In" is the closed scale and "out" the open one.</summary>
public record struct AnimationSettings()
{
    public float backgroundDurationIn = .5f, backgroundDurationOut = .5f, textDurationIn = .25f, textDurationOut = .25f;
    public Ease backgroundEaseIn = Ease.InBack, easeOut = Ease.OutBack, textEaseIn = Ease.InSine, textEaseOut = Ease.OutSine;
    public Vector2 scaleIn = new(0, 1), scaleOut = Vector2.One, textScaleIn = Vector2.Zero, textScaleOut = Vector2.One;

    /// <summary>How many particles a second fly, and from what multiple of the stake on.</summary>
    public int amountOfParticlesNormalWin = 10, amountOfParticlesBigWin = 100, amountOfParticlesMegaWin = 300;
    public float normalWinTrigger = 2, bigWinTrigger = 5, megaWinTrigger = 15;
    public float minimumDuration = 1.5f, maximumDuration = 5, minimumScale = 1, maximumScale = 3;
}

/// <summary>
/// Says over a side game what is to be done, and what was won; the more it is against the stake, the larger and longer. One text is shown
/// at a time, and each new one waits until the one before has gone.
/// </summary>
public class ScorePanel : RectTransformPanel
{
    const float Alike = 1e-10f;

    /// <summary>By style.</summary>
    protected readonly List<MessageLook> texts = [];
    AnimationSettings _animationSettings;
    Particles? _particle;
    TweenMax.AnimValue<long> score = null!;
    MessageLook? activeText, cacheText;
    Tween? tween, scoreAnimation;
    bool _backgroundLock, win;
    float freezeDuration = 2, _multiplier = 1, _duration;
    long _score;

    /// <summary>Whole wins are counted in whole coins.</summary>
    long step = 1;

    /// <summary>The keys of what is said by itself in each state.</summary>
    protected Dictionary<CasinoGameState, string> textMessages { get; } = new()
    {
        [CasinoGameState.LOADING] = "LB_CASINO_SELECTING_MESSAGE", [CasinoGameState.SELECTING] = "LB_CASINO_SELECTING_MESSAGE",
        [CasinoGameState.MOVE] = "LB_CASINO_DEAL_MESSAGE",
        [CasinoGameState.MOVE_STARTED] = "LB_CASINO_GOODLUCK_MESSAGE", [CasinoGameState.DRAW] = "LB_CASINO_CONTINUE_MESSAGE",
        [CasinoGameState.DRAW_STARTED] = "LB_CASINO_GOODLUCK_MESSAGE",
        [CasinoGameState.GAME_STARTED] = "LB_CASINO_GOODLUCK_MESSAGE",
    };

    /// <summary>A panel whose plates belong to its texts, around a point of the parent.</summary>
    public static T Build<T>(Node parent, float x, float y) where T : ScorePanel, new()
    {
        var panel = new Node("ScorePanel", parent).Place(x - 450, y - 40, 900, 80).Add<T>();
        return panel;
    }

    public void Init(AnimationSettings settings, bool backgroundLock, float freeze, Particles? particle)
    {
        _animationSettings = settings;
        _backgroundLock = backgroundLock;
        freezeDuration = freeze;
        _particle = particle;
        Init();
    }

    protected virtual void Init()
    {
        Node.Scale = _backgroundLock ? _animationSettings.scaleOut : _animationSettings.scaleIn;
        AddStyle("Win", lit: true);
        AddStyle("Lost");
        AddStyle("Message");
        score = new(() => _score, value =>
        {
            _score = value;
            texts[(int)ScorePanelStyle.WIN].Text = Won(value - value % step);
        });
    }

    protected void AddStyle(string name, bool lit = false)
    {
        var text = new Node(name, Node).Stretch().Add<MessageLook>().Build("", lit);
        text.Node.Scale = _animationSettings.textScaleIn;
        text.Node.Active = false;
        texts.Add(text);
    }

    protected static string Money(long amount) => Kit.Coins(CoinsExtensions.MoneyToString(amount, 2, optionalCents: true));
    static string Won(long amount) => CasinoUtils.GetMoneyWon(Text("LB_CASINO_WIN_MESSAGE"), Money(amount));

    /// <summary>Seconds for which the last win was counted.</summary>
    public float Duration => _animationSettings.textDurationOut * _duration;

    Vector2 Measured => _backgroundLock && activeText != null ? activeText.Node.Scale : Node.Scale;
    public bool IsVisible => Vector2.DistanceSquared(Measured,
        _backgroundLock && activeText != null ? _animationSettings.textScaleIn : _animationSettings.scaleIn) >= Alike;
    public bool IsShowing => Vector2.DistanceSquared(Measured, _animationSettings.scaleOut) >= Alike;

    // ---- what to say

    /// <param name="multiple">Of the stake.</param>
    public void ShowScore(long amount, bool animateAway, bool forceShow = false, bool forceWin = false, Action? callback = null,
        float multiple = 0)
    {
        win = false;
        scoreAnimation?.Kill();
        if (amount == 0 && !forceWin)
        {
            _duration = 0;
            ShowMessage(Text("LB_CASINO_LOSE_MESSAGE"), animateAway, forceShow, callback, ScorePanelStyle.LOST);
            return;
        }
        var s = _animationSettings;
        _multiplier = Math.Clamp(multiple / 6, s.minimumScale, s.maximumScale);
        _duration = 2 * Math.Clamp(multiple * .5f, s.minimumDuration, s.maximumDuration);
        win = _particle == null || multiple >= s.normalWinTrigger;
        if (_particle != null)
            _particle.Rate = multiple >= s.megaWinTrigger ? s.amountOfParticlesMegaWin :
                multiple >= s.bigWinTrigger ? s.amountOfParticlesBigWin : s.amountOfParticlesNormalWin;
        var counts = win;
        ShowMessage(Won(amount), animateAway, forceShow, callback, ScorePanelStyle.WIN);
        if (!counts) return;
        (_score, step) = (0, amount % Protocol.COIN == 0 ? Protocol.COIN : 1);
        scoreAnimation = TweenMax.to(score, Duration, amount, s.textDurationOut, s.textEaseIn);
    }

    public void ShowMessage(string text, bool animateAway, bool forceShow = false, Action? callback = null,
        ScorePanelStyle style = ScorePanelStyle.MESSAGE, bool autoPlay = false)
    {
        if (activeText != null && activeText.Text == text && IsVisible && !forceShow) return;
        Node.Active = true;
        Animate(texts[(int)style], text, animateAway, callback);
    }

    /// <summary>Nothing where the game has nothing to say.</summary>
    public virtual void ShowMessage(CasinoGameState state, bool animateAway, bool forceShow = false, Action? callback = null,
        ScorePanelStyle style = ScorePanelStyle.MESSAGE, bool autoPlay = false)
    {
        if (textMessages.TryGetValue(state, out var key)) ShowMessage(Text(key), animateAway, forceShow, callback, style, autoPlay);
    }

    // ---- how it moves

    protected void Animate(MessageLook text, string message, bool animateAway, Action? callback)
    {
        var s = _animationSettings;
        Tween.Kill(text.Node);
        tween?.Kill();
        if (Vector2.DistanceSquared(Node.Scale, s.scaleOut) >= Alike)
        {
            tween = Node.ScaleTo(s.scaleOut, s.backgroundDurationOut).Ease(s.easeOut).OnComplete(() =>
            {
                if (activeText != null) (cacheText, activeText) = (activeText, null);
                Animate(text, message, animateAway, callback);
            });
            return;
        }
        if (activeText != null)
        {
            (cacheText, activeText) = (activeText, null);
            var old = cacheText;
            tween = old.Node.ScaleTo(s.textScaleIn, old.Node.Active ? s.textDurationIn : 0).Ease(s.textEaseIn).OnComplete(() =>
            {
                old.Node.Active = false;
                Animate(text, message, animateAway, callback);
            });
            return;
        }
        text.Node.Active = true;
        text.Text = message;
        activeText = text;
        if (animateAway)
        {
            var grown = win ? s.scaleOut * _multiplier : s.scaleOut;
            tween = text.Node.ScaleTo(grown, s.textDurationOut * (win ? _duration : 1)).Ease(s.textEaseOut)
                .OnComplete(() => Hide(true, callback));
            if (win && _particle != null && Lively.On) _particle.Play(Duration);
            win = false;
        }
        else tween = text.Node.ScaleTo(s.textScaleOut, s.textDurationOut).Ease(s.textEaseOut).OnComplete(callback);
        if (cacheText != null && cacheText != activeText) cacheText.Node.ScaleTo(s.textScaleIn, s.textDurationIn);
    }

    /// <param name="delay">It stays a moment, to be read.</param>
    public void Hide(bool delay = false, Action? callback = null)
    {
        // What has just been said may not have begun to grow.
        if (!IsVisible && activeText is not { Node.Active: true }) return;
        tween?.Kill();
        if (activeText == null)
        {
            Disable();
            return;
        }
        var text = activeText;
        tween = text.Node.ScaleTo(_animationSettings.textScaleIn, _animationSettings.textDurationIn).Ease(_animationSettings.textEaseIn)
            .Delay(delay ? freezeDuration : 0).OnComplete(() =>
            {
                Disable();
                text.Node.Active = false;
                callback?.Invoke();
            });
    }

    public void Disable()
    {
        if (!_backgroundLock)
            tween = Node.ScaleTo(_animationSettings.scaleIn, _animationSettings.backgroundDurationIn)
                .Ease(_animationSettings.backgroundEaseIn).OnComplete(() => Node.Active = false);
    }

    public void StopTween(bool complete)
    {
        if (complete) tween?.Complete();
        else tween?.Kill();
    }
}
