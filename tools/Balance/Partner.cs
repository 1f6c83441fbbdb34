using GameLogic;
using Lockstead;
using pto;

/// <summary>Whoever plays at the same device besides the first player, just as he does. Both help each other up when a room is quiet.</summary>
internal sealed class Partner(Job job, int seat)
{
    private const uint Pause = 15;

    /// <summary>So long two may pull at the edges of their picture, each on his own way round something, until one goes the other's.</summary>
    private const uint Patience = 600;

    private static readonly FP Apart = 5;

    private readonly Dodger dodger = new(job.Attention, seat) { UsesItems = job.UsesItems, WantsMoreChips = job is { WantsMoreChips: true, NoChips: false } };
    private readonly Errands errands = job.Errands ? new Errands(job.Leaves, job.ChangesArms) : null;
    private readonly Autopilot pilot = new(leadsOthers: false);
    private uint together;
    private bool asked;

    /// <summary>Before every frame, after the first player.</summary>
    public void Update()
    {
        var (battle, before) = (BattleData.Instance, Services.BattleLink);
        var own = battle.CurrentPlayerIndex;
        (battle.CurrentPlayerIndex, Services.BattleLink) = ((uint)seat, dodger);
        if (GameManager.Instance.GetLocalPlayer() is { Scene: not null } player)
        {
            dodger.LetGo(player);
            Follow(player, GameManager.Instance.allPlayers[0]);
            if (player.rebornSelectState == Player.RebornSelectState.SelectingReborn)
            {
                // Who was helped up may be asked again.
                if (GameManager.Instance.GetFrameNum() % Pause == 0)
                {
                    Services.BattleLink.Send(new CRelivePanel { operate = job.Relive && !asked ? CRelivePanelOperate.Relive : CRelivePanelOperate.GiveUp });
                    asked = true;
                }
            }
            else if (!HelpUp(player, dodger) && errands?.Update(player) == true)
            {
                dodger.Stand();
            }
            else
            {
                pilot.Update();
                dodger.Update(player);
            }
        }

        (battle.CurrentPlayerIndex, Services.BattleLink) = (own, before);
    }

    private void Follow(Player player, Player first)
    {
        var frame = GameManager.Instance.GetFrameNum();
        if (player.Scene != first.Scene || player.Scene.monsters.Count > 0 || LSVector2.Distance(player.Position, first.Position) < Apart)
        {
            together = frame;
        }
        else if (frame > together + Patience)
        {
            DebugOptions.SendCheatCommand($"join {first.PlayerIndex}");
        }
    }

    /// <returns>Whether he is about it. Who is nearly spent would stop at once; who has something to choose does that first, as all wait for it.</returns>
    public static bool HelpUp(Player player, Dodger dodger)
    {
        var fallen = GameManager.Instance.allPlayers.Find(other => other != player && other.NeedRescue && other.Scene == player.Scene);
        if (fallen == null || !player.CanRescue || ChoiceProcessManager.Instance.NeedWaitChoiceProcess() || player.Scene.monsters.Exists(static monster => monster.IsAlive))
        {
            return false;
        }

        if (GameManager.Instance.GetFrameNum() % Pause == 0 && fallen.Rescuer == null)
        {
            // Now from here, now from there: what lies at one's feet goes before a rescue.
            DebugOptions.SendCheatCommand($"join {fallen.PlayerIndex}");
            dodger.Press(ButtonCommandType.Rescue);
        }

        return true;
    }
}
