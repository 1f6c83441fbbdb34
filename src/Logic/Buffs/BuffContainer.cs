namespace GameLogic;

/// <summary>The buffs of one actor, in the order they came.</summary>
public partial class BuffContainer(Actor owner)
{
    private readonly List<SimpleBuff> buffList = [];

    public bool Pause { get; set; }

    public Actor Owner { get; } = owner;

    public void AddBuff(int buffDataID, BuffExtraEnhance enhance, TransmitDamageData setDmg, bool sendChangeEvent) { }

    public void OnUpdate(FP deltaTime) { }

    public void OnEnterScene(Scene oldScene, Scene newScene) { }

    public void RemoveBuffByID(int buffID, bool sendChangeEvent) { }

    public void ClearBuff(int number, BuffClearLevel clearLevel, int clearType, bool sendChangeEvent) { }

    public void ClearAllBuff(BuffClearLevel clearLevel, int clearType, bool sendChangeEvent) { }

    public List<SimpleBuff> GetAllBuff() => buffList;

    public List<BuffSaveData> Save() => [];

    public void RestoreAfterStart(List<BuffSaveData> records) { }
}
