using System.Collections;
using System.Numerics;
using Orb.Bingo.AvatarFrame;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Common.Util;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.CurrentUser.Membership.Celebration;

/// <summary>The player on the stage, and his cards in a fan below.</summary>
public class WindowMembershipCelebrationView : WindowView<WindowMembershipCelebrationModel>
{
    public const string Folder = "Membership/";
    const float Height = 634, StageHeight = 328, CardStep = 128;

    [Inject(Optional = true)] readonly ISoundManager? sounds = null;
    readonly List<Animator> cardAnimators = [];
    Node advantageContainer = null!;
    Particles drift = null!;

    /// <summary>Seconds from one card to the next.</summary>
    public float timeSpacing = .16f;

    public AvatarImageSquare Avatar { get; private set; } = null!;
    public AvatarFrameView AvatarFrame { get; private set; } = null!;

    [ViewTemplate(Folder + "MembershipCelebrationNormalToVipDialog"), ViewTemplate(Folder + "MembershipCelebrationVipExtensionDialog")]
    static Node BuildVip() => Build(562, Rank.Vip);

    [ViewTemplate(Folder + "MembershipCelebrationNormalToSVipDialog"), ViewTemplate(Folder + "MembershipCelebrationSVipExtensionDialog"),
     ViewTemplate(Folder + "MembershipCelebrationVipToSVipDialog")]
    static Node BuildSVip() => Build(690, Rank.Super);

    static Node Build(float width, Rank rank)
    {
        var view = Build<WindowMembershipCelebrationView>("", width, Height, close: false, good: true);
        var (body, inner) = (view.Look.Content, width - 48);
        var stage = Kit.Piece(body, "Stage", static (c, r) =>
            Stage.Draw(c, r, () => Lounge.Curtains(c, r), light: new(r.MidX, r.Top + 124), top: Hue.Hex(0x2B86A8),
                bottom: Hue.Hex(0x0B2C4A)), 24, "lounge").At(0, 2, inner, StageHeight).Node;
        var sky = Kit.Group(stage, "Sky").At(4, 4, inner - 8, StageHeight - 8);
        sky.Add<ClipBox>();
        view.drift = Kit.Drift(Kit.Group(sky, "Top").At(0, -16, inner - 8, 4));
        var portrait = Kit.Portrait(stage, "", rank).Centred(inner / 2, 124, 158).Node;
        (view.Avatar, view.AvatarFrame) = (portrait.Add<AvatarImageSquare>(), portrait.Add<AvatarFrameView>());
        view.advantageContainer = Kit.Group(body, "Advantages");
        view.CloseWindowButton = Kit.Button(body, "", size: 23, name: "Continue");
        view.CloseWindowButton.Node.Dock(.5f, 0, 0, -2, 260, 58);
        return view.Node;
    }

    protected override void OnApplyModel(WindowMembershipCelebrationModel model)
    {
        Look.Title = Text("LB_MEMBERSHIP_CELEBRATION_TITLE");
        CloseWindowButton!.SetText(Text("LB_MEMBERSHIP_CELEBRATION_CONTINUE_BUTTON_LABEL"));
    }

    /// <summary>Lays out a card for each advantage. They are seen one after the other once the window stands.</summary>
    /// <param name="advantages">The number of the card's picture, and its words.</param>
    public void Deal(IReadOnlyList<(int Icon, string Text)> advantages)
    {
        for (var i = 0; i < advantages.Count; i++)
        {
            if (Env.GetPrefab<AdvantageCard>($"{Folder}AdvantageCard_{advantages[i].Icon}", advantageContainer) is not { } card) continue;
            card.SetText(advantages[i].Text);
            var t = i - (advantages.Count - 1) / 2f;
            (card.Node.AnchorMin, card.Node.AnchorMax, card.Node.AnchoredPosition, card.Node.Rotation) =
                (new(.5f, 1), new(.5f, 1), new(t * CardStep, -347 - t * t * 6), -t * 4.2f);
            cardAnimators.Add(card.Animator);
        }
    }

    protected override void OnShowBeginEvent()
    {
        if (Lively.On) drift.Play();
        sounds?.PlayGroupSound(AudioGroup.SfxMain, "ui/win_medium");
    }

    protected override void OnShowEndEvent() => StartRoutine(StartStagger());

    IEnumerator StartStagger()
    {
        foreach (var card in cardAnimators)
        {
            card.Trigger("Show");
            yield return Wait.RealSeconds(timeSpacing);
        }
    }

    [ViewSample(Folder + "MembershipCelebrationNormalToVipDialog"), ViewSample(Folder + "MembershipCelebrationVipExtensionDialog")]
    static void SampleVip(Node node) => Sample(node, "LB_VIP_ADVANTAGE_", [1, 2, 3, 5]);

    [ViewSample(Folder + "MembershipCelebrationNormalToSVipDialog"), ViewSample(Folder + "MembershipCelebrationSVipExtensionDialog"),
     ViewSample(Folder + "MembershipCelebrationVipToSVipDialog")]
    static void SampleSVip(Node node) => Sample(node, "LB_S_VIP_ADVANTAGE_", [1, 2, 3, 4, 5]);

    static void Sample(Node node, string text, int[] advantages)
    {
        var view = node.Get<WindowMembershipCelebrationView>()!;
        Show(node);
        view.Avatar.PlayerName = "Marlene";
        view.Deal([.. advantages.Select(n => (n, Text(text + n)))]);
    }
}

/// <summary>What a member has.</summary>
public class AdvantageCard : Component
{
    const string Template = WindowMembershipCelebrationView.Folder + "AdvantageCard_";

    public Label label = null!;
    public Animator Animator { get; private set; } = null!;

    [ViewTemplate(Template + "1")] static Node Gifts() => Build(1, "gift");
    [ViewTemplate(Template + "2")] static Node Wheel() => Build(2, "wheel");
    [ViewTemplate(Template + "3")] static Node Rooms() => Build(3, "home");
    [ViewTemplate(Template + "4")] static Node Seats() => Build(4, "ticket");
    [ViewTemplate(Template + "5")] static Node Chat() => Build(5, "smile");

    static Node Build(int number, string icon)
    {
        var node = new Node($"AdvantageCard_{number}") { SizeDelta = new(124, 182) };
        var card = node.Add<AdvantageCard>();
        var face = Kit.Piece(node, "Face", (c, r) => Lounge.Advantage(c, r, icon), 20, ("advantage", icon)).Node;
        card.label = Kit.Paragraph(face, "", Fonts.Label.At(14), Hue.Ink, Align.Center).At(5, 114, 114, 62);
        card.label.Upright = Upright.Middle;
        card.Animator = node.Add<Animator>();
        card.Animator.RealTime = true;
        card.Animator.State("Hidden").Fade(face, 0);
        card.Animator.State("Show", .45).Fade(face, 1, time: .15).Scale(face, Ease.OutBack, (0, .4f), (.45, 1))
            .Move(face, Ease.OutQuad, (0, new Vector2(0, 90)), (.3, Vector2.Zero));
        return node;
    }

    public void SetText(string text) => label.Text = text;

    [ViewSample(Template + "1"), ViewSample(Template + "2"), ViewSample(Template + "3"), ViewSample(Template + "4"),
     ViewSample(Template + "5")]
    static void Sample(Node node)
    {
        node.Get<AdvantageCard>()!.SetText(Text("LB_S_VIP_ADVANTAGE_" + node.Name[^1]));
        node.Get<Animator>()!.Trigger("Show");
    }
}
