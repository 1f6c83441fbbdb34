using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>What a room pays when it is cleared.</summary>
public enum SceneDropType
{
    SceneDropTypeNone = 0,
    SceneDropTypeCommon = 1,
    SceneDropTypeEnergy = 2,
    SceneDropTypeItem = 3,
    SceneDropTypeCoin = 4,
    SceneDropTypeHealth = 5,
    SceneDropTypeToken = 6,
    SceneDropTypeExtension = 7,
}

/// <summary>A step of an episode's route. The rows of one id are its steps in file order, then its secret rooms.</summary>
[Table(nameof(ID), nameof(Step))]
public partial class Flow
{
    public int ID { get; set; }

    /// <summary>10000 and more marks a secret room; the number does not order the steps.</summary>
    public int Step { get; set; }

    /// <summary>How many of the candidate rooms stay on offer.</summary>
    public int Choice { get; set; }

    /// <summary>Type of a secret room, such as "SecretRoomType_1".</summary>
    public string RoomType { get; set; }

    /// <summary>Candidate rooms; the two lists below are empty or as long as this one.</summary>
    [RefersTo(typeof(RoomCollection))] public List<int> RoomCollection { get; set; }

    [RefersTo(typeof(BattlegroupCollection))] public List<int> BatllegroupCollection { get; set; }
    public List<SceneDropType> DropType { get; set; }
}
