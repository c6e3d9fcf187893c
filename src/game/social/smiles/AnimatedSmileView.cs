using System.Numerics;
using R3;

namespace Orb.Common.Smiles;

/// <summary>Plays a smile that moves, in a line of the chat or over a character of the input.</summary>
public class AnimatedSmileView : Component
{
    public Picture image = null!;
    public Animator animator = null!;
    [NotCopied] IDisposable? subscription;

    protected override void OnStart()
    {
        if (Container.Root?.TryResolve<SmilesUserConfig>() is not { } config) return;
        subscription = config.AnimatedSmilesOn.Subscribe(EnableAnimation);
        EnableAnimation(config.CanDisplayAnimatedSmiles);
    }

    protected override void OnDestroy() => subscription?.Dispose();

    /// <summary>Off: it stands still on its first picture.</summary>
    public void EnableAnimation(bool enabled)
    {
        if (Destroyed) return;
        animator.Speed = enabled ? 1 : 0;
        if (!enabled) animator.Play(animator.Current.Name, 0);
    }

    public void ConfigureRectTransform()
    {
        Node.AnchorMin = new(0, 1);
        Node.AnchorMax = new(0, 1);
        Node.Pivot = new(0, 1);
        Node.Scale = Vector2.One;
    }

    /// <summary>Plays the smiles of a text that stands in its place. Their characters are gaps.</summary>
    public static void PlayIn(Label text)
    {
        foreach (var former in text.Node.Children.ToArray()) former.Destroy();
        for (var i = 0; i < text.Text.Length; i++)
        {
            if (!SmilesTextMeshProUtility.IsCharacterWithinUnicodeRange(text.Text[i])
                || SmilesTextMeshProUtility.CharToSmileData(text.Text[i]) is not AnimatedSmile { Prefab: { } prefab }
                || text.TextLayout.CharacterAt(i) < 0) continue;
            var smile = prefab.Node.Clone(text.Node).Get<AnimatedSmileView>()!;
            smile.ConfigureRectTransform();
            smile.StartPositionOverCharacter(text, i);
        }
    }

    /// <summary>Covers one drawn character of a text, counted in the text itself, where an emoji is a whole tag.</summary>
    public void StartPositionOverCharacter(Label text, int characterIndex)
    {
        var characters = text.TextLayout.Characters;
        var at = text.TextLayout.CharacterAt(characterIndex);
        if (at < 0 || at >= characters.Count) return;
        var (box, rect) = (text.CharacterBox(at), text.Node.Rect);
        // As large as the others, whatever the height of the line.
        var side = box.Width;
        Node.SizeDelta = new(side);
        Node.AnchoredPosition = new(box.Center.X - rect.Left - side / 2, box.Center.Y + side / 2 - rect.Top);
    }
}
