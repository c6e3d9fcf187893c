using Orb.Game.Kit;

namespace Orb.Common.WheelOfFortune;

/// <summary>The host beside the wheel, who follows what happens.</summary>
public interface IPombyComponent
{
    void Setup(object? parameter);
    void Appear();
    void PointingAtTheWheel();
    void LookAtTheWheel();
    void Win();
    void Loose();
    void Idle();
    void Rotating();
    void Exit();
}

public abstract class PombyComponent : Component, IPombyComponent
{
    public abstract void Setup(object? parameter);
    public virtual void Appear() { }
    public virtual void PointingAtTheWheel() { }
    public virtual void LookAtTheWheel() { }
    public virtual void Win() { }
    public virtual void Loose() { }
    public virtual void Idle() { }
    public virtual void Rotating() { }
    public virtual void Exit() { }
}

public class WheelOfFortunePombyUIAnimation : PombyComponent
{
    const string appear = "appear", exit = "exit";
    static readonly string[] moods = ["pointing", "look", "win", "loose", "idle", "rotating"];

    Animator _animator = null!;
    bool _isPombyEnabled;

    [ViewTemplate(WheelOfFortuneBundlesLoader.DefaultPomby)]
    static Node Build()
    {
        var host = new Node("Pomby").Stretch().Add<WheelOfFortunePombyUIAnimation>();
        var (calm, glad) = (Kit.Art(host.Node, "puffin", name: "Calm").Node, Kit.Art(host.Node, "puffin-cheer", name: "Glad").Node);
        glad.Active = false;
        foreach (var body in new[] { calm, glad }) body.Pivot = new(.5f, 0);
        var motion = host._animator = host.Node.Add<Animator>();
        foreach (var mood in moods.Append(appear).Append(exit)) motion.When(mood, mood);
        motion.When(exit, appear, 0);
        motion.State("idle");
        motion.State(appear, .5).Scale(calm, Ease.OutBack, (0, .3f), (.5, 1));
        motion.State("pointing", .3).Turn(calm, 8, Ease.OutBack);
        motion.State("look", .3).Turn(calm, 5, Ease.OutQuad);
        motion.State("rotating", .6).Turn(calm, Ease.InOutSine, (0, 0), (.3, 5), (.6, 0)).Loop();
        motion.State("win", .6).Active(calm, false).Active(glad).Scale(glad, Ease.InOutSine, (0, 1), (.3, 1.06f), (.6, 1)).Loop();
        motion.State("loose", .4).Turn(calm, 6, Ease.OutQuad).Scale(calm, .92f, Ease.OutQuad);
        motion.State(exit, .25).Scale(calm, 0, Ease.InQuad);
        return host.Node;
    }

    public override void Setup(object? parameter)
    {
        _isPombyEnabled = parameter is true;
        Node.Active = _isPombyEnabled;
        if (!_isPombyEnabled) return;
        Reset();
        _animator.Set(exit, false);
    }

    void Reset()
    {
        _animator.Set(appear, true);
        foreach (var mood in moods) _animator.Set(mood, false);
    }

    void Become(string state)
    {
        if (!_isPombyEnabled || !Node.ActiveInTree) return;
        Reset();
        _animator.Set(state, true);
    }

    public override void Appear() => Become(appear);
    public override void PointingAtTheWheel() => Become("pointing");
    public override void LookAtTheWheel() => Become("look");
    public override void Win() => Become("win");
    public override void Loose() => Become("loose");
    public override void Idle() => Become("idle");
    public override void Rotating() => Become("rotating");
    public override void Exit() => Become(exit);
}
