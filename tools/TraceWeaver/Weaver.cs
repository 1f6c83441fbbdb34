using System;
using System.Collections.Generic;
using System.Linq;
using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;

namespace Gravenmoor.TraceWeaver;

/// <summary>Puts "if the trace is open, write my number and my arguments" before each operation.</summary>
internal sealed class Weaver
{
    private const uint FirstCall = 0xEEEE0000;

    /// <summary>Below this size a method is a mere accessor; it stays small enough to be compiled into its callers.</summary>
    private const int SmallestBody = 40;

    private static readonly Dictionary<string, (string Writer, char Sign)> writers = new()
    {
        ["System.Int32"] = ("int", 'i'),
        ["System.UInt32"] = ("uint", 'u'),
        ["System.Single"] = ("float", 'f'),
        ["System.Double"] = ("double", 'd'),
        ["System.Boolean"] = ("bool", 'b'),
        ["System.Byte"] = ("byte", 'y'),
        ["System.Char"] = ("char", 'c'),
        ["System.Int16"] = ("short", 's'),
        ["System.UInt16"] = ("ushort", 'h'),
        ["System.Int64"] = ("long", 'l'),
        ["System.UInt64"] = ("ulong", 'q'),
        ["System.String"] = ("string", 't'),
        ["Lockstead.FP"] = ("long", 'p'),
    };

    /// <summary>They read content and ready types, each device when it first needs them, belong to its account, or hear what others report.</summary>
    private static readonly HashSet<string> ownTypes =
    [
        "ActionDatabase", "ContentMembers", "ContentReader", "ContentSerializer", "ContentWriter", "DataFactory", "Database`1", "EnumUtil", "MapAccess",
        "MapAccess`2", "PhysicsLayers", "RecordShape", "SavedKinds", "SyncStateManager", "UnlockManager",
    ];

    /// <summary>A device does these for its own player and his picture, or once and keeps what comes of it: two that agree would differ in them.</summary>
    private static readonly HashSet<string> ownOperations =
    [
        "CameraZoom", "GetBattleType", "GetLocalPlayer", "GetLocalPlayers", "GetRoomFlowSaveData", "InitChapterEpisodeConfig", "SaveGame", "SetDark",
        "SetupData", "ToHitShape", "ToVector", "Turned",
    ];

    private readonly ModuleDefinition module;
    private readonly TypeDefinition trace;
    private readonly FieldReference isOpen;
    private readonly MethodReference writeNumber;

    public Weaver(ModuleDefinition module)
    {
        this.module = module;
        var foundation = module.AssemblyReferences.First(static name => name.Name == "Gravenmoor.Foundation");
        trace = module.AssemblyResolver.Resolve(foundation).MainModule.GetType("Common.SyncBinFile");
        isOpen = module.ImportReference(trace.Fields.First(static field => field.Name == "isOpen"));
        writeNumber = Writer("callindex");
    }

    /// <summary>Returns a line for each operation: number, kinds of its written arguments, name.</summary>
    public List<string> Weave()
    {
        var calls = new List<string>();
        var operations = module.GetTypes().Where(IsSimulation).SelectMany(static type => type.Methods).Where(IsOperation);
        foreach (var method in operations.OrderBy(static method => method.FullName, StringComparer.Ordinal).ToList())
        {
            var number = FirstCall + (uint)calls.Count + 1;
            calls.Add($"{number:X8} {Weave(method, number)} {method.FullName}");
        }

        return calls;
    }

    private static bool IsSimulation(TypeDefinition type) =>
        type is { IsInterface: false, IsEnum: false, Name: not "BattleCommandSystem" } && !type.FullName.Contains('<') && !ownTypes.Contains(type.Name);

    // A command counts when the battle carries it out, not when this device hands it in.
    private static bool IsOperation(MethodDefinition method) =>
        method is { HasBody: true, IsConstructor: false, IsSpecialName: false, Name: not "AddRaceProtocol" } && !method.Name.Contains('<')
        && !ownOperations.Contains(method.Name) && !method.Name.StartsWith("Show", StringComparison.Ordinal) && method.Body.CodeSize >= SmallestBody;

    private string Weave(MethodDefinition method, uint number)
    {
        var kinds = "";
        method.Body.SimplifyMacros();
        var code = method.Body.GetILProcessor();
        var first = method.Body.Instructions[0];
        Add(code.Create(OpCodes.Ldsfld, isOpen));
        Add(code.Create(OpCodes.Brfalse, first));
        Add(code.Create(OpCodes.Ldc_I4, unchecked((int)number)));
        Add(code.Create(OpCodes.Call, writeNumber));
        foreach (var parameter in method.Parameters)
        {
            var (writer, sign) = WriterOf(parameter.ParameterType);
            if (writer == null)
            {
                continue;
            }

            kinds += sign;
            if (sign == 'p')
            {
                Add(code.Create(OpCodes.Ldarga, parameter));
                Add(code.Create(OpCodes.Ldfld, RawValueOf(parameter.ParameterType)));
            }
            else
            {
                Add(code.Create(OpCodes.Ldarg, parameter));
            }

            Add(code.Create(OpCodes.Call, Writer(writer)));
        }

        method.Body.OptimizeMacros();
        return kinds == "" ? "-" : kinds;

        void Add(Instruction instruction) => code.InsertBefore(first, instruction);
    }

    private static (string Writer, char Sign) WriterOf(TypeReference type)
    {
        if (type.IsByReference || type.IsGenericParameter || type.IsArray)
        {
            return default;
        }

        if (writers.TryGetValue(type.FullName, out var found))
        {
            return found;
        }

        return type.IsValueType && type.Resolve() is { IsEnum: true } kind ? writers[kind.GetEnumUnderlyingType().FullName] : default;
    }

    private FieldReference RawValueOf(TypeReference number) =>
        module.ImportReference(number.Resolve().Fields.First(static field => field.Name == "_serializedValue"));

    private MethodReference Writer(string kind) =>
        module.ImportReference(trace.Methods.First(method => method.Name == "AutoGenerateWrite_" + kind));
}
