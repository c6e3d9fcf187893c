using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Common.FavoriteRooms;

public class FavoriteRoomsConfig : Config
{
    [Config(Name = "ENABLE_FAVORITES")] public bool EnableFavorites { get; set; }
}

public class FavoriteRoomsUserConfig : PropertyUserConfig
{
    /// <summary>With a stroke between them.</summary>
    [UserConfigProperty("USER_CFG_FAVORITE_PORTS", false, false)] public ReactiveProperty<string> FavoritePorts { get; } = new("");
}

public class FavoriteRoomsManager(FavoriteRoomsUserConfig userConfig) : IFavoriteRoomsManager, IClearable
{
    const char Separator = '|';

    List<string>? favoriteRooms;
    List<string> FavoriteRooms => favoriteRooms ??= [.. userConfig.FavoritePorts.Value.Split(Separator)];

    public bool IsFavorite(int port) => FavoriteRooms.Contains($"{port}");

    public bool ToggleFavorites(int port)
    {
        var add = !IsFavorite(port);
        if (add) AddToFavorites(port);
        else RemoveFromFavorites(port);
        return add;
    }

    public void AddToFavorites(int port)
    {
        if (!IsFavorite(port)) FavoriteRooms.Add($"{port}");
        Store();
    }

    public void RemoveFromFavorites(int port)
    {
        FavoriteRooms.Remove($"{port}");
        Store();
    }

    void Store() => userConfig.FavoritePorts.Value = string.Join(Separator, FavoriteRooms);

    public void Clear() => favoriteRooms = null;
}

public class FavoriteRoomsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FavoriteRoomsManager>();
}
