using System;
using System.Collections.Generic;
using GameLogic;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>Sends the player's requests to the logic server. By default a second request of a kind still in flight is dropped.</summary>
public sealed partial class TaskService
{
    /// <summary>What the head of every request carries.</summary>
    internal const string Metas = "player, route,session";

    private readonly RpcInvoker invoker;
    private readonly HashSet<Type> methodInvoking = [];
    private readonly HashSet<Type> showLoadingMethodInvoking = [];

    /// <summary>What the last connection had not answered that was given up for a better one. Errands are asked again anyway.</summary>
    private readonly List<Action> questions = [];
    private bool isMoving;

    /// <param name="setNumber">The next request carries this number in its head.</param>
    public TaskService(RpcInvoker invoker, Action<string> setNumber = null)
    {
        this.invoker = invoker;
        Errands = new Errands(invoker, setNumber);
    }

    /// <summary>All but questions.</summary>
    public Errands Errands { get; }

    /// <summary>Hears of every request that went wrong: its error number and what the server said.</summary>
    public event Action<int, string> errorLogger;

    /// <summary>The player waits for an answer.</summary>
    public bool ShouldShowLoading => showLoadingMethodInvoking.Count > 0;

    /// <summary>An answer is still to come.</summary>
    public bool IsWaiting => methodInvoking.Count > 0;

    /// <summary>The connection is gone: no answer of an old one may block a new question. What is still to be done is asked for once.</summary>
    public void ClearInvokingMethods() => methodInvoking.RemoveWhere(kind => !Errands.Has(kind));

    /// <summary>The connection is given up for a better one, and nobody hears of it.</summary>
    public void Move(Action giveUp)
    {
        isMoving = true;
        giveUp();
        isMoving = false;
    }

    /// <summary>On the new connection. Without one each question hears that there is none.</summary>
    public void AskAgain()
    {
        var asked = questions.ToArray();
        questions.Clear();
        Array.ForEach(asked, static ask => ask());
    }

    public void InvokeMethod<T>(IRequest command, bool keepOneInstance, RpcCallback<T> callback) where T : class, ICallback
    {
        var kind = command.GetType();
        if (keepOneInstance)
        {
            if (!methodInvoking.Add(kind))
            {
                return;
            }

            if (command is IRequestShouldShowLoading)
            {
                showLoadingMethodInvoking.Add(kind);
            }
        }

        if (command is IQuestion)
        {
            Ask();
        }
        else
        {
            Errands.Ask<T>(command, Finish, Report);
        }

        void Ask() => invoker.Call<T>(Metas, command, (head, reply) =>
        {
            if (isMoving)
            {
                questions.Add(Ask);
            }
            else
            {
                Finish(head, reply);
            }
        });

        void Finish(NetHead head, T reply)
        {
            methodInvoking.Remove(kind);
            showLoadingMethodInvoking.Remove(kind);
            if (head.Errno == 0)
            {
                PlayerSaveData.Current.Take(command, reply);
            }

            callback?.Invoke(head, reply);
            if (head.Errno != 0)
            {
                Report(head);
            }
        }

        void Report(NetHead head)
        {
            if (!isMoving)
            {
                errorLogger?.Invoke(head.Errno, $"method: {kind.FullName}request fail : {head.Errno},{head.Error}");
            }
        }
    }
}
