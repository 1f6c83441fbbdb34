using System.CommandLine;
using System.CommandLine.Invocation;
using Gravenmoor.Headless;

// Battles without a window, and what developers want to know of them.
var line = CommandLine.Create().Parse(args, new ParserConfiguration { ResponseFileTokenReplacer = null });
if (line.Action is ParseErrorAction error)
{
    error.ShowHelp = false;
}

return line.Invoke(new InvocationConfiguration { EnableDefaultExceptionHandler = false });
