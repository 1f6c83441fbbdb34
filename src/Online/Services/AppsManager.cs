using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace wend_core;

/// <summary>
/// The way to the platform services, from the login until the title. To ask, take a service and call it:
/// <code>AppsManager.Instance.Service&lt;FriendService&gt;().ApplyAddFriendAsync(friend, answer => ...);</code>
/// The answer comes on the thread of the game, in a later step; its <c>Error</c> is empty when all went well, else
/// <c>Code</c> is one of the service's own (<see cref="ErrFriend"/> and the like) or a status of HTTP.
/// What others do comes as a push; listen for its record:
/// <code>AppsManager.Instance.Register&lt;OnLobbyEvent&gt;(OnLobby);</code>
/// </summary>
public sealed class AppsManager
{
    private const string space = "pbs.";

    private readonly Dictionary<string, IService> mService = [];

    public static AppsManager Instance { get; } = new();

    /// <summary>Null before the first login.</summary>
    public IHttpServiceInvoker Invoker { get; private set; }

    public WSCometServiceWrapper Pusher { get; private set; }

    /// <summary>Hears how the push stream stands.</summary>
    public Action<CometState> StateChanged { get; set; }

    public void Init(string url, string appid, string userid, string token) =>
        Init(new DefaultHttpServiceInvoker { URL = url, AppId = appid, UserId = userid, Token = token });

    /// <summary>Begins anew, and opens the push stream.</summary>
    public void Init(IHttpServiceInvoker invoker)
    {
        Destroy();
        Invoker = invoker;
        Pusher = new WSCometServiceWrapper(invoker) { StateChanged = state => StateChanged?.Invoke(state) };
        Pusher.Start();
    }

    /// <summary>Once per rendered frame. Nothing happens without a token.</summary>
    public void Update(float deltaTime)
    {
        if (!string.IsNullOrEmpty(Invoker?.Token))
        {
            Invoker.Update(deltaTime);
        }
    }

    /// <summary>Nobody listens any more; what was asked is still answered when somebody steps the invoker.</summary>
    public void Destroy()
    {
        if (Pusher != null)
        {
            Pusher.StateChanged = null;
            Pusher.Stop();
            Pusher = null;
        }

        Invoker?.Clear();
        mService.Clear();
    }

    public T Service<T>() where T : class, IService => (T)Service(typeof(T).Name);

    /// <summary>For scripts, which know services by name, with or without "pbs." before it.</summary>
    public IService Service(string name)
    {
        if (!mService.TryGetValue(name, out var service))
        {
            service = ServiceTypes.Services.TryGetValue(name.StartsWith(space, StringComparison.Ordinal) ? name[space.Length..] : name, out var create) ? create(Invoker) : throw new ArgumentException("servie not found: " + name);
            mService.Add(name, service);
        }

        return service;
    }

    /// <summary>Hears of every pushed record of a class.</summary>
    public void Register<T>(Action<T> cb) where T : IMessage => Invoker.On(cb);

    public void Unregister<T>(Action<T> cb) where T : IMessage => Invoker?.Off(cb);

    /// <summary>The same under a name, whatever comes with it.</summary>
    public void ScriptOn(string eventName, Action<object> callback) => Invoker.On(eventName, callback);

    public string DebugInfo()
    {
        var lines = new List<string> { "---------------WEND DEBUG INFO---------------" };
        Add("Invoker:", Invoker == null ? null : Invoker.DebugInfo);
        Add("Pusher:", Pusher == null ? null : Pusher.DebugInfo);
        lines.Add("--------------------------------------------");
        return string.Join('\n', lines);

        void Add(string title, Action<IDictionary<string, string>> tell)
        {
            var info = new Dictionary<string, string>();
            tell?.Invoke(info);
            lines.Add(title);
            lines.AddRange(info.Select(static entry => $"\t{entry.Key}: {entry.Value}"));
        }
    }
}
