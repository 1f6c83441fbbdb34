namespace GameLogic;

/// <summary>Several simple buffs under one id. Each is held by itself; composed ones among them are passed over.</summary>
public class ComposeBuffData : BuffData
{
    public string name;
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];

    public override List<SimpleBuffData> GetSimpleBuff()
    {
        var simple = new List<SimpleBuffData>();
        foreach (var id in buffs ?? [])
        {
            if (BuffDatabase.Instance.Get(id) is SimpleBuffData buff)
            {
                simple.Add(buff);
            }
        }

        return simple;
    }

    public override bool ContainBuffID(int id) => buffs != null && Array.IndexOf(buffs, id) >= 0;
}

public class ComposeBuff : Buff<ComposeBuffData>;
