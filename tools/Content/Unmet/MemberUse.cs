/*
 * Reads compiled assemblies with Mono.Cecil and notes by name which fields and properties their
 * instructions read and which they give a value. The constructor sends each method that has a body
 * through Look, which fills the two sets, and keeps the properties that NeverSet chooses from. The
 * questions asked afterwards look names up in those sets, so both forms of Name must spell a
 * member alike.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Gravenmoor.Content.Unmet;

/// <summary>Which fields and properties the game's code reads, and which it gives a value after they were made.</summary>
public sealed class MemberUse
{
    private readonly HashSet<string> read = [];
    /// <summary>
    /// First values may stay out: a field stored by a constructor of its own class, or a property
    /// whose constructor stores a plain constant.
    /// </summary>
    private readonly HashSet<string> set = [];
    private readonly List<PropertyDefinition> properties = [];

    public MemberUse(IEnumerable<string> assemblies)
    {
        foreach (var assembly in assemblies)
        {
            // InMemory lets go of the file once it is read, so that a build can replace it. The
            // module is closed after each turn, though NeverSet still asks its properties later.
            using var module = ModuleDefinition.ReadModule(assembly, new ReaderParameters { InMemory = true });
            foreach (var type in module.GetTypes())
            {
                foreach (var method in type.Methods.Where(static method => method.HasBody))
                {
                    Look(method);
                }

                properties.AddRange(type.Properties.Where(static property => property is { GetMethod.HasBody: true, SetMethod: not null, HasParameters: false }));
            }
        }
    }

    /// <summary>Properties of an assembly that are read and could be set, and keep the constant that they begin with.</summary>
    public IEnumerable<string> NeverSet(string assembly) =>
        from property in properties
        where property.Module.Assembly.Name.Name == assembly
        let name = Name(property.DeclaringType, property.Name)
        where read.Contains(name) && !set.Contains(name)
        // A mark says what it has to say where it is put.
        where property.DeclaringType.BaseType.FullName != typeof(Attribute).FullName
        // Who fulfils an interface may be set by way of it.
        where !property.SetMethod.IsVirtual || !set.Any(other => other.EndsWith("." + property.Name, StringComparison.Ordinal))
        select $"{property.DeclaringType.Name}.{property.Name}";

    public bool IsRead(MemberInfo member) => read.Contains(Name(member));

    public bool IsSet(MemberInfo member) => set.Contains(Name(member));

    /// <summary>
    /// Reflection joins nested classes with +, Cecil with /: Outer+Inner.size must become
    /// Outer/Inner.size to be found.
    /// </summary>
    public static string Name(MemberInfo member) => $"{member.DeclaringType.FullName.Replace('+', '/')}.{member.Name}";

    private static string Name(TypeReference type, string member) => $"{type.GetElementType().FullName}.{member}";

    private void Look(MethodDefinition method)
    {
        foreach (var instruction in method.Body.Instructions)
        {
            switch (instruction.Operand)
            {
                // The field behind an auto-property has the property's name between < and >, which
                // Split cuts out. Reads of it do not count, or a getter would make its own
                // property look read.
                case FieldReference { Name: ['<', .. var own] } field:
                    // A constructor gives a property its first value past the setter.
                    if (method.IsConstructor && instruction.OpCode.Code is Code.Stfld or Code.Stsfld && !IsConstant(instruction.Previous.OpCode.Code))
                    {
                        set.Add(Name(field.DeclaringType, own.Split('>')[0]));
                    }

                    break;
                case FieldReference field:
                    var name = Name(field.DeclaringType, field.Name);
                    if (instruction.OpCode.Code is not (Code.Stfld or Code.Stsfld))
                    {
                        read.Add(name);
                    }

                    // An address counts as read and as set, since whoever holds it may write
                    // through it.
                    if (instruction.OpCode.Code is Code.Ldflda or Code.Ldsflda or Code.Stfld or Code.Stsfld && !(method.IsConstructor && IsOwn(field)))
                    {
                        set.Add(name);
                    }

                    break;
                case MethodReference { Name: ['g', 'e', 't', '_', .. var property] } called:
                    read.Add(Name(called.DeclaringType, property));
                    break;
                case MethodReference { Name: ['s', 'e', 't', '_', .. var property] } called:
                    set.Add(Name(called.DeclaringType, property));
                    break;
            }
        }

        bool IsOwn(FieldReference field) => field.DeclaringType.FullName == method.DeclaringType.FullName;
    }

    /// <summary>
    /// Relies on the order of Cecil's Code, where ldnull and all ldc forms stand together. Look
    /// passes the one instruction before the store: "= 3" is constant, "= new()" is not.
    /// </summary>
    private static bool IsConstant(Code code) => code is >= Code.Ldnull and <= Code.Ldc_R8 or Code.Ldstr;
}
