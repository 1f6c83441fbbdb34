namespace GameLogic;

/// <summary>The candidates for a floor's secret rooms; kinds of the floor before come last.</summary>
public partial class RoomFlowCommon
{
    protected readonly List<SecretSpecialNodeData> secretRoomNodeList = [];
    private readonly List<ESecretRoomType> lastSecretRoomTypes = [];

    /// <summary>Kinds that the floor before had; the same floor comes only from the same.</summary>
    public IReadOnlyList<ESecretRoomType> LastSecretRoomTypes => lastSecretRoomTypes;

    /// <summary>False for what lies behind players who have gone on with a run in the middle of its floor.</summary>
    public virtual bool IsAhead(Scene scene) => true;

    public virtual List<ESecretRoomType> GetCurrSecretRoomTypes() => [];

    protected void UpdateLastSecretRoomTypesToFlow()
    {
        lastSecretRoomTypes.Clear();
        lastSecretRoomTypes.AddRange(LogicSceneChangeManager.Instance.CurrSecretRoomTypes);
    }

    protected void UpdateLastSecretRoomTypesToLogic()
    {
        var types = LogicSceneChangeManager.Instance.CurrSecretRoomTypes;
        types.Clear();
        types.AddRange(GetCurrSecretRoomTypes());
    }

    protected void CookSecretRoomList(OptimizedSortedDictionary<ESecretRoomType, OptionSpecialNodeData[]> secretRoomDatas, int secretRoomNum)
    {
        secretRoomNodeList.Clear();
        if (secretRoomDatas == null || secretRoomNum == 0)
        {
            return;
        }

        var reserve = new List<SecretSpecialNodeData>();
        foreach (var (type, nodes) in secretRoomDatas)
        {
            var isRepeated = lastSecretRoomTypes.Contains(type);
            var place = isRepeated ? RoomFlowRandom.Instance.RandomInt(0, reserve.Count) : 0;
            foreach (var node in nodes)
            {
                if (isRepeated)
                {
                    reserve.Insert(place, new SecretSpecialNodeData(node, type));
                }
                else
                {
                    secretRoomNodeList.Add(new SecretSpecialNodeData(node, type));
                }
            }
        }

        var missing = Math.Clamp(secretRoomNum - secretRoomNodeList.Count, 0, reserve.Count);
        secretRoomNodeList.AddRange(reserve.GetRange(0, missing));
        if (secretRoomNodeList.Count < secretRoomNum)
        {
            Log.Error("secret room is not enough ");
        }
    }
}
