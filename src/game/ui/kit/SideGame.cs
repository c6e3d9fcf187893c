namespace Orb.Game.Kit;

public enum SideGame { Keno, Poker, MoneyWheel, HiLo, Blackjack, DiceSlots, WordSlots, MiniSlots }
