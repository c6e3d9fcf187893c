using System.Text;

namespace Orb.Common.Client.engine;

/// <summary>Gives each character a width of its own place, so that digits never shift.</summary>
public class ForcedSpacingMoneyLabelPart : SingleMoneyLabelPart
{
    /// <summary>How many characters stay at the left edge while the others go to the right.</summary>
    public int paddingIndex;
    public List<int> characterSpacing = [];

    protected override string Arrange(string text)
    {
        var places = characterSpacing.Count;
        if (text.Length < places)
        {
            var fixedPart = Math.Min(paddingIndex, text.Length);
            text = text[..fixedPart] + text[fixedPart..].PadLeft(places - fixedPart);
        }
        var result = new StringBuilder();
        for (var i = 0; i < places; i++)
        {
            if (i == 0 || characterSpacing[i] != characterSpacing[i - 1]) result.Append("<mspace=").Append(characterSpacing[i]).Append('>');
            result.Append(text[i]);
        }
        return result.ToString();
    }
}
