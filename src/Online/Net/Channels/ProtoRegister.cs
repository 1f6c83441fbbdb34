/*
 * Maps message ids to classes and back, and keeps with each id the functions that read and write
 * its body. Codecs call Write while encoding and Read while decoding, so a class must be
 * registered before its messages travel. Find answers null or 0 for the unknown, while the Must
 * variants throw KeyNotFoundException, which NetChannel catches while decoding.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using pto;

namespace MarlowNet;

/// <summary>The messages of one kind of server: the id of each class, and how its body is read and written.</summary>
public sealed class ProtoRegister
{
    private readonly Dictionary<uint, Entry> types = [];
    private readonly Dictionary<Type, uint> ids = [];

    public void Register<T>(uint pid) where T : WireRecord<T>, IWireRecord<T>, NetCommand, new() =>
        Register(pid, typeof(T), static body => WireRecord<T>.Deserialize(body), static message => WireRecord<T>.SerializeToBytes((T)message));

    public void Register(uint pid, Type type, Func<byte[], NetCommand> read, Func<NetCommand, byte[]> write)
    {
        if (types.ContainsKey(pid))
        {
            throw new ArgumentException($"Duplicate pid {pid} for {type.FullName}");
        }

        // Comes before types.Add: a class registered twice throws here, while types is still
        // unchanged, so the two maps stay in step.
        ids.Add(type, pid);
        types.Add(pid, new Entry(type, read, write));
    }

    public Type Find(uint pid) => types.GetValueOrDefault(pid)?.Type;

    /// <summary>0 for a class that is not registered.</summary>
    public uint Find(Type type) => ids.GetValueOrDefault(type);

    public bool TryGetType(uint pid, out Type type) => (type = Find(pid)) != null;

    public bool TryGetId(Type type, out uint pid) => ids.TryGetValue(type, out pid);

    public Type MustFind(uint pid) => MustFindEntry(pid).Type;

    /// <summary>
    /// Id 0 counts as unregistered, so a class entered under 0 would throw here too.
    /// </summary>
    public uint MustFind(Type type) =>
        Find(type) is var pid and not 0 ? pid : throw new KeyNotFoundException("Unknown Type for: " + type.FullName);

    /// <summary>An empty message; nothing for an unknown id.</summary>
    public NetCommand New(uint pid) => types.GetValueOrDefault(pid)?.Read([]);

    internal NetCommand Read(uint pid, ReadOnlySpan<byte> body) => MustFindEntry(pid).Read(body.ToArray());

    /// <summary>
    /// Goes by the run-time class, so a subclass needs a registration of its own.
    /// </summary>
    internal byte[] Write(NetCommand message) => types[MustFind(message.GetType())].Write(message);

    private Entry MustFindEntry(uint pid) =>
        types.TryGetValue(pid, out var entry) ? entry : throw new KeyNotFoundException($"Unknown PId for: {pid}");

    private sealed record Entry(Type Type, Func<byte[], NetCommand> Read, Func<NetCommand, byte[]> Write);
}
