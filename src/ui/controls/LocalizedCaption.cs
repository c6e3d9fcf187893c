using Orb.Game.Kit;

namespace Orb.Framework.Localization.Core;

public class LocalizedCaption : LocalizedText<Caption>;

public static class LocalizedCaptionExtensions
{
    /// <summary>Has a caption of a view template show the text of a key.</summary>
    public static LocalizedCaption Localize(this Caption caption, string key)
    {
        var text = caption.Node.Add<LocalizedCaption>();
        text.Key = key;
        return text;
    }
}
