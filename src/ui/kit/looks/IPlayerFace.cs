using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>A look with a player's picture.</summary>
public interface IPlayerFace
{
    string Player { get; set; }
    Rank Rank { get; set; }

    /// <summary>Without one, a picture is made up from the name.</summary>
    SKImage? Image { get; set; }

    /// <summary>A frame that the player has chosen.</summary>
    FrameSkin? Frame { get; set; }
}
