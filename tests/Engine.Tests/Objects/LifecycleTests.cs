/*
 * Checks when component callbacks run, what a copied template shares with its source, how a new
 * parent affects placement, and when routines stop. The app runs headless and moves on only when a
 * test calls App.Step, so each step is one known frame. Recorder writes one word from each
 * callback into the shared static log, and the tests compare that log with the expected order.
 * xUnit builds a new instance of the class for each test, so the constructor empties the log
 * before each one. Links holds references, a list and an event, by which a copy can be told from
 * its template.
 */
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class LifecycleTests
{
    /// <summary>
    /// Static because the nested Recorder and the static local routine write to it without a test
    /// instance. Tests of one class run one after another in xUnit, so their words do not mix.
    /// </summary>
    private static readonly List<string> log = [];

    public LifecycleTests()
    {
        App.Headless();
        log.Clear();
    }

    [Fact]
    public void CallbacksComeInOrderAndOnlyWhileActive()
    {
        var obj = new GameObject("a");
        // Switched off before the component is added, so that even awake is held back and the step
        // below leaves the log empty.
        obj.SetActive(false);
        obj.AddComponent<Recorder>();
        App.Step();
        Assert.Empty(log);

        obj.SetActive(true);
        App.Step();
        obj.SetActive(false);
        App.Step();
        obj.SetActive(true);
        App.Step();
        // Destroying marks the object dead at once, but its last callbacks wait for the next step.
        // That is why Alive is false while "destroy" is still missing from the log.
        GameObject.Destroy(obj);
        Assert.False(obj.Alive);
        Assert.DoesNotContain("destroy", log);
        App.Step();
        // Awake and start come once; the second activation adds only enable, and the step spent
        // inactive adds nothing.
        Assert.Equal("awake enable start update late disable enable update late update late disable destroy", string.Join(' ', log));
    }

    [Fact]
    public void AnObjectMadeByTheSessionStartsBeforeItsFirstUpdate()
    {
        // The object is born inside the first frame, and that single step must still bring start
        // before update.
        App.On(Stage.Session, () =>
        {
            if (GameTime.Frame == 1)
            {
                new GameObject("a").AddComponent<Recorder>();
            }
        });
        App.Step();
        Assert.Equal("awake enable start update late", string.Join(' ', log));
    }

    [Fact]
    public void CopiesPointIntoThemselvesAndShareNoLists()
    {
        var outside = new GameObject("outside");
        var template = Templates.Build(() =>
        {
            var root = new GameObject("root");
            var links = root.AddComponent<Links>();
            links.Inner = new GameObject("inner", root.Transform).AddComponent<Recorder>();
            links.Outer = outside;
            links.All.Add(links.Inner);
            // Subscribed on the template only: raising the event on a copy must not reach this
            // handler.
            links.Changed += () => log.Add("changed");
            return root;
        });
        Assert.Empty(log);

        var copy = GameObject.Instantiate(template).GetComponent<Links>();
        Assert.Equal("awake enable", string.Join(' ', log));
        Assert.Same(copy.Transform.Find("inner").GameObject, copy.Inner.GameObject);
        Assert.Same(copy.Inner, Assert.Single(copy.All));
        Assert.Same(outside, copy.Outer);
        copy.All.Clear();
        Assert.Single(template.GetComponent<Links>().All);
        copy.Raise();
        Assert.DoesNotContain("changed", log);
    }

    [Fact]
    public void ReparentingKeepsThePlaceInTheWorld()
    {
        var parent = new GameObject("p").Transform;
        parent.LocalPosition = new Vector3(3, 1, 2);
        parent.LocalRotation = 90;
        parent.LocalScale = new Vector2(2, 2);
        var child = new GameObject("c").Transform;
        child.LocalPosition = new Vector3(5, 5, 1);
        // The local values make up for the parent: 90 - 90 degrees gives a world rotation of 0,
        // and a scale of 2 * 0.5 gives 1.
        child.SetParent(parent);
        Assert.True(Vector3.Distance(new Vector3(5, 5, 1), child.Position) < 1e-4);
        Assert.Equal(0, child.Rotation, 3);
        Assert.Equal(-90, child.LocalRotation, 3);
        Assert.Equal(0.5f, child.LocalScale.X, 3);

        parent.LocalPosition += new Vector3(1, 0, 0);
        Assert.Equal(6, child.Position.X, 3);
    }

    [Fact]
    public void RoutinesWaitAndEndWithTheirObject()
    {
        var recorder = new GameObject("a").AddComponent<Recorder>();
        log.Clear();
        // The routine runs up to its first yield within this call, so "0" is logged before any
        // step.
        recorder.StartRoutine(Steps());
        Assert.Equal(["0"], log);
        App.Step(0.1f);
        Assert.Contains("1", log);
        // The wait of 0.3 begins in the step that logs "1". After 0.2 it still holds, and after
        // 0.4 it is over.
        App.Step(0.2f);
        Assert.DoesNotContain("2", log);
        App.Step(0.2f);
        Assert.Contains("2", log);
        recorder.GameObject.SetActive(false);
        App.Step(0.2f);
        Assert.DoesNotContain("3", log);

        static IEnumerator<Wait> Steps()
        {
            log.Add("0");
            yield return Wait.NextFrame;
            log.Add("1");
            yield return Wait.Seconds(0.3f);
            log.Add("2");
            yield return Wait.NextFrame;
            log.Add("3");
        }
    }

    private sealed class Recorder : Component
    {
        protected override void Awake() => log.Add("awake");

        protected override void OnEnable() => log.Add("enable");

        protected override void Start() => log.Add("start");

        protected override void Update() => log.Add("update");

        protected override void LateUpdate() => log.Add("late");

        protected override void OnDisable() => log.Add("disable");

        protected override void OnDestroy() => log.Add("destroy");
    }

    private sealed class Links : Component
    {
        public List<Component> All = [];
        public Component Inner;
        public GameObject Outer;

        public event System.Action Changed;

        public void Raise() => Changed?.Invoke();
    }
}
