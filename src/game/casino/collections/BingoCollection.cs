using Record = com.orbalt.bingo.nio.cmd.SBingoCollectionsInfo;

namespace Orb.Bingo.Collections;

public enum LogType { Collections = 0 }

public enum CollectionsIconSize { SmallIcon = 0, BigIcon = 1 }

public enum CollectionRewardType { None = 0, Coins = 1, Vip = 2, SuperVip = 3, Voucher = 4, GameItem = 5, GlobalMissionPoints = 6 }

/// <summary>Things to find, and a reward for having all of them.</summary>
public class BingoCollection(Record.Collection record, List<BingoCollectionItem> items)
{
    static readonly string[] RarityArray = ["event", "destination", "globalMission", "common", "uncommon", "rare"];

    readonly string? rarity = record.rarity;

    public int Id { get; } = record.id;

    /// <summary>The number of its name among the texts.</summary>
    public int Name { get; } = record.name;
    public string DisplayName => Text("LB_COLLECTION_" + Name);

    /// <summary>In the lists it is seen by the operator's staff alone.</summary>
    public bool ReadOnly { get; } = record.readOnly;

    /// <summary>The reward as the server writes it; <see cref="CollectionReward"/> reads it.</summary>
    public string RewardType { get; } = record.rewardType ?? "";
    public string Reward { get; } = record.reward ?? "";

    /// <summary>Card prices of the rooms where its things are found.</summary>
    public long[] Stakes { get; } = record.stakes ?? [];

    /// <summary>In Unix seconds; 0 for none.</summary>
    public int ExpirationDate { get; set; } = record.expirationDate;
    public List<BingoCollectionItem> Items { get; } = items;

    /// <summary>Its reward has been claimed.</summary>
    public bool Completed { get; set; }

    public bool IsEvent => rarity == RarityArray[0];
    public bool IsDestination => rarity == RarityArray[1];
    public bool IsGlobalMission => rarity == RarityArray[2];

    public int Found => Items.Count(i => i.Collected);
    public bool AllFound => Found == Items.Count;
}

public class BingoCollectionItem(int id, int collectionId)
{
    public int Id { get; } = id;
    public int CollectionId { get; } = collectionId;
    public bool Collected { get; set; }
}
