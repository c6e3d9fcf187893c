using Orb.Common.Client;

namespace Orb.Common.Smiles;

/// <summary>Smiles that are offered together.</summary>
public abstract class SmileCategoryBase
{
    readonly AssetBundleSmiles loader;

    protected SmileCategoryBase(AssetBundleSmiles loader) => this.loader = loader;

    public List<SmileData> Smileys { get; private set; } = [];

    public abstract int IconNum { get; }
    public abstract string AssetName { get; }
    public abstract string Label { get; }
    public abstract IReadOnlyCollection<int> GetCategory { get; }

    public virtual void FillCategory()
    {
        Smileys = [];
        foreach (var id in GetCategory)
            if (loader.GetSmile(id.ToString()) is { } smile) Smileys.Add(smile);
            else OrbLog.Log(LogType.Smiles, LogLevel.Trace, "Missing SmileData of smile {0}", id);
    }
}

/// <summary>A category whose smiles the operator lists.</summary>
public abstract class ListedSmiles : SmileCategoryBase
{
    protected ListedSmiles(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : base(loader)
    {
        GetCategory = ids;
        FillCategory();
    }

    public override IReadOnlyCollection<int> GetCategory { get; }
    public override string AssetName => "smileys_category_normal";
}

public class NormalSmile(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : ListedSmiles(loader, ids)
{
    public override int IconNum => 0;
    public override string Label => Text("LB_NORMAL_SMILES_TITLE");
}

public class FeaturedSmile(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : ListedSmiles(loader, ids)
{
    public override int IconNum => 3;
    public override string AssetName => "smileys_category_featured";
    public override string Label => Text("LB_FEATURED_SMILES_TITLE");
}

public class VipSmile(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : ListedSmiles(loader, ids)
{
    public override int IconNum => 1;
    public override string Label => Text("LB_VIP_SMILES_TITLE");

    public override void FillCategory()
    {
        base.FillCategory();
        foreach (var smile in Smileys) smile.VIPsOnly = true;
    }
}

/// <summary>For a display that shows a few of all kinds.</summary>
public class SpecialSmile(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : ListedSmiles(loader, ids)
{
    public override int IconNum => 4;
    public override string Label => Text("LB_NORMAL_SMILES_TITLE");
}

public class EventSmile(AssetBundleSmiles loader, IReadOnlyCollection<int> ids) : ListedSmiles(loader, ids)
{
    public override int IconNum => 2;
    public override string Label => Text("LB_EVENT_SMILES_TITLE");
}

/// <summary>What the player himself likes, counted.</summary>
public class MostUsedSmiles : SmileCategoryBase
{
    const int _SAVED_SMILES_COUNT = 30;
    const string Stored = "USER_CFG_LAST_USED_SMILES";

    List<(int Id, int Count)> counts = [];

    public MostUsedSmiles(AssetBundleSmiles loader) : base(loader)
    {
        LoadSmiles();
        FillCategory();
    }

    public override int IconNum => 5;
    public override string AssetName => "smileys_category_mostused";
    public override string Label => Text("LB_MOST_USED_SMILES_TITLE");
    public override IReadOnlyCollection<int> GetCategory => [.. counts.Select(c => c.Id)];

    public void LoadSmiles()
    {
        var text = Env.GetString(Stored, "")!;
        OrbLog.Log(LogType.Smiles, LogLevel.Info, "Most used smiles: {0}", text);
        if (text == "") return;
        counts = [];
        foreach (var item in text.Split(','))
            if (item.Split(':') is [var left, var right] && int.TryParse(left, out var id) && int.TryParse(right, out var count)
                && !counts.Exists(c => c.Id == id))
                counts.Add((id, count));
    }

    public void IncreaseSmileUsage(SmileData smile)
    {
        var at = counts.FindIndex(c => c.Id == smile.Id);
        if (at < 0) counts.Add((smile.Id, 1));
        else
        {
            counts[at] = (smile.Id, counts[at].Count + 1);
            counts = [.. counts.OrderByDescending(c => c.Count)];
        }
        Env.SetUserValue(Stored, string.Join(',', counts.Take(_SAVED_SMILES_COUNT).Select(c => $"{c.Id}:{c.Count}")));
        FillCategory();
    }
}
