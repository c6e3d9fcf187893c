using System.Text.Json;

namespace Orb.Common.CompleteProfile;

/// <summary>What addresses and telephone numbers look like in each country.</summary>
public class PostalCodeList
{
    public class PostalCode
    {
        public string countryCode = "", countryName = "";

        /// <summary>Postcodes in capitals match it. Empty where there are none.</summary>
        public string regex = "";

        /// <summary>The longest postcode looks like this.</summary>
        public string displayRegex = "";
        public string phoneDiallingCode = "";

        /// <summary>In the player's language.</summary>
        public string localizedCountryName = "";
    }

    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    public PostalCode[] postalCodes = [];

    /// <param name="language">Its two letters. Countries have English names where theirs isn't known.</param>
    public static PostalCodeList Load(string language)
    {
        var list = Read<PostalCodeList>("PostalCodeRegex.json");
        var names = Read<Dictionary<string, Dictionary<string, string>[]>>("CountriesLocalization.json")["countries"]
            .ToDictionary(country => country["countryCode"]);
        foreach (var entry in list.postalCodes)
            entry.localizedCountryName = names.GetValueOrDefault(entry.countryCode)?.GetValueOrDefault(language) ?? entry.countryName;
        return list;
    }

    static T Read<T>(string file)
    {
        using var stream = File.OpenRead(Orb.Game.Assets.Find("countries", file));
        return JsonSerializer.Deserialize<T>(stream, json)!;
    }

    public PostalCode? Of(string? countryCode) => Array.Find(postalCodes, p => p.countryCode == countryCode);
}
