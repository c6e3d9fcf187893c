// In its namespace of the same name the type can't be called by its own.
global using Flags = Orb.Bingo.Membership.Membership;
