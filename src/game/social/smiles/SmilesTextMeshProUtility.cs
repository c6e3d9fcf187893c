using static Orb.Common.Client.Features;

namespace Orb.Common.Smiles;

/// <summary>Smiles as characters of a text: each number has one in the private part of Unicode, for which texts show the picture.</summary>
public static class SmilesTextMeshProUtility
{
    const int First = 0xE000, Last = 0xF8FF;

    public static int GetIdInUnicodeRange(int id)
    {
        if (id is >= 0 and <= Last - First) return First + id;
        OrbLog.LogWarning(LogType.Smiles, "smile id {0} is outside of safe unicode range, returning maximum allowed unicode value", id);
        return Last;
    }

    public static char IconIdToChar(int id) => (char)GetIdInUnicodeRange(id);
    public static bool IsCharacterWithinUnicodeRange(char c) => c is >= (char)First and <= (char)Last;
    public static string CharToIconTag(char c) => $"<{c - First}>";
    public static SmileData? CharToSmileData(char c) => IconTagToSmileData(CharToIconTag(c));
    public static SmileData? IconTagToSmileData(string tag) => Service<AssetBundleSmiles>().GetSmile(tag);

    public static string ReplaceUnicodeWithTags(string text)
    {
        foreach (var c in text.Where(IsCharacterWithinUnicodeRange).Distinct().ToArray())
            text = text.Replace(c.ToString(), CharToIconTag(c));
        return text;
    }

    /// <summary>Sprites that are named by a number are shown for its character.</summary>
    public static void FillSpriteListUnicodeByName(TextSprites sprites)
    {
        foreach (var sprite in sprites.Sprites)
            if (int.TryParse(sprite.Name, out var id))
                sprite.CodePoint = GetIdInUnicodeRange(id);
    }
}
