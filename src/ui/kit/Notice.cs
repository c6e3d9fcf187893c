namespace Orb.Game.Kit;

/// <summary>What a boxed line of the chat is about; each kind has its colour and icon.</summary>
public enum Notice { Welcome, Game, Staff, Joined, Left, Changed, Reward, Win }
