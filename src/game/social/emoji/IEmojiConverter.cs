namespace Orb.Framework.Emoji;

public interface IEmojiConverter
{
    /// <summary>Puts sprite tags in place of the emoji that a set of sprites knows; the set of all texts, unless one is given. False when there were none.</summary>
    bool ParseEmojiCharSequence(TextSprites? spriteAsset, ref string text);
}
