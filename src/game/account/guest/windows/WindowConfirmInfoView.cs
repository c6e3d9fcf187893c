using Orb.Bingo.Avatar;
using Orb.Common.AvatarSquare;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using static Orb.Common.Client.Features;

namespace Orb.Common.Guest;

public class WindowConfirmInfoView : WindowView<WindowLoginAbstractModel>
{
    Label description = null!;
    InputField nameField = null!;
    Toggle termsToggle = null!;
    Button termsText = null!, playButton = null!;
    AvatarImageSquare avatar = null!;

    public event Action? OnTermsOfUseClicked, OnPlayNowClicked, OnCloseButtonClicked;

    [ViewTemplate("LoginScreen/ConfirmInfoDialog")]
    static Node Build()
    {
        var view = Build<WindowConfirmInfoView>("", 480, 396);
        var body = view.Look.Content;
        view.avatar = Kit.Avatar(body, "").At(2, 2, 106, 106).Node.Add<AvatarImageSquare>();
        view.description = Kit.Paragraph(body, "", Fonts.Body, Hue.Ink).At(128, 0, 304, 112);
        view.description.Upright = Upright.Middle;
        view.nameField = Kit.Field(body, "", "profile", "Name").At(0, 126, 432, 46);
        view.nameField.Submitted = _ => view.OnPlayNowClicked?.Invoke();
        view.termsToggle = Kit.Toggle(body, changed: _ => view.SetError(""), name: "Terms").At(82, 202, 62, 32);
        view.termsText = Kit.Link(body, "", () => view.OnTermsOfUseClicked?.Invoke(), "TermsOfUse").At(152, 202, 200, 32);
        view.playButton = Kit.Button(body, "", ButtonHue.Green, () => view.OnPlayNowClicked?.Invoke(), size: 23, name: "Play")
            .At(0, 246, 432, 60);
        return view.Node;
    }

    protected override void OnApplyModel(WindowLoginAbstractModel model) => SetTexts();

    void SetTexts()
    {
        (Look.Title, description.Text) = (Text("LB_CONFIRM_USERNAME"), Text("LB_CONFIRM_USERNAME_TEXT"));
        playButton.SetText(Text("LB_PLAY_NOW"));
    }

    protected override void CloseButtonClickHandler() => CloseButtonClick();
    public void CloseButtonClick() => OnCloseButtonClicked?.Invoke();

    public string GetUserName() => nameField.Text.Trim();
    public void SetUserName(string text) => nameField.Text = text.Trim();

    /// <summary>By a player's name or by an address. Until it is there, a picture made up from that stands in.</summary>
    public void SetAvatar(string name)
    {
        if (name.Contains("://")) avatar.LoadSpriteFromURL(name);
        else Service<IAvatarManager>().ApplyAvatar(avatar, name, -1);
    }

    public void SetDefaultAvatar() => SetAvatar("");
    public void SetError(string text) => nameField.Error(text);
    public void SetTermsText(string text) => termsText.SetText(text);
    public void SetTermsToggleEnabled(bool enabled) => termsToggle.Node.Active = termsText.Node.Active = enabled;
    public void SetToggle(bool on) => termsToggle.On = on;

    /// <summary>Whoever isn't asked has agreed before.</summary>
    public bool IsTermsAgreed() => IsTermsToggleOn;
    public bool IsTermsToggleOn => termsToggle.On || !termsToggle.ActiveAndEnabled;

    public void Reset()
    {
        SetUserName("");
        SetDefaultAvatar();
        SetToggle(false);
        SetError("");
    }

    [ViewSample("LoginScreen/ConfirmInfoDialog")]
    static void Sample(Node node)
    {
        var view = node.Get<WindowConfirmInfoView>()!;
        view.SetTexts();
        view.SetTermsText(Text("LB_I_AGREE_WITH_TERMS"));
        view.SetUserName("AnnaB");
        view.avatar.PlayerName = "AnnaB";
        view.SetError(Text("LB_ERROR_OVERLAY_TERMS"));
    }
}
