/*
 * Pairs an account task's condition with its award items, whose ids TableReferences looks up in
 * the Item table.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

[Table(nameof(ID))]
public partial class AccountTask
{
    public int ID { get; set; }
    public string Task { get; set; }
    public TaskCondition Condition { get; set; }
    [RefersTo(typeof(Item))] public List<IntKeyValuePair> AwardItems { get; set; }
    public int SendMailID { get; set; }
}
