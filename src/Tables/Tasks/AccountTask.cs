using System.Collections.Generic;

namespace Brindlex.Table;

[Table("F4E4F9A50FF878DAC16E202339B28773")]
public partial class AccountTask
{
    public int ID { get; set; }
    public string Task { get; set; }
    public TaskCondition Condition { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> AwardItems { get; set; }
    public int SendMailID { get; set; }
}
