namespace Orb.Framework.Core.Logger;

/// <summary>How much an ordinary line matters; warnings and errors have no level.</summary>
public enum LogLevel { Trace = 0, Debug = 1, Info = 2 }

/// <summary>The severity of a line. The names appear in the log files.</summary>
public enum CommonLogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 }

/// <summary>Marks the engine's own messages in the log files.</summary>
public enum EngineLogType { EngineLog = 0 }
