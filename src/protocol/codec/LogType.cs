namespace Orb.Framework.PlatformNetClient;

public enum LogType { Connection = 0, Ping = 1 }
