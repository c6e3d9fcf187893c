namespace Orb.Server;

/// <summary>Names the server's lines in the log.</summary>
enum ServerLog { Server, Network, Web, Account, Rooms }
