using Orb.Bingo.CurrentUser;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Common.CompleteProfile.Mobile;

/// <summary>A form of a few pages. Nothing goes back, and what was sent stays sent.</summary>
public class WindowCompleteProfileView : WindowView<WindowCompleteProfileModel>
{
    public const string Template = "dialogs/profile/CompleteYourProfileDialog";
    const float Buttons = 68;

    Button continueButton = null!;
    Label error = null!;
    CompleteProfileDialogPage[] pages = [];
    int current;

    /// <summary>The player has filled in a page.</summary>
    public event Action<Dictionary<string, string?>>? Completed;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowCompleteProfileView>("", 480, 340);
        view.continueButton = Kit.Button(view.Look.Content, "", ButtonHue.Green, view.OnContinueButtonClicked, size: 21, name: "Continue");
        view.continueButton.Node.Dock(.5f, 0, 0, 0, 280, 56);
        view.error = Kit.Text(view.Look.Content, "", Fonts.Small.At(14), Hue.Danger, Align.Center, "Error");
        view.error.Node.Dock(.5f, 0, 0, 60, 600, 20);
        return view.Node;
    }

    protected override void OnApplyModel(WindowCompleteProfileModel model)
    {
        Look.Title = Text("LB_COMPLETE_PROFILE");
        continueButton.SetText(Text("LB_CONTINUE"));
        var (isEvent, info) = (model.Parameters?.IsEvent == true, model.Parameters?.UserInfo ?? new UsersResponse.UserInfo());
        pages =
        [
            new WordsPage(Look.Content, Text(isEvent ? "LB_COMPLETE_PROFILE_EVENT_DESC" : "LB_COMPLETE_PROFILE_DESC")),
            new GeneralProfileInformationPage(Look.Content, info, model.PostalCodeList),
            new AddressPage(Look.Content, info, model.PostalCodeList),
            new WordsPage(Look.Content, Text(isEvent ? "LB_COMPLETE_PROFILE_EVENT_SUCCESS" : "LB_COMPLETE_PROFILE_SUCCESS"),
                "puffin-cheer"),
        ];
        foreach (var page in pages) page.Changed += Check;
        ShowPage(0);
    }

    /// <param name="mayChoose">The player may say in which country he lives.</param>
    /// <param name="fullFormat">Postcodes must look as they do there.</param>
    public void Configure(bool mayChoose, bool fullFormat) => pages.OfType<AddressPage>().Single().Configure(mayChoose, fullFormat);

    public void ShowEventPicture(Sprite picture) => ((WordsPage)pages[0]).Show(picture);

    void ShowPage(int index)
    {
        current = index;
        foreach (var page in pages) page.Node.Active = page == pages[current];
        Look.Node.Size = new(pages[current].Size.X + 48, pages[current].Size.Y + Buttons + 88);
        Check();
    }

    void Check()
    {
        error.Text = "";
        continueButton.Interactable = pages[current].CheckInformation();
    }

    void OnContinueButtonClicked()
    {
        if (pages[current].GetInformation() is not { } information)
        {
            NextPage();
            return;
        }
        // One answer for one question.
        continueButton.Interactable = false;
        Completed?.Invoke(information);
    }

    public void NextPage()
    {
        if (current + 1 < pages.Length) ShowPage(current + 1);
        else InitiateWindowClosing();
    }

    /// <param name="errors">By the name of the field; those of no field are said above the button.</param>
    public void HandleErrors(Dictionary<string, string> errors)
    {
        Check();
        error.Text = string.Join(' ', pages[current].HandleErrors(errors));
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node);
        var view = node.Get<WindowCompleteProfileView>()!;
        view.Configure(true, true);
        view.ShowPage(1);
        view.HandleErrors(new()
        { ["birthDate"] = "There is no such day.", ["firstName"] = "Please fill this in.", ["x"] = "Please try again later." });
    }
}
