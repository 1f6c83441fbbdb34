/*
 * Keeps one number, MaxAttachNum, for each row, found by ID.
 */
namespace Brindlex.Table;

[Table(nameof(ID))]
public partial class MailMaxSizeConfig
{
    public int ID { get; set; }
    public int MaxAttachNum { get; set; }
}
