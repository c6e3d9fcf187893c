using Orb.Common.Client.gui;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.dialogs.guest;

public class ChooseNameViewPhone : LoginScreenComponentViewPhone, IChooseNameView
{
    const int LongestName = 15;

    Label title = null!;
    InputField nameText = null!;
    Button playButton = null!, backButton = null!, terms = null!;

    public Action? OnPlay, OnBack, OnTerms;

    [ViewTemplate("LoginScreen/ChooseNameView")]
    static Node Build()
    {
        var view = Build<ChooseNameViewPhone>(430, 340, out var stall);
        view.title = Title(stall);
        view.nameText = Kit.Field(stall, "", "profile", "Name").At(28, 70, 374, 52);
        (view.nameText.Limit, view.nameText.Submitted) = (LongestName, _ => view.OnPlay?.Invoke());
        view.nameText.Label.Style = view.nameText.Placeholder.Style = Fonts.Heading;
        view.playButton = Kit.Button(stall, "", ButtonHue.Green, () => view.OnPlay?.Invoke(), size: 23, name: "Play").At(28, 168, 374, 60);
        view.backButton = BackButton(stall, () => view.OnBack?.Invoke(), 240);
        view.terms = Kit.Link(stall, "", () => view.OnTerms?.Invoke(), "Terms").At(28, 292, 374, 32);
        return view.Node;
    }

    public override void Init()
    {
        SetTitle(title, Text("LB_CHOOSE_USERNAME"));
        nameText.Placeholder.Text = Text("LB_ENTER_USERNAME");
        playButton.SetText(Text("LB_PLAY_NOW"));
        backButton.SetText(Text("LB_BACK"));
        terms.SetText(UIUtils.StripTagsFromBlackList(Text("LB_YOU_AGREE_TO_THE_TERMS")));
    }

    public string GetUserName() => nameText.Text.Trim();

    /// <summary>The name stays, to be corrected, and a new one takes its place.</summary>
    public void SetError(string? text)
    {
        nameText.Error(text ?? "");
        if (string.IsNullOrEmpty(text)) return;
        FocusField();
        nameText.SelectAll();
    }

    public override void Show()
    {
        base.Show();
        Reset();
    }

    public override void Reset()
    {
        base.Reset();
        nameText.Text = "";
        nameText.Error("");
        // A desktop has a keyboard: typing can begin at once.
        FocusField();
    }

    protected override void FocusField() => nameText.Focus();

    protected override void OnUpdate()
    {
        if (WantsField && Selection.Current == null) FocusField();
    }

    [ViewSample("LoginScreen/ChooseNameView")]
    static void Sample(Node root)
    {
        var view = root.Get<ChooseNameViewPhone>()!;
        view.Init();
        view.nameText.Error(UIUtils.insert(UIUtils.insert(Text("LB_PLAYER_NAME_EXISTS_ERROR"), "Anna"), "Anna1, Anna2, Anna3"));
    }
}
