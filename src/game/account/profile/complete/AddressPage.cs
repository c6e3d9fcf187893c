using System.Text.RegularExpressions;
using Orb.Bingo.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Common.CompleteProfile.Mobile;

/// <summary>Where the player lives.</summary>
public class AddressPage : CompleteProfileDialogPage
{
    const float Right = Column + Gap, Half = (Column - 8) / 2;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    readonly PostalCodeList.PostalCode[] countries;
    readonly DropDown country;
    readonly InputField street, house, addition, zipCode, city, region;
    bool fullFormat;

    public AddressPage(Node parent, UsersResponse.UserInfo info, PostalCodeList list) : base(parent, new(Column * 2 + Gap, RowHeight * 3))
    {
        countries = [.. list.postalCodes.OrderBy(p => p.localizedCountryName, StringComparer.Ordinal)];
        var row = 0f;
        var title = Marked("LB_COMPLETE_PROFILE_COUNTRY");
        Title(title, 0, row, Column);
        country = Choice([title, .. countries.Select(p => p.localizedCountryName)],
            Array.FindIndex(countries, p => p.countryCode == info.countryCode) + 1, 0, row, Column);
        country.Changed += _ => SetFormat();
        region = Field("LB_COMPLETE_PROFILE_REGION", Known(info.province), Right, row, Column, required: false, name: "province");

        row += RowHeight;
        street = Field("LB_COMPLETE_PROFILE_STREET", Known(info.street), 0, row, Column, name: "street");
        house = Field("LB_COMPLETE_PROFILE_HOUSE", Known(info.number), Right, row, Half, name: "houseNumber");
        addition = Field("LB_COMPLETE_PROFILE_ADDITION", Known(info.numberAddition), Right + Half + 8, row, Half, required: false,
            name: "houseNumberAddition");

        row += RowHeight;
        zipCode = Field("LB_COMPLETE_PROFILE_ZIPCODE", Known(info.postalCode), 0, row, Column, name: "zipCode");
        zipCode.Ended = _ =>
        {
            if (!ZipFits) zipCode.Error(Text("LB_COMPLETE_PROFILE_ZIPCODE_FORMAT").Replace("{0}", Chosen?.displayRegex));
        };
        city = Field("LB_COMPLETE_PROFILE_CITY", Known(info.city), Right, row, Column, name: "city");
    }

    public void Configure(bool mayChoose, bool fullFormat)
    {
        (country.Interactable, this.fullFormat) = (mayChoose, fullFormat);
        SetFormat();
    }

    PostalCodeList.PostalCode? Chosen => country.Value > 0 ? countries[country.Value - 1] : null;
    string ZipCode => zipCode.Text.Trim().ToUpperInvariant();
    bool ZipFits => !fullFormat || ZipCode == "" || Chosen is not { regex: { } pattern }
        || Regex.IsMatch(ZipCode, pattern, RegexOptions.None, patience);

    void SetFormat()
    {
        var sample = fullFormat ? Chosen?.displayRegex ?? "" : "";
        (zipCode.Limit, zipCode.Placeholder.Text) = (sample.Length, sample);
        zipCode.Error("");
        OnChanged();
    }

    public override bool CheckInformation() => Chosen != null && street.Text.Trim() != "" && house.Text.Trim() != "" && ZipCode != ""
        && ZipFits && city.Text.Trim() != "";

    public override Dictionary<string, string?> GetInformation()
    {
        var information = new Dictionary<string, string?>
        {
            ["country"] = Chosen!.countryCode, ["street"] = street.Text.Trim(), ["houseNumber"] = house.Text.Trim(), ["zipCode"] = ZipCode,
            ["city"] = city.Text.Trim(), ["method"] = "completeYourProfile",
        };
        if (addition.Text.Trim() is { Length: > 0 } more) information["houseNumberAddition"] = more;
        if (region.Text.Trim() is { Length: > 0 } province) information["province"] = province;
        return information;
    }
}
