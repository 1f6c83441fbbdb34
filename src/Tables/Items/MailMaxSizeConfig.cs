namespace Brindlex.Table;

[Table("6C918C91987816D6EC9AB21B4C4AD190")]
public partial class MailMaxSizeConfig
{
    public int ID { get; set; }
    public int MaxAttachNum { get; set; }
}
