using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.BoardGame;

public class BoardGameConfig : Config
{
    [Config(Name = "ENABLE_BOARDGAME")] public bool EnableBoardGame { get; set; }

    /// <summary>After a round that brought a throw the board opens, in place of a window that tells of it.</summary>
    [Config(Name = "ENABLE_BOARDGAME_AUTO_OPEN_ON_DICE_THROW_UNLOCKED")]
    public bool EnableBoardGameAutoOpensOnRoundEnd { get; set; }

    /// <summary>The design of the event, whose pictures lie in a bundle of this number.</summary>
    [Config(Name = "BOARDGAME_BUNDLE_ID")] public int BundleId { get; set; } = 3;

    /// <summary>Fields say how much they give.</summary>
    [Config(Name = "BOARDGAME_TILE_ADD_DICE_POWER_SHOW_AMOUNT")]
    public bool TileAddDicePowerAmountDisplayed { get; set; }
}

/// <summary>The board beside the bingo cards.</summary>
public class BoardGameDualPlayConfig : Config
{
    [Config(Name = "ENABLE_DUAL_PLAY_BOARD_GAME")] public bool IsDualPlayEnabled { get; set; }

    /// <summary>After a round that brought a throw its tab opens.</summary>
    [Config(Name = "ENABLE_BOARDGAME_DUAL_PLAY_AUTO_OPEN_ON_DICE_THROW_UNLOCKED")]
    public bool EnableBoardGameDualPlayAutoOpenOnDiceThrowUnlocked { get; set; }

    /// <summary>Seconds for which its dice spin.</summary>
    [Config(Name = "DUAL_PLAY_BOARD_GAME_DICES_ROLLING_TIMER")]
    public int DualPlayBoardGameDicesRollingTimer { get; set; } = 2;
}

public class BoardGameUserConfig : PropertyUserConfig
{
    /// <summary>The design for which the help has opened by itself.</summary>
    [UserConfigProperty("USER_CFG_LAST_BOARDGAME_EVENT", false, false)]
    public ReactiveProperty<int> BoardGameHelpDialogWasShown { get; } = new(-1);
}
