using Orb.Framework.WindowSystem;
using Orb.Game.Kit;
using SkiaSharp;

namespace Orb.Common.GlobalEvent;

/// <summary>Good news about a reward: its picture, what it is, and two buttons.</summary>
public abstract class EventRewardWindowView<TModel> : WindowView<TModel> where TModel : class, IWindowModel, new()
{
    protected const float Width = 344;
    const float StageHeight = 208, Picture = 168;

    protected Button green = null!, blue = null!;
    EventRewardPicture rewardImage = null!;
    Label description = null!, multiplier = null!;
    Particles confetti = null!;

    protected static TView Build<TView>(float height) where TView : EventRewardWindowView<TModel>, new()
    {
        var view = Build<TView>("", Width + 48, height, close: false, good: true);
        var body = view.Look.Content;
        var stage = Kit.Stage(body).At(0, 0, Width, StageHeight);
        view.confetti = Kit.Confetti(stage);
        view.rewardImage = EventRewardPicture.Build(stage, (Width - Picture) / 2, (StageHeight - Picture) / 2, Picture);
        view.multiplier = Kit.Text(stage, "", Fonts.Display.At(40),
                new Ink(SKColors.White, Edge: Hue.Hex(0x9C1F20), EdgeWidth: 4, Drop: 3), Align.Right, "Multiplier")
            .At(Width - 162, StageHeight - 60, 148, 50);
        view.description = Kit.Paragraph(body, "", Fonts.Strong.At(18), Hue.Ink, Align.Center, "Description")
            .At(4, StageHeight + 18, Width - 8, 52);
        view.green = Kit.Button(body, "", ButtonHue.Green, size: 22, name: "Go");
        view.blue = Kit.Button(body, "", ButtonHue.Blue, size: 18, name: "Later");
        view.green.Node.Dock(0, 0, 0, 62, Width, 56);
        view.blue.Node.Dock(0, 0, 0, 0, Width, 50);
        view.CloseWindowButton = view.blue;
        return view;
    }

    protected void ShowReward(MissionReward reward, long amount)
    {
        rewardImage.Show(reward);
        description.Text = EventMissionHelper.GetRewardName(reward, amount);
        multiplier.Text = reward.type == MissionReward.Type.voucher && amount > 1 ? $"x {amount}" : "";
    }

    protected override void OnShowEndEvent() => confetti.Celebrate(50);
}
