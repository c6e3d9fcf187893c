namespace Orb.Common.SoundEngine;

/// <summary>The groups of sounds. Those of the side games are made by the side games.</summary>
public enum AudioGroup
{
    Undefined, Root, MusicMain, MusicBingo, MusicWorldMap, SfxMain, SfxBingo, SfxGame, SfxLobby, SfxWof, SfxWorldMap, Announcement,
    UnMutable, CasinoMain,
    SfxSlotMain, SfxSlotReelSpin, SfxSlotReel, SfxSlotBonus, SfxSlotSymbol, SfxSlotAnticipation, SfxSlotBigWin,
    MusicSlotMain, MusicSlotBonus, MusicSlotMainNormal, MusicSlotMainFreeSpins, MusicSlotEnterSlot, MusicSlotBigWin, MusicSlotBigWinEnding,
    MusicSlotBigWinStarting
}

public enum LogType { Sound }
