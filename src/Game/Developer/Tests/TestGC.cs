using System;
using System.Collections.Generic;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Tries whether objects go with the last strong reference to them: a few that hold each other are let go one by one, and log their end.</summary>
public sealed class TestGC
{
    private static readonly TestGC trial = new();

    private B b = new();
    private readonly A a = new();
    private SubSubA subsubA = new();
    private WeakReference aWeakReference;
    private WeakReference bWeakReference;
    private WeakReference subAWeakReference;
    private WeakReference subsubAWeakReference;

    public static IReadOnlyDictionary<string, Action> Buttons { get; } = new Dictionary<string, Action>
    {
        ["Init"] = trial.Init,
        ["Release A"] = () => trial.Release(() => trial.subsubA = null),
        ["Release SubA"] = () => trial.Release(() => trial.b?.suba = null),
        ["Release B"] = () => trial.Release(() => trial.b = null),
        ["GC"] = Collect,
        ["TestGC"] = static () =>
        {
            Collect();
            SceneReference.DebugOutAllSceneReference();
        },
    };

    private static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
    }

    private void Init()
    {
        (aWeakReference, bWeakReference, subsubAWeakReference) = (new(a), new(b), new(subsubA));
        subAWeakReference = new WeakReference(new SubA());
        a.suba = subAWeakReference.Target as SubA;
        b?.suba = a.suba;
        b?.a = a;
        a.suba?.subsubA = new WeakReference(subsubA);
        Collect();
    }

    private void Release(Action drop)
    {
        drop();
        Collect();
        Tell("aWeakReference ", aWeakReference);
        Tell("bWeakReference ", bWeakReference);
        Tell("subaWeakReference ", subAWeakReference);
        Tell("subsubAWeakReference ", subsubAWeakReference);
    }

    private static void Tell(string label, WeakReference reference) => Log.Info($"{label}{reference?.Target} {reference?.IsAlive == true}");

    private class Weight
    {
        public int[] arrayTest = new int[100];

        ~Weight() => Log.Info(GetType().Name + " deinit");
    }

    private sealed class A : Weight
    {
        public SubA suba;
    }

    private sealed class B : Weight
    {
        public SubA suba;
        public A a;
    }

    private sealed class SubA : Weight
    {
        public WeakReference subsubA;
    }

    private sealed class SubSubA : Weight;
}
