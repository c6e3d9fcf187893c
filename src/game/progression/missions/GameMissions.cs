using Orb.Framework.Configs.Configs;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Core.UI;
using Orb.Framework.Shop;
using Orb.Framework.Shop.Data.Entities;
using MissionRewardData = Orb.Framework.Missions.Core.MissionRewardData;

namespace Orb.Bingo.Missions;

/// <summary>The texts of missions come from the game server, by their numbers.</summary>
public class MissionLocalizationKeyProvider : ILocalizationKeyProvider
{
    public string GetMissionNameKey(int id) => "LB_" + id;
    public string GetMissionDescriptionKey(int id) => "LB_" + id;
}

public class MissionRewardsFiller(IShopModel? _shopModel = null) : IMissionRewardsFiller
{
    public void FillRewards(IMissionData mission, Mission template, MissionReward? reward)
    {
        if (reward?.type == MissionReward.Type.gameShopProduct)
        {
            if (_shopModel == null) OrbLog.LogError(LogType.MissionsCore, "{0} injection is required", nameof(_shopModel));
            else if (_shopModel.TryGetEntity<IBundle>(template.rewardValue, out var bundle))
                mission.RewardList.AddRange(bundle!.Items.Select(item => new MissionRewardData(item.ExternalItemId, item.Amount)));
        }
        else if (reward != null)
            mission.RewardList.Add(new MissionRewardData(reward.type, reward.description, reward.icon, template.rewardValue,
                reward.settings));
    }
}

/// <summary>How durations are abbreviated in the player's language.</summary>
public class BingoMissionsConfig : Config
{
    [Config(Name = "LB_DAY_SHORT")] public string Day { get; set; } = "d";
    [Config(Name = "LB_HOUR_SHORT")] public string Hour { get; set; } = "h";
    [Config(Name = "LB_MINUTE_SHORT")] public string Minute { get; set; } = "m";
    [Config(Name = "LB_SECOND_SHORT")] public string Second { get; set; } = "s";
}

/// <summary>Two or three units, no more than anybody needs to know.</summary>
public class BingoMissionsTimeFormatter(BingoMissionsConfig _config) : ITimeFormatter
{
    public string Format(TimeSpan left) => left switch
    {
        { TotalDays: >= 1 } => @$"{Unit('d', _config.Day)}\ {Unit('h', _config.Hour)}\ {Unit('m', _config.Minute)}",
        { TotalHours: >= 1 } => @$"{Unit('h', _config.Hour)}\ {Unit('m', _config.Minute)}",
        { TotalMinutes: >= 6 } => Unit('m', _config.Minute),
        { TotalMinutes: >= 1 } => @$"{Unit('m', _config.Minute)}\ {Unit('s', _config.Second)}",
        _ => Unit('s', _config.Second),
    };

    /// <summary>A single letter alone would be taken for the name of a whole format.</summary>
    static string Unit(char unit, string label) => label == "" ? "%" + unit : unit + string.Concat(label.Select(letter => @"\" + letter));
}
