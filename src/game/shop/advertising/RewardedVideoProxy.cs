using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.Advertising;

/// <summary>What does a video at this place pay, and when is the next one?</summary>
public class GetRewardInfoRequest : HttpRequestSignal
{
    public bool AfterWatchingVideo { get; set; }
    public string RewardedVideoPlacementName { get; set; } = "";
    public override void Clear() => (AfterWatchingVideo, RewardedVideoPlacementName) = (false, "");
}

public class GetRewardInfoResponse : HttpResponseSignal
{
    public string PlacementName { get; set; } = "";

    /// <summary>Seconds.</summary>
    public int Cooldown { get; set; }
    public IReadOnlyList<Reward>? Rewards { get; set; }

    public override void Clear()
    {
        base.Clear();
        (PlacementName, Cooldown, Rewards) = ("", 0, null);
    }
}

/// <summary>Times in seconds: until a video may be watched, and after one was.</summary>
public class Reward
{
    public int availableIn, defaultCooldown, id, rewardValue;
    public string? rewardType;
}

public class RewardsResponse
{
    public Reward[]? rewards;
}

public class RewardedVideoProxy : AccessTokenProxy
{
    protected override void OnInitialize() => SignalSubscriber.Subscribe<GetRewardInfoRequest>(Ask);

    void Ask(GetRewardInfoRequest request)
    {
        // Several places are asked about at once; each answer knows its own.
        var (placement, watched) = (request.RewardedVideoPlacementName, request.AfterWatchingVideo);
        var parameters = new Dictionary<string, string?> { ["gameID"] = WebAuthInfo.GameId.ToString(), ["placementID"] = placement };
        GetRequestWithToken<RewardsResponse>($"users/{WebAuthInfo.UserId}/rewards/video", parameters, null, answer =>
        {
            Reward[] rewards = [.. answer.rewards?.Where(r => r != null) ?? []];
            var response = SignalSender.GetSignal<GetRewardInfoResponse>();
            (response.Success, response.PlacementName, response.Rewards) = (true, placement, rewards);
            if (rewards.Length > 0) response.Cooldown = watched ? rewards[0].defaultCooldown : rewards[0].availableIn;
            SignalSender.Send(response);
        }, _ => SignalSender.SendEmpty<GetRewardInfoResponse>());
    }
}
