using System;
using System.Text.Json;
using Common;
using pbs;

namespace wend_core;

/// <summary>Pushes without a stream: asks again and again, and each question waits at the services until there is something to tell. An error ends it.</summary>
/// <param name="func">What the services shall know of the player.</param>
public sealed class PusherServiceWrapperEx(IHttpServiceInvoker invoker, Func<BaseAttrib> func = null)
{
    private const int mWaitSecond = 5;

    private readonly PusherService mService = new(invoker);
    private uint mVersion;
    private bool mInProgress;
    private bool mStartDoGetPush;
    private Action stopCallback;

    public void Start()
    {
        mStartDoGetPush = true;
        invoker.On<UpdateEvent>(Step);
    }

    /// <summary>What was asked is still answered.</summary>
    public void Stop()
    {
        mStartDoGetPush = false;
        invoker.Off<UpdateEvent>(Step);
    }

    /// <param name="stopCB">Called when an error has ended it; whoever wants to may start again.</param>
    public void SetStopCallback(Action stopCB) => stopCallback = stopCB;

    public void Register<T>(Action<T> cb) where T : IMessage => invoker.On(cb);

    public void Unregister<T>(Action<T> cb) where T : IMessage => invoker.Off(cb);

    private void Step(UpdateEvent update)
    {
        if (!mInProgress)
        {
            mInProgress = true;
            mService.GetPushAsync(invoker.UserId, mVersion, mWaitSecond, func?.Invoke(), Take);
        }
    }

    private void Take(Response<GetPushReply> answer)
    {
        mInProgress = false;
        Log.Info($"GetPushAsync cb {answer.Code}, {answer.Error}, {answer.Data?.Msgs?.Count ?? 0} messages");
        if (!string.IsNullOrEmpty(answer.Error))
        {
            Log.Warning("GetPushAsync: " + answer.Error);
            if (mStartDoGetPush)
            {
                Stop();
                stopCallback?.Invoke();
            }

            return;
        }

        foreach (var message in answer.Data?.Msgs ?? [])
        {
            mVersion = Math.Max(mVersion, message.Version);
            try
            {
                if (ServiceTypes.Pushes.TryGetValue(message.Type, out var read))
                {
                    invoker.FireObject(message.Type, read(message.Value));
                }
                else
                {
                    Log.Info($"skip event: {message.Type}, {message.Value}");
                }
            }
            catch (Exception e) when (e is JsonException or ArgumentNullException)
            {
                Log.Error("push dropped: " + e.Message);
            }
        }
    }
}
