using Orb.Framework.WindowSystem;

namespace Orb.Common.MakeWish.Mobile;

public class WindowMakeWishView : WindowView<WindowMakeWishModel>
{
    public DescribeWishPage WishPage { get; private set; } = null!;
    public EmailInformationPage EmailPage { get; private set; } = null!;

    [ViewTemplate("MakeWishDialog")]
    static Node Build()
    {
        var view = Build<WindowMakeWishView>("", DialogPage.Width + 48, DialogPage.Height + 88);
        view.WishPage = DialogPage.Create<DescribeWishPage>(view.Look.Content);
        view.EmailPage = DialogPage.Create<EmailInformationPage>(view.Look.Content);
        return view.Node;
    }

    protected override void OnApplyModel(WindowMakeWishModel model)
    {
        Look.Title = model.Event.Title ?? "";
        WishPage.Init(model);
        EmailPage.Init(model);
        WishPage.ContinueButtonClick += () => Show(EmailPage);
        EmailPage.BackButtonClick += () => Show(WishPage);
        Show(WishPage);
    }

    protected override void OnStartEvent() => WishPage.Focus();

    void Show(DialogPage page)
    {
        WishPage.Node.Active = page == WishPage;
        EmailPage.Node.Active = page == EmailPage;
    }

    /// <summary>What the server doesn't like of a field.</summary>
    public void ShowError(string field, string text)
    {
        DialogPage page = field == "email" ? EmailPage : WishPage;
        Show(page);
        page.ShowError(text);
    }

    static WindowMakeWishParameters Known => new() { EventName = "wish1", Email = "" };

    [ViewSample("MakeWishDialog")]
    static void Sample(Node node)
    {
        var view = node.Get<WindowMakeWishView>()!;
        var model = new WindowMakeWishModel
        {
            Event = new()
            {
                Title = "Make a wish", Description = "The lanterns are lit, and each of them carries a wish out to sea. What is yours?",
                entryComponents = new()
                {
                    eventMessage = new() { mandatory = true, minLength = 5, maxLength = 200, PlaceHolder = "I wish for…" },
                    file = new() { maxSizeMB = 5, allowedFileTypes = ["image/png", "image/jpeg"], Description = "A photo for your lantern" },
                },
            },
        };
        model.SetParameters(Known);
        view.ApplyModel(model);
        model.State.Value = WindowState.Open;
    }
}
