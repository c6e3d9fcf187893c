using Orb.Bingo.Daubers.Reward;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.Core;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Daubers;

public enum LogType { Daubers = 0 }

public class Dauber(IGameItemExt item) : UsableItem(item), IDauber
{
    static readonly int[] EventFlags = [4, 128, 256];

    public IGameItemExt DauberGameItem => Item;
    public int EventId { get; } = Array.FindIndex(EventFlags, f => (item.Data.accountRequirement & f) != 0) + 1;
}

/// <summary>What marks the numbers on the player's cards.</summary>
public class DaubersManager : ItemsOfType<Dauber>, IDaubersManager
{
    const float BigFrom = 200, MediumFrom = 100;

    readonly IMessageSubscriber _messageSubscriber;
    readonly Dictionary<DauberSize, SpriteAtlas> _atlases = [];

    [Inject] readonly DaubersConfig _config = null!;
    [Inject] readonly IAssetBundleDaubers _assetBundleDaubers = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    /// <param name="collections">They hear first that an item has come: what the player has bought already had its word of
    /// congratulation.</param>
    public DaubersManager(IMessageSubscriber messageSubscriber, GameCollections collections) : base(messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<SAddGameItemSync>(OnAdded);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public event Action<IDauber?, IDauber>? OnActiveDauberChanged;
    public event Action? OnUnlockEvent;
    public event Action? ShowDaubersEvent { add { } remove { } }

    public IReadOnlyList<IDauber> Daubers => Items;
    public IDauber? ActiveDauber => Active;
    public IDauber? DefaultActiveDauber => Find(DefaultId);
    public IDauber? GetDauber(long dauberId) => Find(dauberId);
    public void SetActiveDauber(int dauberId) => Activate(dauberId);

    protected override GameItemType Type => GameItemType.Dauber;
    protected override int DefaultId => _config.DefaultDauberId;
    protected override Dauber Make(IGameItemExt item) => new(item);
    protected override void OnActiveChanged(Dauber? from, Dauber to) => OnActiveDauberChanged?.Invoke(from, to);

    /// <summary>What the player had to do something for is worth a word of congratulation.</summary>
    void OnAdded(SAddGameItemSync m)
    {
        if (Find(m.ItemId) is not { } dauber) return;
        var item = dauber.DauberGameItem;
        if ((item.NeedToClaim || item.NeedToBuy || item.NeedVipOrSVip || item.LockedByCollection) && dauber != Active)
        {
            OrbLog.LogWarning(LogType.Daubers, "Showing Dauber Share: " + dauber.Id);
            var signal = _signalSender.GetSignal<DauberRewardClaimedSignal>();
            signal.Dauber = dauber;
            _signalSender.Send(signal);
        }
        dauber.IsAvailable = true;
    }

    // ---- the level from which there are daubers

    public bool IsLockedByLevel => ExperienceManager.GetLevelExperienceData().Level < _config.UnlockLevel;

    void OnLoaded(SLoadedSync m)
    {
        ExperienceManager.LevelUp -= OnLevelUp;
        if (_config.Enable && IsLockedByLevel) ExperienceManager.LevelUp += OnLevelUp;
        OnUnlockEvent?.Invoke();
    }

    void OnLevelUp(int level)
    {
        if (IsLockedByLevel) return;
        ExperienceManager.LevelUp -= OnLevelUp;
        OnUnlockEvent?.Invoke();
    }

    // ---- pictures

    /// <summary>Fetches the pictures of all daubers.</summary>
    public async Task PreSetImages()
    {
        foreach (var size in (DauberSize[])[DauberSize.Small, DauberSize.Medium, DauberSize.Big])
        {
            var arrived = new TaskCompletionSource();
            _assetBundleDaubers.GetDaubersAtlas(size, atlas =>
            {
                if (atlas != null) _atlases.TryAdd(size, atlas);
                arrived.SetResult();
            });
            await arrived.Task;
        }
    }

    public void SetDauberImage(int id, Node image, DauberSize size)
    {
        if (size == DauberSize.None)
            size = image.Height switch
            {
                0 => DauberSize.Medium,
                >= BigFrom => DauberSize.Big,
                >= MediumFrom => DauberSize.Medium,
                _ => DauberSize.Small
            };
        if (_atlases.Count == 0) PreSetImages().ReportFailure();
        image.GetOrAdd<Picture>().Sprite =
            _atlases.GetValueOrDefault(size)?.Find($"daubers_{Math.Abs((long)id):000}") ?? DauberPictures.Default;
        image.Active = true;
    }
}
