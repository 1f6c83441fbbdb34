using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex
{
    public sealed partial class GameManager
    {
        public GameObject ShowEffect(Vector3 position, int effectID, LSVector2 direction) =>
            ShowEffect(position, EffectDatabase.Instance.Get(effectID), direction);

        public GameObject ShowEffect(Vector3 position, EffectData effect, LSVector2 direction)
        {
            if (effect == null)
            {
                return null;
            }

            var resolved = effect.Get(direction);
            var obj = ResourceCacheManager.Instance.SpawnGameoObjectByResourcePath(GameLogic.MethodExtension.AssetsPathToBuildResourcePath(resolved.path), true);
            if (obj != null)
            {
                obj.Transform.Position = position + resolved.offset.ToVector();
                obj.Transform.Rotation = resolved.rotateDegree.AsFloat();
                obj.GetOrAddComponent<AutoDestroy>().destroyDelay = effect.forceDestroyDelay;
            }

            return obj;
        }

        private void ConnectEffects()
        {
        }

        private void DisConnectEffects()
        {
        }
    }

    public sealed class HintNumberManager
    {
        public static HintNumberManager Instance { get; } = new();

        public Component ShowAt(Vector2 position, int num, HintNumberType type, bool enableDynamicRender) => null;
    }

    /// <summary>Slots of a skeleton that an equipment dresses.</summary>
    public struct EquipDisplay : ITableItem
    {
        public EquipDisplayData[] data;

        public int TableItemID { get; set; }
    }

    public struct EquipDisplayData
    {
        public string slotName;
    }

    public sealed class EquipDisplayDataAsset
    {
        private static readonly Dictionary<int, EquipDisplay> rows = new()
        {
            [1] = Row("weapon"),
            [2] = Row("weapon", "shield"),
            [3] = Row("leg_left", "leg_right", "body", "arm_shield", "arm_weapon", "head", "crown_a", "crown_b", "eyes", "hat"),
        };

        public static EquipDisplayDataAsset Instance { get; } = new();

        public EquipDisplay GetObject(int id) => rows.GetValueOrDefault(id);

        private static EquipDisplay Row(params string[] slots) => new() { data = System.Array.ConvertAll(slots, static slot => new EquipDisplayData { slotName = slot }) };
    }
}

namespace Brindlex.UI
{
    public sealed partial class UIMobileBattleHUD
    {
        public static bool InClearRoomFX => false;
    }
}
