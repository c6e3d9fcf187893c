using System.Net.Mail;
using Orb.Bingo.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.CompleteProfile.Mobile;

/// <summary>Who the player is.</summary>
public class GeneralProfileInformationPage : CompleteProfileDialogPage
{
    const int Years = 100, ShortestPhone = 11;
    const float Right = Column + Gap;
    static readonly string[] sizes = ["XS", "S", "M", "L", "XL", "XXL", "XXXL"];

    readonly InputField firstName, lastName, day, month, email, phone;
    readonly DropDown year, shirt;
    readonly Toggle male, female;

    public GeneralProfileInformationPage(Node parent, UsersResponse.UserInfo info, PostalCodeList countries) : base(parent,
        new(Column * 2 + Gap, RowHeight * 4))
    {
        var row = 0f;
        firstName = Field("LB_COMPLETE_PROFILE_FIRST_NAME", Known(info.firstName), 0, row, Column, name: "firstName");
        lastName = Field("LB_COMPLETE_PROFILE_LAST_NAME", Known(info.lastName), Right, row, Column, name: "lastName");

        row += RowHeight;
        var born = Known(info.birthDate).Split('-') is { Length: 3 } parts ? parts : ["", "", ""];
        string[] years = [Text("LB_YEAR"), .. Enumerable.Range(DateTime.UtcNow.Year - Years, Years).Select(y => y.ToString())];
        day = Field("LB_COMPLETE_PROFILE_BIRTHDAY", born[0], 0, row, 76);
        month = Field("", born[1], 84, row, 76);
        (day.Placeholder.Text, month.Placeholder.Text) = (Text("LB_DAY"), Text("LB_MONTH"));
        day.Limit = 2;
        month.Limit = 2;
        day.Content = InputContent.Integer;
        month.Content = InputContent.Integer;
        year = Choice(years, Array.IndexOf(years, born[2]), 168, row, Column - 168);
        var noSuchDay = Kit.Text(Node, "", Fonts.Small.At(14), Hue.Danger, Align.Left, "Error").At(4, row + 66, Column, 20);
        Complain["birthDate"] = text => noSuchDay.Text = text;
        Changed += () => noSuchDay.Text = "";

        Title(Marked("LB_COMPLETE_PROFILE_GENDER"), Right, row, Column);
        var group = Node.Add<ToggleGroup>();
        group.AllowOff = true;
        var gender = Known(info.gender);
        male = Gender("male", "LB_COMPLETE_PROFILE_GENDER_MALE", gender is "M" or "male", Right);
        female = Gender("female", "LB_COMPLETE_PROFILE_GENDER_FEMALE", gender is not ("" or "M" or "male"), Right + (Column + 8) / 2);

        row += RowHeight;
        email = Field("LB_COMPLETE_PROFILE_EMAIL", Known(info.email), 0, row, Size.X, name: "email");

        row += RowHeight;
        phone = Field("LB_COMPLETE_PROFILE_PHONE_NUMBER", Known(info.phoneNumber), 0, row, Column, required: false, name: "phone");
        Complain["phoneNumber"] = phone.Error;
        var code = countries.Of(info.countryCode)?.phoneDiallingCode ?? "";
        phone.Placeholder.Text = code;
        if (phone.Text == "") phone.SetWithoutEvent(code);
        phone.Changed += text => phone.SetWithoutEvent("+" + (text.StartsWith('+') ? text[1..] : text.Replace("+", "")));
        Title(Marked("LB_COMPLETE_PROFILE_SHIRT"), Right, row, Column);
        shirt = Choice([Text("LB_COMPLETE_PROFILE_SHIRT"), .. sizes], Array.IndexOf(sizes, Known(info.shirtSize).ToUpperInvariant()) + 1,
            Right, row, Column);

        Toggle Gender(string icon, string text, bool on, float x)
        {
            var node = Kit.Piece(Node, icon, static (_, _) => { }).At(x, RowHeight + 22, (Column - 8) / 2, 42).Node;
            var ground = node.Get<Still>()!;
            ground.HitTarget = true;
            Kit.Caption(node, icon, Text(text), Fonts.Strong, Hue.Ink, Align.Center, 24, 8);
            var toggle = node.Add<Toggle>();
            toggle.Group = group;
            toggle.SetWithoutEvent(on);
            toggle.LooksChanged += Light;
            toggle.Changed += _ => OnChanged();
            Light(toggle);
            return toggle;

            void Light(Selectable control)
            {
                var state = toggle.On ? FieldState.Focus : FieldState.Normal;
                ground.Show((c, r) => Controls.Field(c, r, state), 14, ("gender", state));
            }
        }
    }

    public override bool CheckInformation() =>
        firstName.Text.Trim() != "" && lastName.Text.Trim() != "" && int.TryParse(day.Text, out var d) && d is >= 1 and <= 31
        && int.TryParse(month.Text, out var m) && m is >= 1 and <= 12
        && year.Value > 0 && MailAddress.TryCreate(email.Text.Trim(), out _) && male.On != female.On && shirt.Value > 0;

    public override Dictionary<string, string?> GetInformation()
    {
        var information = new Dictionary<string, string?>
        {
            ["firstName"] = firstName.Text.Trim(), ["lastName"] = lastName.Text.Trim(), ["email"] = email.Text.Trim(),
            ["birthDate"] = $"{int.Parse(day.Text):00}-{int.Parse(month.Text):00}-{year.Chosen!.Text}",
            ["gender"] = male.On ? "M" : "F", ["shirtSize"] = shirt.Chosen!.Text.ToLowerInvariant(),
        };
        // A shorter one is no more than the country's code.
        if (phone.Text.Length >= ShortestPhone) information["phoneNumber"] = phone.Text;
        return information;
    }
}
