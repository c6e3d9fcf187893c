using Orb.Common.Client.gui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.MakeWish.Mobile;

/// <summary>A page of the form: the host says what it is about, and a button below leads on.</summary>
public abstract class DialogPage : Component
{
    public const float Width = 520, Height = 492, Below = HostLook.Height + 14;

    HostLook host = null!;
    protected Button ContinueButton { get; private set; } = null!;
    protected WindowMakeWishModel Model { get; private set; } = null!;

    public static T Create<T>(Node parent) where T : DialogPage, new()
    {
        var page = Kit.Group(parent, typeof(T).Name).At(0, 0, Width, Height).Add<T>();
        page.host = Kit.Host(page.Node).At(0, 0, Width, HostLook.Height);
        page.ContinueButton = Kit.Button(page.Node, "", ButtonHue.Green, size: 23, name: "Continue").At(120, Height - 58, Width - 240, 58);
        page.Build();
        return page;
    }

    protected abstract void Build();
    public abstract void ShowError(string text);

    public virtual void Init(WindowMakeWishModel model) => Model = model;

    /// <summary>Operators may have much to say.</summary>
    protected void Say(string text)
    {
        host.Text = text;
        if (HostLook.HeightOf(host.Words, Width - HostLook.Width) <= HostLook.Height) return;
        host.Words.Style = Fonts.Small;
        host.Text = text;
    }

    public void EnableContinueButton() => ContinueButton.Interactable = true;
    public void DisableContinueButton() => ContinueButton.Interactable = false;
}

/// <summary>What the player wishes, and perhaps a photo.</summary>
public class DescribeWishPage : DialogPage
{
    InputField input = null!;
    Node uploadBlock = null!, photoContainer = null!;
    Picture photo = null!;
    Label uploadDescription = null!, allowedFiles = null!;
    Button upload = null!, remove = null!, policy = null!;

    public event Action? UploadPhotoButtonClick, RemovePhotoButtonClick, PolicyButtonClick, ContinueButtonClick;

    public string Wish => input.Text;

    public void Focus() => input.Focus();

    protected override void Build()
    {
        input = Kit.Field(Node, name: "Wish").At(0, Below, Width, 92);
        input.MultiLine = true;
        input.Area.Inside(14, 12, 12, 10);
        uploadBlock = Kit.Paper(Node, "Photo").At(0, Below + 128, Width, 84);
        photoContainer = Kit.Group(uploadBlock, "Picture").At(10, 8, 92, 68);
        photo = photoContainer.Add<Picture>();
        photo.KeepAspect = true;
        Kit.Icon(uploadBlock, "camera", name: "Camera").At(26, 12, 60, 60);
        uploadDescription = Kit.Text(uploadBlock, "", Fonts.Strong, Hue.Ink, Align.Left, "Description").At(116, 14, 250, 26);
        allowedFiles = Kit.Text(uploadBlock, "", Fonts.Small, Hue.InkSoft, Align.Left, "Files").At(116, 44, 250, 24);
        upload = Kit.Button(uploadBlock, "", ButtonHue.Blue, size: 17, name: "Upload").At(Width - 144, 20, 132, 42);
        remove = Kit.Button(uploadBlock, "", ButtonHue.Gray, size: 17, name: "Remove").At(Width - 144, 20, 132, 42);
        policy = Kit.Link(Node, "", name: "Policy").At(0, Height - 96, Width, 30);
    }

    public override void Init(WindowMakeWishModel model)
    {
        base.Init(model);
        Say(model.Event.Description ?? "");
        input.Placeholder.Text = model.Wish.PlaceHolder ?? "";
        policy.SetText(UIUtils.StripTagsFromBlackList(Text("LB_YOU_AGREE_TO_THE_TERMS")));
        ContinueButton.SetText(Text("LB_CONTINUE"));
        if (model.File is { } file)
        {
            uploadDescription.Text = file.Description ?? "";
            var types = string.Join(", ", file.Endings).ToUpperInvariant();
            var need = file.mandatory ? "LB_MAKE_WISH_DIALOG_UPLOAD_NO_FILE_MANDATORY" : "LB_MAKE_WISH_DIALOG_UPLOAD_NO_FILE_OPTIONAL";
            allowedFiles.Text = $"{Text("LB_MAKE_WISH_DIALOG_UPLOAD_ALLOWED_FILES", [new("types", types)])} · {Text(need)}";
            upload.SetText(Text("LB_UPLOAD"));
            remove.SetText(Text("LB_REMOVE"));
        }
        uploadBlock.Active = model.File != null;
        if (model.File == null) input.Node.Height += 100;
        SetUploadedPhoto(null);

        input.Changed += _ => CheckReady();
        upload.Clicked = () => UploadPhotoButtonClick?.Invoke();
        remove.Clicked = () => RemovePhotoButtonClick?.Invoke();
        policy.Clicked = () => PolicyButtonClick?.Invoke();
        ContinueButton.Clicked = Continue;
    }

    /// <summary>Null takes it away.</summary>
    public void SetUploadedPhoto(Sprite? picture)
    {
        photo.Sprite = picture;
        photoContainer.Active = remove.Node.Active = picture != null;
        uploadBlock.Find("Camera")!.Active = upload.Node.Active = picture == null;
        CheckReady();
        ShowError("");
    }

    void CheckReady() => ContinueButton.Interactable = (!Model.Wish.mandatory || Wish != "")
        && (Model.File is not { mandatory: true } || photo.Sprite != null);

    void Continue()
    {
        var (min, max, length) = (Model.Wish.minLength, Model.Wish.maxLength, Wish.Length);
        if (length < min) ShowError(Text("LB_MAKE_WISH_MIN_CHARACTERS_ERROR_MESSAGE", new KeyValuePair("minChar", $"{min}")));
        else if (length > max)
            ShowError(Text("LB_MAKE_WISH_MAX_CHARACTERS_ERROR_MESSAGE", new("maxChar", $"{max}"), new("actualLength", $"{length}")));
        else ContinueButtonClick?.Invoke();
    }

    public override void ShowError(string text) => input.Error(text);
}

/// <summary>Where the operator can reach the player.</summary>
public class EmailInformationPage : DialogPage
{
    Label title = null!, newsletterDescription = null!;
    InputField input = null!;
    Node newsletter = null!;
    Toggle toggle = null!;
    Button back = null!;

    public event Action? BackButtonClick, SendButtonClick;

    public string Email => input.Text;

    /// <summary>Null when the player wasn't asked.</summary>
    public bool? SubscribeToNewsletter => newsletter.Active ? toggle.On : null;

    protected override void Build()
    {
        title = Kit.Text(Node, "", Fonts.Label, Hue.InkSoft, Align.Left, "Title").At(2, Below + 14, Width, 22);
        input = Kit.Field(Node, icon: "mail", name: "Email").At(0, Below + 40, Width, 46);
        input.Content = InputContent.Email;
        newsletter = Kit.Group(Node, "Newsletter").At(0, Below + 134, Width, 60);
        toggle = Kit.Toggle(newsletter).At(0, 14, 62, 32);
        newsletterDescription = Kit.Paragraph(newsletter, "", Fonts.Body, Hue.Ink).At(78, 0, Width - 78, 60);
        newsletterDescription.Upright = Upright.Middle;
        back = Kit.Button(Node, "", ButtonHue.Gray, size: 20, name: "Back").At(0, Height - 58, 170, 58);
        ContinueButton.At(190, Height - 58, Width - 190, 58);
    }

    public override void Init(WindowMakeWishModel model)
    {
        base.Init(model);
        Say(Text("LB_MAKE_WISH_EMAIL_DESCRIPTION"));
        title.Text = input.Placeholder.Text = Text("LB_MAKE_WISH_EMAIL_INPUT_TITLE");
        newsletterDescription.Text = Text("LB_ACCEPT_NEWSLETTER");
        back.SetText(Text("LB_BACK"));
        ContinueButton.SetText(Text("LB_SEND"));
        back.Clicked = () => BackButtonClick?.Invoke();
        ContinueButton.Clicked = () => SendButtonClick?.Invoke();

        var known = model.Parameters;
        toggle.SetWithoutEvent(known.AllowNewsletter);
        newsletter.Active = known.Email == "" || !known.AllowNewsletter;
        input.Changed += text => ContinueButton.Interactable = text != "";
        input.SetWithoutEvent(known.Email);
        ContinueButton.Interactable = known.Email != "";
    }

    public override void ShowError(string text) => input.Error(text);
}
