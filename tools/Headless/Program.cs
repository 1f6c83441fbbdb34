using System.CommandLine;
using Gravenmoor;
using Gravenmoor.Headless;

// Battles without a window, and what developers want to know of them.
return CommandLine.Create().Parse(args, new ParserConfiguration { ResponseFileTokenReplacer = null }).Answer();
