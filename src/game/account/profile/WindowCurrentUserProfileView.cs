using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Profile.Mobile;

/// <summary>The player's own profile: his words, his picture and his account can be changed here.</summary>
public class WindowCurrentUserProfileView : WindowProfileViewBase
{
    public const string Template = "Profile/CurrentUserProfileView";

    PictureLook genderIcon = null!, cloudStatusEditIcon = null!;
    InputField cloudStatusInput = null!;
    Node savings = null!;
    Label walletVal = null!;
    Button saveDepositBtn = null!, accountSettingsBtn = null!;

    public event Action? ChangeAvatarButtonClick, SaveDepositButtonClick, AccountSettingsButtonClick;
    public event Action<string>? ChangeUserStatusMessage;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = BuildProfile<WindowCurrentUserProfileView>();
        var body = view.Look.Content;
        Kit.IconButton(view.Stage, "camera", ButtonHue.Orange, () => view.ChangeAvatarButtonClick?.Invoke(), round: true, fill: .66f,
            name: "Change picture").Centred(StageWidth / 2 + 88, 218, 50);
        view.genderIcon = Kit.Icon(view.Stage, "female", name: "Gender");
        view.cloudStatusInput = Kit.Field(body, "", name: "Status").At(FactsLeft, 4, 298, 48);
        view.cloudStatusInput.Area.Inside(14, 4, 44, 4);
        view.cloudStatusInput.Limit = Protocol.PERSONAL_STATUS_MSG_MAX_LENGTH;
        view.cloudStatusEditIcon = Kit.Icon(view.cloudStatusInput.Node, "edit");
        view.cloudStatusEditIcon.Node.Dock(1, .5f, -11, 0, 30, 30);
        view.cloudStatusInput.Submitted = _ => Selection.Select(null);
        view.cloudStatusInput.Began = _ => view.cloudStatusEditIcon.Node.Active = false;
        view.cloudStatusInput.Ended = text =>
        {
            view.cloudStatusEditIcon.Node.Active = true;
            view.ChangeUserStatusMessage?.Invoke(text.Trim());
        };
        view.accountSettingsBtn =
            Kit.Button(body, "", ButtonHue.DarkBlue, () => view.AccountSettingsButtonClick?.Invoke(), "settings", 18, "Account settings")
                .At(FactsLeft + 312, 4, 226, 50);
        view.accountSettingsBtn.Caption().Localize("LB_ACCOUNT_SETTINGS_BUTTON");
        view.savings = Kit.Paper(body, "Savings", 16).At(FactsLeft + 228, Second, 310, 100);
        Kit.Text(view.savings, "", Fonts.Label, Hue.InkSoft, Align.Left, "Title").At(20, 13, 140, 20).Localize("LB_PROFILE_SAVINGS");
        Kit.Icon(view.savings, "savings").Centred(42, 64, 50);
        view.walletVal = Kit.Text(view.savings, "", Fonts.Amount.At(29), Hue.Ink, Align.Left, "Value").At(75, 42, 99, 44);
        view.saveDepositBtn =
            Kit.Button(view.savings, "", ButtonHue.Green, () => view.SaveDepositButtonClick?.Invoke(), size: 18, name: "Deposit")
                .At(184, 26, 110, 50);
        view.saveDepositBtn.Caption().Localize("LB_SAVING_DEPOSIT");
        return view.Node;
    }

    protected override void OnApplyModel(WindowPlayerModel model)
    {
        base.OnApplyModel(model);
        cloudStatusInput.Placeholder.Text = Text("LB_INSERT_PERSONAL_MSG");
        SetUserInfo(model.Parameters.Gender);
        EnableSettingsButton(false);
        SetSavings(null, false);
    }

    /// <param name="gender">"M" or "F"; anything else shows nothing.</param>
    public void SetUserInfo(string? gender)
    {
        genderIcon.Node.Active = gender is "M" or "F";
        genderIcon.Source = gender == "M" ? "icons/male" : "icons/female";
        genderIcon.Centred(StageWidth / 2 + Math.Min(Kit.Measure(ProfileName.Text, ProfileName.Style) / 2, 100) + 22, 281, 30);
        // A long name leaves the sign its place.
        if (genderIcon.Node.Active) ProfileName.At(StageWidth / 2 - 100, 258, 200, 44);
    }

    public override void SetStatusMessage(string? message) => cloudStatusInput.SetWithoutEvent(message ?? "");
    public void EnableSettingsButton(bool enabled)
    {
        accountSettingsBtn.Node.Active = enabled;
        cloudStatusInput.At(FactsLeft, 4, enabled ? 298 : FactsWidth, 48);
    }

    /// <param name="amount">Null where there are no savings.</param>
    public void SetSavings(string? amount, bool canDeposit)
    {
        savings.Active = amount != null;
        Coins.At(FactsLeft, Second, amount == null ? FactsWidth : 214, 100);
        walletVal.Text = amount ?? "";
        saveDepositBtn.Node.Active = canDeposit;
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<WindowCurrentUserProfileView>()!;
        view.FillSample("Marlene");
        view.SetStatusMessage("Always one ball away");
        view.SetUserInfo("F");
        view.SetSavings("6,400", true);
    }
}
