using Orb.Bingo.Game.Card;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.CardSkin;

public enum LogType { CardSkin = 0 }

public class CardSkinConfig : Config
{
    /// <summary>For those who have chosen none, and wherever a skin can't be had.</summary>
    [Config(Name = "DEFAULT_CARD_SKIN")]
    public int DefaultCardSkinId { get; set; } = 78801;
}

public class CardSkin(IGameItemExt item) : UsableItem(item), ICardSkin
{
    public IGameItemExt CardSkinGameItem => Item;
}

/// <summary>How the player's cards look.</summary>
public class CardSkinsManager(IMessageSubscriber messageSubscriber) : ItemsOfType<CardSkin>(messageSubscriber), ICardSkinsManager
{
    [Inject] readonly CardSkinConfig _config = null!;
    [Inject] readonly IAssetBundleCardSkin _assetBundleCardSkin = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    public IReadOnlyList<ICardSkin> CardSkins => Items;
    public ICardSkin? DefaultActiveCardSkin => Find(DefaultId);
    public ICardSkin? GetCardSkin(long id) => Find(id);

    public ICardSkin? ActiveCardSkin
    {
        get
        {
            if (Active is { } active) return active;
            OrbLog.LogError(LogType.CardSkin, "Couldn't find card for Default Skin: " + DefaultId + " | CurrentSkin: " + ActiveId);
            return Items.Count > 0 ? Items[0] : null;
        }
    }

    public void LoadActiveSkin(CardView view) => _assetBundleCardSkin.LoadActive(view);
    public void SetCardSkin(int itemId, Node container) => _assetBundleCardSkin.LoadSkin(itemId, container);
    public void SetActiveCardSkin(int cardSkinId) => Activate(cardSkinId);

    protected override GameItemType Type => GameItemType.CardSkin;
    protected override int DefaultId => _config.DefaultCardSkinId;
    protected override CardSkin Make(IGameItemExt item) => new(item);

    protected override void OnActiveChanged(CardSkin? from, CardSkin to)
    {
        var signal = _signalSender.GetSignal<UpdateCardSkinSignal>();
        (signal.FromCardSkin, signal.ToCardSkin) = (from, to);
        _signalSender.Send(signal);
    }
}

public class CardSkinInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CardSkinFactory>().Lazy();
        Container.Bind<AssetBundleCardSkin>().Lazy();
        Container.Bind<CardSkinsManager>();
    }
}
