namespace Orb.Common.Clan;

/// <param name="Code">Codes of countries and languages.</param>
public sealed record ClanRegionData(int ID, string[] Code, string Name, string ShortName);

/// <summary>The regions to which clans belong.</summary>
public static class ClanRegions
{
    /// <summary>Entries that can't be read are left out; without any the usual ones count.</summary>
    public static List<ClanRegionData> Read(string? text)
    {
        var regions = (text ?? "").Split(';').Select(ReadOne).OfType<ClanRegionData>().ToList();
        return regions.Count > 0 || text == ClansConfig.DEFAULT_REGIONS ? regions : Read(ClansConfig.DEFAULT_REGIONS);
    }

    static ClanRegionData? ReadOne(string entry)
    {
        var parts = entry.Split(':');
        if (parts.Length < 3 || !int.TryParse(parts[0], out var id)) return null;
        var codes = parts[1].Split(',');
        return new(id, codes, parts[2], parts.Length > 3 ? parts[3] : codes[0]);
    }

    /// <summary>That of the place where the player is, else the first one.</summary>
    public static ClanRegionData Of(this List<ClanRegionData> regions, string? place)
        => regions.Find(r => r.Code.Contains(place)) ?? regions[0];
}
