using System;
using System.Collections.Generic;
using System.Diagnostics;
using Common;
using GameLogic;
using Lockstead;
using Lockstead.Physics2D;

/// <summary>Stands beside a run and counts what should never happen in one.</summary>
/// <remarks>It only reads, and never asks a room's physics: that would order what shots meet there, and be another run than its record.</remarks>
internal sealed class Watcher
{
    /// <summary>Half a second, in which nobody can have seen what hurts him.</summary>
    private const uint Arrival = 15;

    /// <summary>After so long in a wall one is stuck; pushes and leaps last less.</summary>
    private const uint Stuck = 90;

    /// <summary>So long a choice may be owed, and loot may fly about, before somebody wonders.</summary>
    private const uint Patience = 150;

    /// <summary>Of one kind in a run.</summary>
    private const int Told = 20;

    /// <summary>No picture holds a hero and what is farther from him.</summary>
    private const float Beside = 16, Above = 11.2f;

    /// <summary>How far a blow may reach beyond the body that strikes it.</summary>
    private const float Reach = 2.5f;

    /// <summary>What a fallen ghost is healed by when the run is over comes too late, and the log says so.</summary>
    private const string TooLate = "游戏状态结束了还尝试复活";

    /// <summary>Whoever has used up his second life feels every blow twice, and knows it.</summary>
    private const int Glued = 100019;

    /// <summary>From where one stands to what one can use.</summary>
    private static readonly FP arm = 1.5f;

    private readonly Dictionary<Actor, Past> known = [];
    private readonly Dictionary<AssetUnit, LSVector2> loot = [];
    private readonly HashSet<Scene> walked = [];

    /// <summary>Shots that came out of the dying, or out of the place of who was gone.</summary>
    private readonly Dictionary<int, bool> late = [];

    /// <summary>The newest unit. On each floor their numbers begin anew.</summary>
    private int newest;
    private int floor;

    private Scene room;
    private uint quiet;
    private bool fought, isRulerDead, isByDead;

    public Watcher(Counts counts)
    {
        counts.LifeChanged += OnLifeChanged;
        counts.Counted += OnCounted;
        Log.MessageReceived += OnMessage;
    }

    /// <summary>By what has happened.</summary>
    public Dictionary<string, Oddity> Found { get; } = [];

    private static GameManager Game => GameManager.Instance;

    private bool IsDecided => fought && !room.monsters.Exists(static monster => monster.IsAlive);

    /// <summary>After every frame.</summary>
    public void Look()
    {
        if (Game.GetLocalPlayer() is not { Scene: { } here })
        {
            return;
        }

        if (room != here)
        {
            (room, quiet, fought) = (here, 0, false);
            loot.Clear();
        }

        foreach (var player in Game.allPlayers)
        {
            if (player.Scene != null)
            {
                LookAt(player);
            }
        }

        foreach (var monster in room.monsters)
        {
            fought |= monster.IsAlive;
            isRulerDead |= !Game.IsInGameOver && monster is { IsAlive: false, IsApparentDeath: false, Data.actorType: ActorType.Boss } && LogicSceneChangeManager.Instance.IsEndLevel;
            if (PastOf(monster).IsStuck(monster))
            {
                Note("stuck in a wall: " + NameOf(monster), 1);
            }
        }

        LookForLateShots();
        LookForLoot();
        Game.allPlayers.ForEach(player => PastOf(player).Place = player.Position);
        room.monsters.ForEach(monster => PastOf(monster).Fallen += monster.IsAlive ? 0 : 1);
        quiet = room.CurrentState == DungeonRoomState.Cleaned ? quiet + 1 : 0;
        if (quiet == Patience && walked.Add(room))
        {
            WalkAbout(Game.GetLocalPlayer());
        }
    }

    /// <summary>The run is over, or will not end.</summary>
    public void End(GameOverType? end)
    {
        Log.MessageReceived -= OnMessage;
        if (end == null)
        {
            Note("the run does not end", 1, isFault: true);
        }
        else if (end == GameOverType.GameOver && isRulerDead)
        {
            Note("the run is lost after its last king is dead", 1);
        }
    }

    private void LookAt(Player player)
    {
        var (past, attributes) = (PastOf(player), player.Attr);
        if (past.Scene != player.Scene)
        {
            // On a new floor he is given what he had only now.
            (past.Scene, past.CameIn, past.Life, past.Coins) = (player.Scene, Game.GetFrameNum(), 0, 0);
        }

        if (player.IsAlive && past.MostLife <= attributes.ClampMaxHp && past.Life - attributes.Hp > past.Lost)
        {
            Note("life gone without a word", past.Life - attributes.Hp - past.Lost);
        }

        if (past.Coins - attributes.Coins > past.Spent)
        {
            Note("coins gone without a word", past.Coins - attributes.Coins - past.Spent);
        }

        if (past.WasAlive && !player.IsAlive && isRulerDead)
        {
            Note("fallen after the last king is dead", 1);
        }

        if (past.IsStuck(player))
        {
            Note("stuck in a wall: a player", 1);
        }

        past.Owed = player.LeftChooseChipCount > 0 && player.IsAlive && !ChoiceProcessManager.Instance.NeedWaitChoiceProcess() ? past.Owed + 1 : 0;
        if (past.Owed == Patience)
        {
            Note("a choice that does not come", 1);
        }

        (past.Life, past.MostLife, past.Coins, past.Lost, past.Spent, past.WasAlive) = (attributes.Hp, attributes.ClampMaxHp, attributes.Coins, 0, 0, player.IsAlive);
    }

    private Past PastOf(Actor actor)
    {
        if (!known.TryGetValue(actor, out var past))
        {
            known[actor] = past = new Past { CameIn = Game.GetFrameNum() };
            actor.onReceiveDamageBeforeCalculate += OnStrike;
            actor.getFinalDamageValueAfterCalculate += actor is Player ? OnHit : OnMonsterHit;
        }

        return past;
    }

    /// <summary>Whoever is struck may strike back, before the blow is told.</summary>
    private void OnStrike(AttackInfo info) => isByDead = info.damage.Source is Monster { IsAlive: false };

    private void OnHit(int harm, Actor actor, AttackInfo info)
    {
        if (harm <= 0 || info.isHeal)
        {
            return;
        }

        var (player, by, with) = ((Player)actor, info.damage.Source, CarrierOf(info));
        var what = NameOf(with, by);

        // Marks and curses strike in the name of whoever has them.
        var isMark = info.debuffID != 0 || (with == player && info.damageType == DamageType.None);
        NoteMoment(player, isMark ? "a mark or a curse" : what, harm);
        if (isMark || with == null)
        {
            return;
        }

        if (by is Monster)
        {
            NoteBlow(player, with, by, harm, info.damageType);
        }

        if (by == player || by?.Owner == player)
        {
            Note("hurt by himself: " + what, harm, isFault: true);
        }
        else if (by is Player || by?.Owner is Player)
        {
            Note("hurt by a friend: " + what, harm, isFault: true);
        }
        else if (StandIn(player, with, info) is { } own)
        {
            Note($"hurt from afar through what is his own: {own.GetType().Name} by {what}", harm, isFault: true);
        }

        // Some burst when they die.
        if (isByDead && with == by && info.damageType != DamageType.Explode)
        {
            Note("hurt by the dead: " + what, harm);
        }

        // Where a blast was that no shot has brought, nobody tells.
        if (info.damageType == DamageType.Explode && info.fromProjectile == null)
        {
            return;
        }

        if (IsUnseen(player, with))
        {
            Note("hurt by what nobody sees: " + what, harm);
        }
        else if (by != null && IsUnseen(player, by))
        {
            Note("shot at by somebody whom nobody sees: " + what, harm);
        }
    }

    /// <summary>A blast without a shot is a fuse that he has had on him.</summary>
    private void NoteBlow(Player player, DungeonUnit with, DungeonUnit by, int harm, DamageType type)
    {
        if (with == by ? by.MarkDestroy && type != DamageType.Explode : late.TryGetValue(with.UnitId, out var isGone) && isGone)
        {
            Note("hurt by what began after its owner was gone: " + NameOf(with, by), harm);
        }
        else if (late.ContainsKey(with.UnitId))
        {
            Note("hurt by what the dying sent: " + NameOf(with, by), harm);
        }

        harm /= player.BuffContainer.Holds(Glued) ? 2 : 1;
        if (harm * 2 >= player.Attr.ClampMaxHp)
        {
            Note($"{(harm < player.Attr.ClampMaxHp ? "half a" : "a whole")} life at one blow: {NameOf(with, by)}", harm);
        }
    }

    private void OnMonsterHit(int harm, Actor monster, AttackInfo info)
    {
        var (by, with) = (info.damage.Source, CarrierOf(info));
        if (harm <= 0 || info.isHeal || info.debuffID != 0 || with == null || with == monster)
        {
            return;
        }

        if (by is Monster other)
        {
            Note($"a monster hurt by {(other == monster ? "itself" : "another")}: {NameOf(monster)} by {NameOf(with, by)}", harm);
        }
        else if (StandIn(monster, with, info) is { } own)
        {
            Note($"a monster hurt from afar through what is its own: {own.GetType().Name} of {NameOf(monster)}", harm);
        }
    }

    /// <summary>A blast is where the shot was that burst, if one did.</summary>
    private static DungeonUnit CarrierOf(in AttackInfo info) => info.fromProjectile ?? info.damage.Current ?? info.damage.Source;

    /// <summary>When nobody should lose life.</summary>
    private void NoteMoment(Player player, string what, int harm)
    {
        if (ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
        {
            Note("hurt while somebody chooses: " + what, harm);
        }

        if (player.blockInput.IsTrue)
        {
            Note("hurt while he is held: " + what, harm);
        }

        if (known.TryGetValue(player, out var past) && Game.GetFrameNum() - past.CameIn < Arrival)
        {
            Note("hurt within half a second of coming in: " + what, harm);
        }

        if (isRulerDead)
        {
            Note("hurt after the last king is dead: " + what, harm);
        }
        else if (room == player.Scene && IsDecided)
        {
            Note("hurt after a room's last fight: " + what, harm);
        }
    }

    private void OnLifeChanged(Player player, int loss)
    {
        if (loss <= 0 || !known.TryGetValue(player, out var past))
        {
            return;
        }

        past.Lost += loss;
        if (Game.allPlayers.Exists(friend => friend.Rescuer == player) || player.BuffContainer.GetAllBuff().Exists(static buff => buff is DeBuffReduceHP))
        {
            // He gives of his own, or has a leak.
            return;
        }

        // Blows tell of themselves; of all else only the calls say what it was.
        foreach (var frame in new StackTrace(2).GetFrames())
        {
            if (frame.GetMethod() is not { DeclaringType: { } type } method || method.Name == nameof(Actor.ReceiveDamageInfo))
            {
                return;
            }

            if (!type.IsAssignableFrom(typeof(Player)) && type != typeof(PlayerAttribute))
            {
                Note("life lost without a blow: " + type.Name, loss);
                NoteMoment(player, type.Name, loss);
                return;
            }
        }
    }

    private void OnCounted(Player player, string name, int amount)
    {
        if (player != null && name == "stat_OneGameSpendCoin" && known.TryGetValue(player, out var past))
        {
            past.Spent += amount;
        }
    }

    private void OnMessage(string message, string stack, LogType type)
    {
        if (type is LogType.Error or LogType.Assert or LogType.Exception && !message.StartsWith(TooLate, StringComparison.Ordinal))
        {
            Note("an error: " + message.Split('\n')[0], 1, isFault: true);
        }
    }

    /// <summary>Something of his that was struck in his place, while he stood out of reach.</summary>
    private static DungeonUnit StandIn(Actor actor, DungeonUnit with, in AttackInfo info)
    {
        var gap = Gap(with, actor);
        if (gap < Reach || with is Laser)
        {
            return null;
        }

        // What hurts at a touch also meets shots.
        var isTouch = info.damage.FromType == DamageFromType.Trap && with is not Projectile;
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            if (units.GetValue(i) is { } unit and not IDestructible && unit.Owner == actor && unit.Scene == actor.Scene && Gap(with, unit) < Math.Min(Reach, gap - 1)
                && unit.ColliderList.Exists(collider => collider.GetInParent<IDestructible>() == actor
                    && (GameLogic.MethodExtension.LayerInMask(collider.layer, GameManager.HitboxLayerMask) || (isTouch && Gap(with, unit) == 0))))
            {
                return unit;
            }
        }

        return null;
    }

    /// <summary>Between their boxes; what has none is a point.</summary>
    private static float Gap(DungeonUnit one, DungeonUnit other)
    {
        var (a, b) = (BoxOf(one), BoxOf(other));
        var x = Math.Max(0, Math.Max((a.LowerBound.x - b.UpperBound.x).AsFloat(), (b.LowerBound.x - a.UpperBound.x).AsFloat()));
        var y = Math.Max(0, Math.Max((a.LowerBound.y - b.UpperBound.y).AsFloat(), (b.LowerBound.y - a.UpperBound.y).AsFloat()));
        return MathF.Sqrt((x * x) + (y * y));
    }

    private static AABB BoxOf(DungeonUnit unit)
    {
        var box = new AABB(unit.BodyPosition, unit.BodyPosition);
        foreach (var collider in unit.ColliderList)
        {
            // What a device watches is broader than its body.
            if (collider.layer != GameManager.TriggerLayer || unit is DynamicUnit)
            {
                var bound = collider.GetBound();
                box = new AABB(LSVector2.Min(box.LowerBound, bound.LowerBound), LSVector2.Max(box.UpperBound, bound.UpperBound));
            }
        }

        return box;
    }

    private static bool IsUnseen(Player player, DungeonUnit unit)
    {
        var way = unit.Position - player.Position;
        return unit is not Laser && (Math.Abs(way.x.AsFloat()) > Beside || Math.Abs(way.y.AsFloat()) > Above) && Gap(unit, player) > Reach;
    }

    /// <summary>Those that come out of a body, or of its place, later than what it had sent when it fell. Splinters come out of a shot that was seen.</summary>
    private void LookForLateShots()
    {
        if (floor != LogicSceneChangeManager.Instance.Episode)
        {
            (floor, newest) = (LogicSceneChangeManager.Instance.Episode, 0);
            late.Clear();
        }

        var (units, last) = (DungeonUnitManager.Units, newest);
        for (var i = units.Count - 1; i >= 0 && units.GetValue(i) is var unit && unit.UnitId > last; i--)
        {
            newest = Math.Max(newest, unit.UnitId);
            if (unit is not Actor && unit.Owner is Monster { IsAlive: false } owner && (owner.MarkDestroy || PastOf(owner).Fallen > 1) && LSVector2.Distance(unit.Position, owner.Position) < arm)
            {
                late[unit.UnitId] = owner.MarkDestroy;
            }
        }
    }

    /// <summary>Coins and hearts that are gone though nobody was near. Who dashes has been elsewhere a frame ago.</summary>
    private void LookForLoot()
    {
        foreach (var (unit, place) in loot)
        {
            if (unit.MarkDestroy)
            {
                loot.Remove(unit);
                if (!Game.allPlayers.Exists(player => LSVector2.Distance(player.Position, place) < 2 || LSVector2.Distance(PastOf(player).Place, place) < 2))
                {
                    Note("loot gone untouched: " + unit.Data.data.identifyName, 1);
                }
            }
        }

        foreach (var unit in room.allAssetUnit)
        {
            if (unit.IsTakenAtTouch)
            {
                loot[unit] = unit.Position;
            }
        }
    }

    /// <summary>From where he stands, round all that is in the way: can he come to everything that there is to use?</summary>
    private void WalkAbout(Player player)
    {
        var ground = GroundMaterialDatabase.Instance.GroundMask;
        var start = room.WorldToCoordinate(player.Position);
        var (open, seen) = (new Queue<OvPathfinding.Coordinate>([start]), new HashSet<OvPathfinding.Coordinate> { start });
        while (open.TryDequeue(out var cell))
        {
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1)])
            {
                var next = new OvPathfinding.Coordinate(cell.X + x, cell.Y + y);
                if (room.PassableWorld(next, ground) && seen.Add(next))
                {
                    open.Enqueue(next);
                }
            }
        }

        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            if (units.GetValue(i) is InteractableDungeonUnit { MarkDestroy: false } unit && unit.Scene == room && unit.CanUse(player)
                && !room.GetGridsInCircle(unit.Position, arm, ground).Exists(place => seen.Contains(room.WorldToCoordinate(place + (LSVector2.one * (room.sceneData.mapData.cellSize / 2))))))
            {
                Note($"cannot be reached: {unit.GetType().Name}", 1);
            }
        }
    }

    /// <param name="isFault">Whatever else happened, nobody could be told why this had to be.</param>
    private void Note(string kind, int harm, bool isFault = false)
    {
        if (!Found.TryGetValue(kind, out var oddity))
        {
            Found[kind] = oddity = new Oddity { IsFault = isFault };
        }

        oddity.Times++;
        oddity.Sum += harm;
        if (oddity.Frames.Count < Told)
        {
            oddity.Frames.Add(Game.GetFrameNum());
        }

        if (harm > oddity.Worst)
        {
            (oddity.Worst, oddity.Frame, oddity.Room) = (harm, Game.GetFrameNum(), room?.nameKey);
        }
    }

    private static string NameOf(DungeonUnit with, DungeonUnit by = null)
    {
        var name = with switch
        {
            null => "nobody",
            Monster monster => Run.NameOf(monster),
            Projectile shot => "shot " + shot.Data.DataId,
            _ => with.GetType().Name,
        };
        return by == null || by == with ? name : $"{name} of {NameOf(by)}";
    }

    /// <summary>The worst of its kind, and how often there was one.</summary>
    internal sealed class Oddity
    {
        public bool IsFault { get; init; }
        public int Times { get; set; }
        public int Sum { get; set; }
        public int Worst { get; set; }
        public uint Frame { get; set; }
        public string Room { get; set; }

        /// <summary>The first ones.</summary>
        public List<uint> Frames { get; } = [];
    }

    /// <summary>What was known of somebody a frame ago.</summary>
    private sealed class Past
    {
        /// <summary>Within a step of whoever only leans against a wall is free ground.</summary>
        private static readonly LSVector2[] around = [LSVector2.zero, LSVector2.left / 2, LSVector2.right / 2, LSVector2.up / 2, LSVector2.down / 2];

        private uint inWall;
        private LSVector2 stood;

        public Scene Scene { get; set; }
        public LSVector2 Place { get; set; }
        public uint CameIn { get; set; }
        public int Life { get; set; }
        public int MostLife { get; set; }
        public int Coins { get; set; }
        public int Lost { get; set; }
        public int Spent { get; set; }
        public uint Owed { get; set; }
        public bool WasAlive { get; set; }

        /// <summary>Frames since a monster fell.</summary>
        public int Fallen { get; set; }

        public bool IsStuck(Actor actor)
        {
            // Who rests beside a pillar is free to go, and whoever is frozen in the middle of a leap hangs there.
            var isHeld = actor.Position == stood && actor is not Player { inputData.moveDegree.RawValue: < 0 };
            stood = actor.Position;
            inWall = isHeld && actor is { IsAlive: true, Hidden: false, InFreeze: false, Scene.isInit: true } && Array.TrueForAll(around, way => IsWall(actor.Scene, actor.Position + way)) ? inWall + 1 : 0;
            return inWall == Stuck;
        }

        private static bool IsWall(Scene room, LSVector2 place) => !room.IsWalkable(place, GroundMaterialDatabase.Instance.AllPassMask);
    }
}
