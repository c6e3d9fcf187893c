using System.Collections;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.CurrentUser.Experience.LevelUp;

public class WindowLevelUpView : WindowView<WindowLevelUpModel>
{
    const float Width = 640, Height = 634, StageHeight = 284, RewardsHeight = 200, CardWidth = 189, CardGap = 12.5f;

    [Inject(Optional = true)] readonly ISoundManager? sounds = null;
    StrikerLook striker = null!;
    Label textYourRewards = null!;

    public event Action? OnShowEndAction;

    public Node RewardCardsContainer { get; private set; } = null!;

    [ViewTemplate(BingoExperienceFactory.Folder + "BingoLevelUpDialog")]
    static Node Build()
    {
        var view = Build<WindowLevelUpView>("", Width, Height, close: false, good: true);
        var body = view.Look.Content;
        view.striker = Kit.Striker(body).At(0, 2, 592, 280);
        view.textYourRewards = Kit.Text(body, "", Fonts.Heading, Hue.Ink, name: "YourRewards").At(0, StageHeight + 3, 592, 26);
        view.RewardCardsContainer = Kit.Group(body, "Rewards").At(0, StageHeight + 36, 592, 160);
        view.CloseWindowButton = Kit.Button(body, "", size: 23, name: "Continue");
        view.CloseWindowButton.Node.Dock(.5f, 0, 0, -2, 260, 58);
        return view.Node;
    }

    protected override void OnApplyModel(WindowLevelUpModel model)
    {
        var texts = LocalizationManager.Instance;
        Look.Title = texts.GetTextValue("LB_LEVELUP_CONGRATULATIONS_TEXT");
        (textYourRewards.Text, textYourRewards.Alpha) = (texts.GetTextValue("LB_LEVEL_UP_DIALOG_TEXT_YOUR_REWARDS"), 0);
        CloseWindowButton.SetText(texts.GetTextValue("LB_LEVEL_UP_DIALOG_BUTTON_CONTINUE"));
        // The star shows what the player was until the ball hits it.
        striker.Level.Text = (model.Parameters.Level - 1).ToString();
        striker.Struck = () =>
        {
            striker.Level.Text = model.Parameters.Level.ToString();
            sounds?.PlayGroupSound(AudioGroup.SfxMain, "ui/win_medium");
        };
    }

    /// <summary>Arranges the cards; without any the window is smaller.</summary>
    public void ShowRewards(int count)
    {
        textYourRewards.Node.Active = RewardCardsContainer.Active = count > 0;
        Look.Node.SizeDelta = new(Width, count > 0 ? Height : Height - RewardsHeight);
        var left = (592 - count * (CardWidth + CardGap) + CardGap) / 2;
        foreach (var card in RewardCardsContainer.Children.Where(c => !c.Destroyed))
        {
            card.Place(left, 0, CardWidth, 160);
            left += CardWidth + CardGap;
        }
    }

    /// <summary>The ball hits the star.</summary>
    public IEnumerator PlayShow()
    {
        striker.Motion.Play("Strike");
        yield return Wait.Seconds(StrikerLook.Seen);
        textYourRewards.FadeTo(1, .3).RealTime();
    }

    protected override void OnShowEndEvent() => OnShowEndAction?.Invoke();

    [ViewSample(BingoExperienceFactory.Folder + "BingoLevelUpDialog")]
    static void Sample(Node node)
    {
        var view = node.Get<WindowLevelUpView>()!;
        Show(node, new WindowLevelUpParameters { Level = 25 });
        string[] cards = ["RewardCardLevelUp", "RewardCardHourly", "RewardCardUnlockRoom"];
        foreach (var name in cards)
            Templates.FillSample(BingoExperienceFactory.Folder + name,
                Templates.Build(BingoExperienceFactory.Folder + name, view.RewardCardsContainer)!);
        view.ShowRewards(cards.Length);
        view.OnShowEndAction += () => view.StartRoutine(view.PlayShow());
    }
}
