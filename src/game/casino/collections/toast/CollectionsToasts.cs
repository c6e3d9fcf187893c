using Orb.Bingo.Toast;
using Orb.Framework.Localization.Core;
using Orb.Framework.ToastNotifications.ExternalData;

namespace Orb.Bingo.Collections.Toast;

public interface ICollectionsToastManager : IDisposable;

/// <summary>Tells in a notice what the player has found.</summary>
public class CollectionsToastManager : ICollectionsToastManager
{
    readonly ICollectionsManager _collectionsManager;
    readonly IToastManager _toastManager;

    public CollectionsToastManager(ICollectionsManager collectionsManager, IToastManager toastManager)
    {
        (_collectionsManager, _toastManager) = (collectionsManager, toastManager);
        _collectionsManager.CollectionItemCollected += NewItemCollected;
        _collectionsManager.CollectionCompleted += NewCollectionCompleted;
    }

    public void Dispose()
    {
        _collectionsManager.CollectionItemCollected -= NewItemCollected;
        _collectionsManager.CollectionCompleted -= NewCollectionCompleted;
    }

    void NewItemCollected(BingoCollectionItem item) => _toastManager.OpenToast(new ItemCollectedToastOpenData(item.Id));
    void NewCollectionCompleted(BingoCollection collection) => _toastManager.OpenToast(new CollectionFinishedToastOpenData(collection.Id));
}

public class ItemCollectedToastOpenData(int collectionItemId) : ToastOpenData
{
    public int CollectionItemId => collectionItemId;
}

public class ItemCollectedToastModel : ToastModel<ItemCollectedToastOpenData>;

public class ItemCollectedToastView : ToastView<ItemCollectedToastModel, ItemCollectedToastOpenData>;

public class ItemCollectedToastController : ToastController<ItemCollectedToastView, ItemCollectedToastModel, ItemCollectedToastOpenData>
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(ItemCollectedToastView view)
    {
        var item = _collectionsManager.GetCollectionItem(Model.OpenData.CollectionItemId)!;
        Model.TitleText.Value = _collectionsManager.GetCollection(item.CollectionId)?.DisplayName ?? "";
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_YOU_HAVE_FOUND_A_COLLECTION_ITEM");
        ShowIcon(view, _collectionsManager.GetCollectionItemIcon(item.Id, CollectionsIconSize.SmallIcon));
        base.OnApplyView(view);
    }
}

public class CollectionFinishedToastOpenData(int collectionId) : ToastOpenData
{
    public int CollectionId => collectionId;
}

public class CollectionFinishedToastModel : ToastModel<CollectionFinishedToastOpenData>;

public class CollectionFinishedToastView : ToastView<CollectionFinishedToastModel, CollectionFinishedToastOpenData>;

public class CollectionFinishedToastController
    : ToastController<CollectionFinishedToastView, CollectionFinishedToastModel, CollectionFinishedToastOpenData>
{
    [Inject] readonly ICollectionsManager _collectionsManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    protected override void OnApplyView(CollectionFinishedToastView view)
    {
        var id = Model.OpenData.CollectionId;
        Model.TitleText.Value = _collectionsManager.GetCollection(id)?.DisplayName ?? "";
        Model.DescriptionText.Value = _localizationManager.GetTextValue("LB_COLLECTION_COMPLETED");
        ShowIcon(view, _collectionsManager.GetCollectionIcon(id, CollectionsIconSize.SmallIcon));
        base.OnApplyView(view);
    }
}

public class CollectionsToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindToast<CollectionFinishedToastController, CollectionFinishedToastView, CollectionFinishedToastOpenData>();
        Container.BindToast<ItemCollectedToastController, ItemCollectedToastView, ItemCollectedToastOpenData>();
        Container.Bind<CollectionsToastManager>();
    }
}
