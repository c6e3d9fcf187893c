using Orb.Game.Kit;

namespace Orb.Bingo.Casino;

/// <summary>
/// On the lobby's button to the side games: shut below their level, and once, when they open, the player sees the lock go.
/// </summary>
public class MinigamesButtonController : Component
{
    /// <summary>Missing where the lobby is only looked at.</summary>
    [Inject(Optional = true)] readonly CasinoUserConfig? userConfig = null;
    bool? currentActive;

    /// <summary>A hidden button changes when it appears.</summary>
    public void SetUnlocked(bool unlocked)
    {
        currentActive = unlocked;
        if (!ActiveAndEnabled) return;
        Get<Button>()!.Interactable = unlocked;
        var icon = Node.GetInChildren<PictureLook>(true)!;
        var watched = userConfig?.CasinoUnlockWatched.Value ?? true;
        icon.Source = unlocked && watched ? "icons/casino" : "icons/lock";
        Tween.Kill(icon.Node);
        (icon.Node.Scale, icon.Node.Rotation) = (new(1), 0);
        if (unlocked && !watched) PlayUnlocking(icon);
        if (userConfig != null && watched != unlocked) userConfig.CasinoUnlockWatched.Value = unlocked;
    }

    static void PlayUnlocking(PictureLook icon) => new Sequence()
        .Append(icon.Node.TurnTo(14, .12).PingPong(6)).Append(icon.Node.ScaleTo(0, .2).Ease(Ease.InBack))
        .Call(() => icon.Source = "icons/casino")
        .Append(icon.Node.ScaleTo(1, .4).Ease(Ease.OutBack)).On(icon.Node);

    protected override void OnEnable()
    {
        if (currentActive is { } unlocked) SetUnlocked(unlocked);
    }
}
