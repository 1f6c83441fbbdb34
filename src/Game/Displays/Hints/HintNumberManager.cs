using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows the numbers of a fight. Each kind has a template with its own colour, size and way to move.</summary>
public sealed class HintNumberManager : Component
{
    private static readonly string[] templates =
    [
        "damage_number", "damage_number_Critcal", "damage_number_Restore", "damage_number_Shield", "Hint_Number_Bomb", "Hint_Number_Energy",
        "Hint_Number_Money", "Hint_Number_Soul", "Hint_Number_Vitality", "Hint_Number_MaxHP", "damage_number_Player", "damage_number_Monster",
        "Hint_Number_WeaponCd",
    ];

    private static HintNumberManager instance;

    public static HintNumberManager Instance => instance.IsAlive() ? instance : instance = new GameObject("damage_num_manager").AddComponent<HintNumberManager>();

    /// <param name="enableDynamicRender">Covers what stands higher up, and is covered by what stands lower.</param>
    public HintNumber ShowAt(Vector2 position, int num, HintNumberType type, bool enableDynamicRender)
    {
        if ((uint)type >= (uint)templates.Length || GlobalPool.Spawn(templates[(int)type]) is not { } obj)
        {
            return null;
        }

        var number = obj.GetComponent<HintNumber>();
        number.Play(num, enableDynamicRender);
        obj.Transform.Position = new Vector3(position, 0);
        return number;
    }

    /// <summary>What it hung on, and its own movement, may have scaled it.</summary>
    public void Recycle(HintNumber number)
    {
        GlobalPool.Despawn(number.GameObject);
        number.Transform.LocalScale = Vector2.One;
    }

    protected override void Awake()
    {
        if (instance.IsAlive())
        {
            GameObject.Destroy(GameObject);
        }
        else
        {
            instance = this;
        }
    }
}
