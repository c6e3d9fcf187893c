using Orb.Game.Kit;

namespace Orb.Common.Client.gui.ugui;

/// <summary>Shows a picture of the game by its name, in the player's language if there is such a one.</summary>
public class ManagedImage : Picture
{
    /// <summary>Ends with a slash.</summary>
    public string resourcesFolder = "";
    public bool aspectRatio;

    public void LoadSpriteFromName(string? spriteName)
    {
        if (string.IsNullOrEmpty(spriteName)) return;
        KeepAspect = aspectRatio;
        if (!Enabled) return;
        Sprite = Pictures.Get(resourcesFolder + Env.GetString("GAME_LANGUAGE") + "/" + spriteName)
            ?? Pictures.Get(resourcesFolder + spriteName);
    }
}
