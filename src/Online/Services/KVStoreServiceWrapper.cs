using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text.Json;
using pbs;

namespace wend_core;

/// <summary>The player's own store of values by keys: numbers and flags as plain text, all else as JSON.</summary>
public sealed class KVStoreServiceWrapper(IHttpServiceInvoker invoker)
{
    /// <summary>Everything is kept, also what holds its default: the class may begin with something else.</summary>
    private static readonly JsonSerializerOptions json = new() { IncludeFields = true, PropertyNameCaseInsensitive = true };

    private readonly KVStoreService mService = new(invoker);

    /// <param name="def">One at most: what a missing key stands for.</param>
    /// <exception cref="IOException">The store does not answer with a value.</exception>
    public T Get<T>(string key, params T[] def)
    {
        var answer = mService.GetValue(key);
        return IsMissing(answer.Error) && def.Length > 0 ? def[0] : Deseralize<T>(Must("Get", answer).Value);
    }

    public void Set<T>(string key, T value) => Must("Set", mService.SetValue(key, Seralize(value)));

    public void Del(params string[] keys) => Must("Del", mService.DelValue([.. keys]));

    public List<string> Keys() => Must("Keys", mService.GetKeys()).Keys ?? [];

    /// <param name="cb">Gets the error, empty when all went well, and the value.</param>
    public void GetAsync<T>(string key, Action<string, T> cb, params T[] def) => mService.GetValueAsync(key, answer =>
    {
        if (IsMissing(answer.Error) && def.Length > 0)
        {
            cb("", def[0]);
            return;
        }

        var (error, value) = (answer.Error ?? "", default(T));
        try
        {
            value = answer.Data?.Value is { } text ? Deseralize<T>(text) : default;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or OverflowException)
        {
            error = e.Message;
        }

        cb(error, value);
    });

    /// <param name="cb">Gets the error, empty when all went well.</param>
    public void SetAsync<T>(string key, T value, Action<string> cb = null) => mService.SetValueAsync(key, Seralize(value), answer => cb?.Invoke(answer.Error ?? ""));

    private static bool IsMissing(string error) => error?.Contains("not found", StringComparison.Ordinal) == true;

    private static T Must<T>(string what, Response<T> answer) =>
        string.IsNullOrEmpty(answer.Error) ? answer.Data : throw new IOException($"KVStoreService.{what}: {answer.Error}");

    private static string Seralize<T>(T value) =>
        value == null ? throw new ArgumentNullException(nameof(value)) : typeof(T).IsPrimitive ? Convert.ToString(value, CultureInfo.InvariantCulture) : JsonSerializer.Serialize(value, value.GetType(), json);

    private static T Deseralize<T>(string text) =>
        typeof(T).IsPrimitive ? (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture) : JsonSerializer.Deserialize<T>(text, json);
}
