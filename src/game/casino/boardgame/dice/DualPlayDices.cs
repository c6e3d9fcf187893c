using Orb.Game.Kit;
using DrawnDice = Orb.Game.Kit.Recipes.Dice;

namespace Orb.Bingo.BoardGame.Dice;

/// <summary>Spins the dice beside the cards for a while and stops them on the server's values.</summary>
public class DiceThrowLogicDualPlay(BoardGameDualPlayConfig _boardGameDualPlayConfig)
{
    public DualPlayDices? Dices { get; set; }

    public async Task Throw(int die1, int die2, CancellationToken token)
    {
        Dices?.RotateDices();
        await Pause.For(_boardGameDualPlayConfig.DualPlayBoardGameDicesRollingTimer, token);
        Dices?.StopDiceWithValue(die1, die2);
    }
}

/// <summary>Two drawn dice that spin and stop.</summary>
public class DualPlayDices : Component
{
    const double Flicker = .07;

    static readonly float[] turns = [20, -30];

    readonly List<(Still Face, Animator Motion)> _dualPlayDices = [];
    bool _isDicesSpinning;
    double _next;

    public static DualPlayDices Build(Node parent, float x, float y, float size)
    {
        var dices = new Node("Dice", parent).Place(x, y, size * 3.3f, size * 1.8f).Add<DualPlayDices>();
        for (var d = 0; d < turns.Length; d++) dices.Add(size, d);
        dices.Show(4, 3);
        return dices;
    }

    void Add(float size, int d)
    {
        var node = new Node("Die", Node).Place(d * size * 1.6f, d == 0 ? 6 : 0, size * 1.7f, size * 1.7f);
        var face = Kit.Piece(node, "Face", static (_, _) => { });
        var motion = node.Add<Animator>();
        motion.State("idle");
        motion.State("spin", .5).Turn(face.Node, Ease.Linear, (0, 0), (.5, d == 0 ? -360 : 360))
            .Move(face.Node, Ease.InOutSine, (0, new(0, 0)), (.25, new(0, 22)), (.5, new(0, 0))).Loop();
        motion.State("win", .3).Turn(face.Node, 0, time: 0).Move(face.Node, new(0, 0), time: 0)
            .Scale(face.Node, Ease.OutBack, (0, 1.3f), (.3, 1)).Then("idle");
        motion.State("freeze").Turn(face.Node, 0).Move(face.Node, new(0, 0));
        motion.When("spin", "spin").When("win", "win").When("freeze", "freeze");
        _dualPlayDices.Add((face, motion));
    }

    public void RotateDices()
    {
        _isDicesSpinning = true;
        Trigger("spin");
        Cue.Give("sfx_duzi_vi_zovuver_bonus_dice_spin");
    }

    public void StopDiceWithValue(int die1, int die2)
    {
        _isDicesSpinning = false;
        Show(die1, die2);
        Trigger("win");
    }

    /// <summary>The player leaves for the large board: nothing spins on behind it.</summary>
    public void UpdateDicesAnimators()
    {
        if (!_isDicesSpinning) return;
        _isDicesSpinning = false;
        Trigger("freeze");
    }

    void Trigger(string name)
    {
        foreach (var (_, motion) in _dualPlayDices) motion.Trigger(name);
    }

    protected override void OnUpdate()
    {
        if (!_isDicesSpinning || Clock.Now < _next) return;
        _next = Clock.Now + Flicker;
        Show(Random.Shared.Next(1, 7), Random.Shared.Next(1, 7));
    }

    public void Show(params ReadOnlySpan<int> values)
    {
        for (var d = 0; d < values.Length; d++)
        {
            var (value, turn) = (values[d], turns[d]);
            _dualPlayDices[d].Face.Show((c, r) => DrawnDice.Draw(c, r.MidX, r.MidY, r.Width / 1.7f, value, turn), 6,
                ("die", value, turn));
        }
    }
}
