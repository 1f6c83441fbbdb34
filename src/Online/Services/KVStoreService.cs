/*
 * Declares the key-value calls and the records they send and receive. KVStoreServiceWrapper sits
 * on top: it turns typed values into the texts carried here and back again.
 */
using System.Collections.Generic;

namespace pbs;

/// <summary>Texts that a player keeps under keys.</summary>
[Service("SetValue", "SetValues", "GetValue", "GetValues", "DelValue", "GetKeys", "Truncate")]
public partial class KVStoreService : IService;

public class SetValueArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Key { get; set; }
    public string Value { get; set; }
}

public class SetValueReply : IMessage;

/// <summary>The pairs' key is misspelled, and the servers know no other.</summary>
public class SetValuesArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    /// <summary>
    /// The JSON key is made from this name, so renaming it would change what is sent; the reply's
    /// list is read from "pairs".
    /// </summary>
    public List<KeyValuePair> Paris { get; set; }
}

public class SetValuesReply : IMessage;

public class GetValueArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public string Key { get; set; }
}

public class GetValueReply : IMessage
{
    /// <summary>
    /// Null when the answer has no such key; the wrapper's GetAsync then passes on the type's
    /// default.
    /// </summary>
    public string Value { get; set; }
}

public class GetValuesArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> Keys { get; set; }
}

public class GetValuesReply : IMessage
{
    public List<KeyValuePair> Pairs { get; set; }
}

public class DelValueArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
    public List<string> Keys { get; set; }
}

public class DelValueReply : IMessage;

public class GetKeysArgs : IMessage
{
    public string Appid { get; set; }
    public string Userid { get; set; }
}

public class GetKeysReply : IMessage
{
    public List<string> Keys { get; set; }
}

public class KeyValuePair : IMessage
{
    public string Key { get; set; }
    public string Val { get; set; }
}

public enum ErrKvStore
{
    /// <summary>
    /// The wrapper does not test this code: it knows a missing key by "not found" in the error
    /// text.
    /// </summary>
    KeyNotFound = 14001,
}
