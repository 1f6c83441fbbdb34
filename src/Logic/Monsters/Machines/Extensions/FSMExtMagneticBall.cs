/*
 * Keeps a ring of summoned monsters turning around their owner and releases them when the
 * extension is destroyed. Start summons them and marks them as held through a variable of their
 * machines, Update moves them along the ring, and Destroy has ShootBaby send the living ones
 * outward. PlaceOf gives the ring position for an index in both Start and Update.
 */
namespace GameLogic;

public class FSMExtMagneticBallData : StateMachineExtensionData
{
    public int babyNum = 8;
    [Ref(typeof(MonsterDatabase))] public int babyID;
    public FP babyRange = 1;

    /// <summary>Degrees a second.</summary>
    public FP angleSpeed = 10;

    /// <summary>What they do when they are let go.</summary>
    public string babyShootStateName = "Roll";

    /// <summary>Their machines know by this value that they are held.</summary>
    public string babyInControlVarName = "InControl";
}

/// <summary>Small ones circle the monster, and fly apart when it is gone.</summary>
public class FSMExtMagneticBall : StateMachineExtension<FSMExtMagneticBallData>
{
    /// <summary>
    /// Destroyed ones stay in the list, so that the index of the others, and with it their place on
    /// the ring, does not change.
    /// </summary>
    private readonly List<Monster> babys = [];
    private FP rotateAngle;

    private Monster Monster => (Monster)Owner.Owner;

    public override void Start()
    {
        base.Start();
        for (var i = 0; i < Data.babyNum; i++)
        {
            if (Monster.SummonMinionByData(PlaceOf(i), Data.babyID, FP.Zero, MinionType.Summon, -1) is { } baby)
            {
                baby.BodyPosition = baby.Position;
                baby.FSM.SetValue(Data.babyInControlVarName, 1);
                babys.Add(baby);
            }
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // At the default speed of 10 a full turn takes 36 seconds.
        rotateAngle += deltaTime * Data.angleSpeed;
        for (var i = 0; i < babys.Count; i++)
        {
            if (!babys[i].MarkDestroy)
            {
                babys[i].BodyPosition = PlaceOf(i);
                babys[i].SlideWith(Monster);
            }
        }
    }

    public override void Destroy()
    {
        ShootBaby();
        base.Destroy();
    }

    private LSVector2 PlaceOf(int index)
    {
        // With 8 of them the step is 45 degrees: index 2 at a rotation of 10 stands at 100
        // degrees. A babyNum of 0 does not reach this division, since neither loop then runs.
        var angle = (360 / Data.babyNum * index + rotateAngle) * LSMath.Deg2Rad;
        return Monster.BodyPosition + new LSVector2(LSMath.Cos(angle), LSMath.Sin(angle)) * Data.babyRange;
    }

    private void ShootBaby()
    {
        foreach (var baby in babys)
        {
            if (baby.IsDead)
            {
                // Whoever breaks just now would get up again.
                continue;
            }

            // Over ground on which it cannot stand it falls.
            if (!Monster.Scene.IsWalkable(baby.Position, GroundMaterialDatabase.Instance.GroundMask))
            {
                baby.FSM.ChangeToDead();
                continue;
            }

            // A roll gets its direction before MustDo starts it. It points straight out from the
            // monster: one at (3, 1) around (2, 1) rolls along (1, 0). Other kinds of state start
            // without a direction from here.
            if (baby.FSM.GetStateByName(Data.babyShootStateName) is MonsterRollAttackState roll)
            {
                roll.ForceChargeDir = (baby.BodyPosition - Monster.BodyPosition).normalized;
            }

            baby.FSM.MustDo(Data.babyShootStateName);
            baby.FSM.SetValue(Data.babyInControlVarName, 0);
            foreach (var extension in baby.FSM.Extension)
            {
                // While Enable is false, the Update of the contact damage returns early, so
                // touching a released one no longer hurts through that extension.
                if (extension is FSMExtSendDamage contact)
                {
                    contact.Enable = false;
                }
            }
        }
    }
}
