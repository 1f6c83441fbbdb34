using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>
/// Runs the trees that a walk through a floor's rules asks for. S, D, W and A go on to the next room, R begins again, T
/// does so with another seed, P stops and N then makes one step of a tree. L begins and ends a trace of all this in the log.
/// </summary>
public sealed class RoomFlowBHTreeMono : Component
{
    private static readonly (KeyboardKey Key, Direction Forward)[] moves =
        [(KeyboardKey.S, Direction.Up), (KeyboardKey.D, Direction.Left), (KeyboardKey.W, Direction.Down), (KeyboardKey.A, Direction.Right)];

    private readonly Queue<BHTree> runningQueue = [];
    private BHTree preloadBehaviour;
    private BHTree sceneTypesBehaviour;
    private BHTree oneSceneBehaviour;
    private BHTree nowRunningBehaviour;
    private int frameCounter;
    private int frameoutCounter;
    private bool isFrameout;

    public int seed = 1;

    /// <summary>Trees wait for the key N.</summary>
    public bool debugMode;

    /// <summary>Most steps of trees in one frame.</summary>
    public int timeout = 1000;

    /// <summary>Busy frames in a row after which a tree counts as one that never ends.</summary>
    public int frameout = 1000;

    private static RoomFlowBHTree Runtime => RoomFlowBHTree.Instance;

    private bool HasNextStep => nowRunningBehaviour != null || runningQueue.Count > 0;

    protected override void Awake()
    {
        preloadBehaviour = Load();
        sceneTypesBehaviour = Load();
        oneSceneBehaviour = Load();
        Runtime.OnReset += ResetMono;
        Runtime.OnStateChange += OnTreeStateChanged;

        // One tree for all three: it asks what is needed.
        static BHTree Load() => BHTree.Load(SceneFlowDatabase.Instance.Get(RoomFlowBHTree.sceneFlowID).behaviour.chooseSceneTypesBehaviourPath, Runtime);
    }

    protected override void Start() => Runtime.Restart();

    protected override void OnDestroy()
    {
        Runtime.OnReset -= ResetMono;
        Runtime.OnStateChange -= OnTreeStateChanged;
    }

    protected override void Update()
    {
        HandleKeys();
        if (RoomFlowBHTreeLogger.debugLog && RoomFlowBHTreeLogger.delayLog && ++frameCounter > 10)
        {
            RoomFlowBHTreeLogger.logdDelay_update();
            frameCounter = 0;
        }

        if (!debugMode && !isFrameout)
        {
            RunTrees();
        }
    }

    private void HandleKeys()
    {
        foreach (var (key, forward) in moves)
        {
            if (Input.GetKeyDown(key))
            {
                Runtime.Go(forward);
            }
        }

        if (Input.GetKeyDown(KeyboardKey.P))
        {
            debugMode = !debugMode;
        }

        if (Input.GetKeyDown(KeyboardKey.N))
        {
            Step();
        }

        if (Input.GetKeyDown(KeyboardKey.L))
        {
            RoomFlowBHTreeLogger.debugLog = RoomFlowBHTreeLogger.stackLog = !RoomFlowBHTreeLogger.debugLog;
        }

        if (Input.GetKeyDown(KeyboardKey.T))
        {
            seed = Random.Shared.Next(1, int.MaxValue);
        }

        if (Input.GetKeyDown(KeyboardKey.R) || Input.GetKeyDown(KeyboardKey.T))
        {
            Runtime.Restart();
        }
    }

    private void RunTrees()
    {
        var steps = 0;
        for (; steps < timeout && HasNextStep; steps++)
        {
            Step();
        }

        frameoutCounter = (steps == 0 ? 0 : frameoutCounter) + 1;
        if (frameoutCounter > frameout)
        {
            Log.Error("行为树执行帧数超过预定最大执行帧数,behaviour:" + nowRunningBehaviour?.Name);
            isFrameout = true;
        }

        if (steps == timeout)
        {
            Log.Error("Time out!Tree:" + nowRunningBehaviour?.Name);
        }
    }

    /// <summary>Begins the next tree, or goes on with the present one.</summary>
    private void Step()
    {
        if (nowRunningBehaviour == null)
        {
            if (runningQueue.TryDequeue(out nowRunningBehaviour))
            {
                RoomFlowBHTreeLogger.logStart(nowRunningBehaviour.Name);
                RoomFlowBHTreeLogger.logd("next behaviour name " + nowRunningBehaviour.Name);
                nowRunningBehaviour.Restart();
            }
        }
        else if (nowRunningBehaviour.Update() != BHStatus.Running)
        {
            var finished = nowRunningBehaviour;
            nowRunningBehaviour = null;
            OnOneBehaviourFinished(finished);
        }
    }

    private void OnOneBehaviourFinished(BHTree tree)
    {
        RoomFlowBHTreeLogger.logd("BehaviourFinished:" + tree.Name);
        RoomFlowBHTreeLogger.logEnd(tree.Name);
        if (tree == preloadBehaviour)
        {
            Runtime.OnPreloadBehaviourFinished();
        }
        else if (tree == sceneTypesBehaviour)
        {
            Runtime.OnChooseTypeBehaviourFinished();
        }
        else
        {
            Runtime.OnChooseOneBehaviourFinished();
        }
    }

    private void OnTreeStateChanged(RoomFlowBHState state)
    {
        var (tree, message) = state switch
        {
            RoomFlowBHState.NeedPreload => (preloadBehaviour, "step 1 preload beahviour enqueue"),
            RoomFlowBHState.NeedChooseType => (sceneTypesBehaviour, "step 2 choose scene types beahviour enqueue"),
            RoomFlowBHState.NeedChooseOne => (oneSceneBehaviour, "step 3 choose one scene beahviour enqueue"),
            _ => default,
        };
        if (tree != null)
        {
            RoomFlowBHTreeLogger.logd(message);
            runningQueue.Enqueue(tree);
        }
    }

    private void ResetMono()
    {
        Rnd.SetSeed(seed);
        nowRunningBehaviour = null;
        runningQueue.Clear();
    }
}
