using System;
using System.IO;
using System.Threading;
using Gravenmoor.Content;
using Gravenmoor.Content.Steps;
using Gravenmoor.Content.Unmet;

// Content SOURCE OUT: compiles the folder "content" into the resources the game reads.
// Content unmet [SOURCE OUT]: lists the compiled content that no player can meet.
if (args is ["unmet", .. var folders])
{
    var compiled = new ContentContext(Path.GetFullPath(folders is [var text, ..] ? text : "content"), Path.GetFullPath(folders is [_, var made, ..] ? made : "out/content"));
    new UnmetList(compiled).Print(Console.Out);
    return Finish(compiled);
}

// Add a step here and nothing else.
ContentStep[] steps =
[
    new ArtStep(),
    new SkeletonStep(),
    new TableStep(),
    new SoundStep(),
    new EffectStep(),
    new DisplayStep(),
    new EquipDisplayStep(),
    new TextStep(),
    new DatabaseStep(),
    new SceneTreeStep(),
    new RoomStep(),
    new LayoutStep(),
    new ScriptStep(),
];

var source = Path.GetFullPath(args.Length > 0 ? args[0] : "content");
var output = Path.GetFullPath(args.Length > 1 ? args[1] : "out/content");
Directory.CreateDirectory(output);
using var theOnlyOne = WaitForTurn(Path.Combine(output, ".lock"));
var context = new ContentContext(source, output);
foreach (var step in steps)
{
    context.Run(step);
}

return Finish(context);

static int Finish(ContentContext context)
{
    foreach (var problem in context.Problems)
    {
        Console.Error.WriteLine(problem);
    }

    return context.Errors == 0 ? 0 : 1;
}

// Several projects may build at once; they share one output.
static FileStream WaitForTurn(string file)
{
    while (true)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            Thread.Sleep(50);
        }
    }
}
