global using com.orbalt.bingo.nio;
global using com.orbalt.bingo.nio.cmd;
global using com.orbalt.client.nio;
global using com.orbalt.common.nio;
global using com.orbalt.common.nio.cmd;
global using com.orbalt.common.nio.cmd.data;
global using com.orbalt.nio;
global using Orb.Framework.Core.Logger;
global using LogLevel = Orb.Framework.Core.Logger.LogLevel;
