using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.Shop;
using Orb.Common.Client.content;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino;

/// <summary>What every side game works with.</summary>
public class CasinoServices(
    ICasinoManager manager,
    CasinoUserConfig userConfig,
    ICurrentUserCoinsManager coins,
    ISoundManager sounds,
    IShopManagerBase shop,
    ISignalSender signals,
    IWindowManager windows,
    ContentPane pane)
{
    public ICasinoManager Manager => manager;
    public CasinoUserConfig UserConfig => userConfig;
    public ICurrentUserCoinsManager Coins => coins;
    public ISoundManager Sounds => sounds;
    public IShopManagerBase Shop => shop;
    public ISignalSender Signals => signals;
    public IWindowManager Windows => windows;
    public ContentPane Pane => pane;
}

/// <summary>
/// Says how the presenter of a game is made. Bind one with <see cref="CasinoBindings.BindCasinoGame{T}"/>, and players find the game.
/// </summary>
public sealed record CasinoGameBinding(int GameId, Func<Container, int, CasinoGame> Create);

public static class CasinoBindings
{
    /// <summary>The presenter's constructor takes services of the container.</summary>
    public static void BindCasinoGame<T>(this Container container, int gameId) where T : CasinoGame
        => container.BindInstance(new CasinoGameBinding(gameId, static (c, _) => c.Create<T>()));
}
