using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.BoardGame;

public abstract class BoardGameTileBaseView : Component
{
    public int TileIndex { get; protected set; }
}

/// <summary>The prize on the last field.</summary>
public class BoardGameRewardTileView : BoardGameTileBaseView
{
    Picture _image = null!;

    [ViewTemplate("TileRewardImage")]
    static Node Build()
    {
        var node = new Node("Prize");
        var view = node.Add<BoardGameRewardTileView>();
        view._image = Kit.Group(node, "Picture").Add<Picture>();
        view._image.KeepAspect = true;
        return node;
    }

    public void Init(int tileIndex, Sprite? image) => (TileIndex, _image.Sprite) = (tileIndex, image);
    public void SetSprite(Sprite? sprite) => _image.Sprite = sprite;
}

/// <summary>A field that gives power or a throw, or moves whoever lands on it.</summary>
public class BoardGameSpecificTileView : BoardGameTileBaseView
{
    const double EffectTime = 1;

    static readonly Dictionary<BoardGameMap.TileType, FieldTone> tones = new()
    {
        [BoardGameMap.TileType.dicePower] = FieldTone.Power, [BoardGameMap.TileType.diceThrow] = FieldTone.Throw,
        [BoardGameMap.TileType.moveForward] = FieldTone.Forward, [BoardGameMap.TileType.moveBackward] = FieldTone.Back,
    };

    Still ground = null!, _image = null!;
    Node _amountContainer = null!;
    Label _amountTxt = null!;
    PictureLook amountIcon = null!;
    Animator _animator = null!;
    ParticleFlyTarget _particleFlyTarget = null!;
    FieldTone tone;

    [ViewTemplate("TileSpecificImage")]
    static Node Build()
    {
        var node = new Node("Field").Place(0, 0, 50, 50);
        var view = node.Add<BoardGameSpecificTileView>();
        var face = Kit.Group(node, "Face");
        view.ground = Kit.Piece(face, "Ground", static (_, _) => { });
        view._image = Kit.Piece(face, "Sign", static (_, _) => { });
        view._particleFlyTarget = node.Add<ParticleFlyTarget>();
        view.BuildAmount();

        var table = view._animator = node.Add<Animator>();
        table.State("idle");
        foreach (var type in tones.Keys)
        {
            table.State(type.ToString(), EffectTime, "tile_" + type)
                .Scale(face, Ease.InOutSine, (0, 1), (.12, 1.35f), (.3, 1.1f), (.5, 1.25f), (.7, 1.1f), (EffectTime, 1))
                .Then("idle");
            table.When(type.ToString(), type.ToString());
        }
        return node;
    }

    void BuildAmount()
    {
        _amountContainer = Kit.Sign(Node, "Amount", 9, bolts: false);
        _amountContainer.Dock(.5f, .5f, 0, 44, 76, 32);
        _amountTxt = Kit.Text(_amountContainer, "", Fonts.Strong.At(19), Hue.SunLight).At(4, 0, 42, 32);
        amountIcon = Kit.Icon(_amountContainer, "bolt").At(46, 4, 24, 24);
        _amountContainer.Active = false;
    }

    public static bool Shows(BoardGameMap.TileType type) => tones.ContainsKey(type);

    public void Init(int tileIndex, BoardGameMap.TileType type)
    {
        var what = tone = tones[type];
        TileIndex = tileIndex;
        ground.Show((c, r) => Boardwalk.Field(c, r, what), 10, ("field", what));
        _image.Show((c, r) => Boardwalk.Sign(c, r, what), 0, ("field sign", what));
    }

    /// <summary>Bolt and dice do so on any part of the way; arrows follow it.</summary>
    public void StandUpright()
    {
        if (tone is FieldTone.Power or FieldTone.Throw) _image.Node.Rotation = -Node.Rotation;
    }

    public void SetParticleTarget(Node target) => _particleFlyTarget.UpdateTarget(target);

    /// <summary>Seconds until the field has done its work.</summary>
    public double SetAnimation(string trigger)
    {
        // It lies over its neighbours now, but below the token.
        Node.Index = Math.Max(0, Node.Parent!.Children.Count - 2);
        _animator.Trigger(trigger);
        _particleFlyTarget.Play(tone == FieldTone.Power ? "bolt" : tone == FieldTone.Throw ? "dice" : "");
        return _animator.ClipLengthEnding(trigger);
    }

    /// <param name="spriteIndex">0: power, 1: throws.</param>
    public void SetAmountContainer(bool visible, string amount, int spriteIndex)
    {
        _amountContainer.Active = visible;
        _amountContainer.Rotation = -Node.Rotation;
        // Above the field as the player sees it, whichever way that is turned.
        var (sin, cos) = MathF.SinCos(-Node.Rotation * MathF.PI / 180);
        _amountContainer.AnchoredPosition = new System.Numerics.Vector2(-sin, cos) * 44;
        _amountTxt.Text = "+" + amount;
        amountIcon.Source = spriteIndex == 0 ? "icons/bolt" : "icons/dice";
        if (visible) _amountContainer.Pop();
    }

    public void HideAmountContainer() => _amountContainer.Active = false;
}

/// <summary>What a field gives flies from here to where it is counted.</summary>
public class ParticleFlyTarget : Component
{
    const int Pieces = 6;

    Node? _target;

    public void UpdateTarget(Node target) => _target = target;

    public void Play(string icon)
    {
        if (icon == "" || !_target.Exists()) return;
        var sky = Node.GetInParents<BoardSurface>()?.Sky;
        sky?.Send(icon, Node, _target, icon == "dice" ? 1 : Pieces);
    }
}
