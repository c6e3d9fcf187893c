using Orb.Game.Kit;

namespace Orb.Bingo.RoomList.Mobile;

/// <summary>The star of a room: full when the player has marked it. Whoever shows it changes the mark.</summary>
public class FavoriteButtonView : Component
{
    Node _favoritedImage = null!;
    Button _favoriteButton = null!;

    public event Action? ButtonClicked;

    public static FavoriteButtonView Build(Node parent)
    {
        var node = Kit.Group(parent, "Favorite");
        node.Add<HitArea>();
        var view = node.Add<FavoriteButtonView>();
        view._favoriteButton = node.Add<Button>();
        Kit.Icon(node, "star-off").Inside(4, 4, 4, 4);
        view._favoritedImage = Kit.Icon(node, "star").Inside(4, 4, 4, 4).Node;
        return view;
    }

    protected override void OnWake() => _favoriteButton.Clicked += OnClicked;
    protected override void OnDestroy() => _favoriteButton.Clicked -= OnClicked;
    void OnClicked() => ButtonClicked?.Invoke();

    public void SetFavorite(bool favorite) => _favoritedImage.Active = favorite;

    public void DisableButton()
    {
        _favoriteButton.Node.Active = false;
        _favoriteButton.Clicked -= OnClicked;
    }
}
