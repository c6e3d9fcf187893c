global using Xunit;
global using com.orbalt.bingo.nio;
global using com.orbalt.bingo.nio.cmd;
global using com.orbalt.common.nio;
global using com.orbalt.common.nio.cmd;
global using com.orbalt.nio;
