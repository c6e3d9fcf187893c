namespace Orb.Framework;

/// <summary>Features that can be switched off.</summary>
public enum Feature
{
    Payments = 0, RewardedVideo = 1, Missions = 2, FriendList = 3, Rename = 4, Inbox = 5, InboxMails = 6, InboxRewards = 7, InboxP2P = 8
}

/// <summary>What becomes of features that nobody mentions.</summary>
public enum NonExistentFeatureHandling { Enabled = 0, Disabled = 1, Ignore = 2 }

public static class FeaturesConfig
{
    static readonly Feature[] _features = Enum.GetValues<Feature>();
    static readonly Dictionary<Feature, bool> _featureStates = [];

    public static event Action? Updated;

    public static bool PaymentsEnabled => IsFeatureEnabled(Feature.Payments);
    public static bool RewardedVideoEnabled => IsFeatureEnabled(Feature.RewardedVideo);
    public static bool MissionsEnabled => IsFeatureEnabled(Feature.Missions);
    public static bool FriendListEnabled => IsFeatureEnabled(Feature.FriendList);
    public static bool RenameEnabled => IsFeatureEnabled(Feature.Rename);
    public static bool InboxEnabled => IsFeatureEnabled(Feature.Inbox);
    public static bool InboxMailsEnabled => InboxEnabled && IsFeatureEnabled(Feature.InboxMails);
    public static bool InboxDeliveryTruckEnabled => InboxEnabled && IsFeatureEnabled(Feature.InboxRewards);

    public static bool IsFeatureEnabled(Feature feature) => _featureStates.GetValueOrDefault(feature);

    public static void Init(IReadOnlyDictionary<Feature, bool> states, NonExistentFeatureHandling nonExistentFeatureHandling)
    {
        if (!Enum.IsDefined(nonExistentFeatureHandling))
            throw new ArgumentOutOfRangeException(nameof(nonExistentFeatureHandling), nonExistentFeatureHandling, null);
        if (nonExistentFeatureHandling != NonExistentFeatureHandling.Ignore)
            ResetAllFeaturesState(nonExistentFeatureHandling == NonExistentFeatureHandling.Enabled);
        foreach (var (feature, on) in states) _featureStates[feature] = on;
        Updated?.Invoke();
    }

    public static void ResetAllFeaturesState(bool on)
    {
        foreach (var feature in _features) _featureStates[feature] = on;
    }
}

/// <summary>Follows one feature's switch while its view lives.</summary>
public abstract class FeatureFollower : Component
{
    public Feature _feature;

    protected abstract void Apply(bool on);

    protected override void OnStart()
    {
        Apply();
        FeaturesConfig.Updated += Apply;
    }

    protected override void OnDestroy() => FeaturesConfig.Updated -= Apply;

    void Apply() => Apply(FeaturesConfig.IsFeatureEnabled(_feature));
}

/// <summary>Shows a node, by default its own, only while a feature is on (or, inverted, off).</summary>
public class ActivationByFeatureState : FeatureFollower
{
    public Node? _target;
    public bool _inverted;

    protected override void Apply(bool on)
    {
        var target = _target ?? Node;
        if (target.Exists()) target.Active = on != _inverted;
    }
}

/// <summary>Tells a view whether a feature is on.</summary>
public class FeatureStateHandler : FeatureFollower
{
    public event Action<bool>? _featureStateChangedEvent, _featureStateChangedInverseEvent;

    protected override void Apply(bool on)
    {
        _featureStateChangedEvent?.Invoke(on);
        _featureStateChangedInverseEvent?.Invoke(!on);
    }
}
