using R3;

namespace Orb.Bingo.Collections;

public interface ICollectionsButton
{
    void OpenCollections();
    void Show();
    void Hide();
}

public class CollectionsButtonView : Component
{
    public Button showButton = null!;
    public Node unclaimedNotification = null!;
    public Node? highlightNotification;

    public void Init(ICollectionsButton button) => showButton.Clicked += button.OpenCollections;
    public void SetActive(bool active) => showButton.Node.Active = active;
    public void SetActiveUnclaimedNotification(bool active) => unclaimedNotification.Active = active;
    public void SetActiveHighlightNotification(bool active)
    {
        if (highlightNotification != null) highlightNotification.Active = active;
    }
}

/// <summary>The way to the collections, in the header and in the menu. It tells when there is something new.</summary>
public class CollectionsButton : ICollectionsButton, IDisposable
{
    readonly CollectionsButtonView view;
    readonly ICollectionsManager _collectionsManager;
    readonly CompositeDisposable _disposable = [];

    public CollectionsButton(CollectionsButtonView view, ICollectionsManager collectionsManager,
        CollectionsUserConfig collectionsUserConfig)
    {
        (this.view, _collectionsManager) = (view, collectionsManager);
        view.Init(this);
        collectionsManager.OnUpdateCollections += UpdateHighlight;
        collectionsManager.OnUpdateCollectionItems += UpdateNewItems;
        // The next player has other settings.
        collectionsUserConfig.VisitedCollections.Subscribe(_ => UpdateHighlight()).AddTo(_disposable);
        collectionsUserConfig.NotClaimedCollectionItems.Subscribe(_ => UpdateNewItems()).AddTo(_disposable);
    }

    public void OpenCollections() => _collectionsManager.ShowCollectionInventory(-1, null, -1);

    public void Show()
    {
        UpdateNewItems();
        view.SetActive(true);
    }

    public void Hide() => view.SetActive(false);

    void UpdateHighlight() => view.SetActiveHighlightNotification(_collectionsManager.HasHighLightedCollections);
    void UpdateNewItems() => view.SetActiveUnclaimedNotification(_collectionsManager.AnyUnclaimedItems);

    public void Dispose()
    {
        _disposable.Dispose();
        _collectionsManager.OnUpdateCollections -= UpdateHighlight;
        _collectionsManager.OnUpdateCollectionItems -= UpdateNewItems;
    }
}
