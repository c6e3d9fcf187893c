using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.MainMenu;

/// <summary>One way out of the menu: a large button with a picture, perhaps with a count or a padlock.</summary>
public class MenuTile : Component
{
    public const float Width = 134, Height = 122;

    Button button = null!;
    Node padlock = null!;

    public event Action? Clicked { add => button.Clicked += value; remove => button.Clicked -= value; }
    public BadgeLook Badge { get; private set; } = null!;
    public bool Locked { set => (button.Interactable, padlock.Active) = (!value, value); }

    public static MenuTile Create(Node parent, string icon, string key, ButtonHue hue)
    {
        var button = Kit.Tile(parent, icon, "", hue, name: icon).At(0, 0, Width, Height);
        button.Caption().Localize(key);
        var tile = button.Node.Add<MenuTile>();
        (tile.button, tile.Badge) = (button, Kit.Badge(button.Node, dx: -10, dy: -6));
        tile.padlock = Kit.Icon(button.Node, "lock", shadow: true, name: "Lock").At(Width - 50, 46, 36, 36).Node;
        tile.padlock.Active = false;
        return tile;
    }
}
