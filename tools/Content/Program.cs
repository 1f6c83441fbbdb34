/*
 * Builds a command line whose root command compiles the content of the game and whose subcommands
 * inspect it. The root, unmet and words commands turn their two folder arguments into a
 * ContentContext through Open and end in Finish, which prints the problems gathered in that
 * context and makes the exit code. Only the root command runs the steps, one after another on the
 * same context, while it holds a lock file in the output folder. The tags command needs no
 * context.
 */
using System;
using System.CommandLine;
using System.IO;
using System.Threading;
using Gravenmoor;
using Gravenmoor.Content;
using Gravenmoor.Content.Steps;
using Gravenmoor.Content.Tags;
using Gravenmoor.Content.Unmet;
using Gravenmoor.Content.Words;

// Plain messages go to standard output and the other types to standard error; for an exception the
// trace is printed in place of the message.
Common.Log.MessageReceived += static (message, trace, type) =>
    (type == Common.LogType.Log ? Console.Out : Console.Error).WriteLine(type == Common.LogType.Exception ? trace : message);
var source = new Argument<string>("content") { Description = "What is written", DefaultValueFactory = static _ => InCheckout("content") };
source.Validators.MustExist(Directory.Exists, "there is no such folder");
var output = new Argument<string>("out") { Description = "The resources that the game reads", DefaultValueFactory = static _ => InCheckout("out/content") };
var unmet = new Command("unmet", "Lists the compiled content that no player can meet") { source, output };
unmet.SetAction(line =>
{
    var compiled = Open(line);
    new UnmetList(compiled).Print(Console.Out);
    return Finish(compiled);
});
var words = new Command("words", "Holds what the compiled cards say against their records") { source, output };
words.SetAction(line =>
{
    var compiled = Open(line);
    new CardWords(compiled).Print(Console.Out);
    return Finish(compiled);
});
var word = new Argument<string>("word") { Description = "A tag, or a part of its name, kind or description; without it all are listed", DefaultValueFactory = static _ => "" };
var tags = new Command("tags", "Tells what content can name by a tag, what that does and which fields it has") { word };
tags.SetAction(line => ContentTags.Print(line.GetValue(word), Console.Out) ? 0 : 1);
var root = new RootCommand("Compiles the content of the game.") { source, output, unmet, words, tags };
root.SetAction(line => Compile(Open(line)));
return root.Parse(args).Answer();

ContentContext Open(ParseResult line) => new(Path.GetFullPath(line.GetValue(source)), Path.GetFullPath(line.GetValue(output)));

// From wherever it is started, as an IDE does it in the program's own folder.
static string InCheckout(string folder)
{
    // Climbs from the folder of the binaries to the one that holds the solution file. If none
    // does, the loop ends on null and the bare folder name is returned, which Open resolves
    // against the current directory.
    var checkout = new DirectoryInfo(AppContext.BaseDirectory);
    while (checkout != null && !File.Exists(Path.Combine(checkout.FullName, "Gravenmoor.slnx")))
    {
        checkout = checkout.Parent;
    }

    return Path.Combine(checkout?.FullName ?? "", folder);
}

static int Compile(ContentContext context)
{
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
        new NameStep(),
        new VersionStep(),
    ];

    CommandLineAnswer.Open(() => Directory.CreateDirectory(context.Output));
    // Needs the output folder to exist. The handle stays open until Finish has printed, so no
    // other build comes in between two steps.
    using var theOnlyOne = WaitForTurn(Path.Combine(context.Output, ".lock"));
    foreach (var step in steps)
    {
        context.Run(step);
    }

    return Finish(context);
}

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
            // FileShare.None makes a second open fail while the first handle lives. The open
            // handle is the lock, not the file, so one left by an earlier run blocks nobody.
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            Thread.Sleep(50);
        }
    }
}
