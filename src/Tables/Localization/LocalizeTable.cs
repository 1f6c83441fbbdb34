namespace Brindlex.Table;

/// <summary>Texts of the tables. The id is the checksum of the key, as an unsigned number.</summary>
[Table("D3C7985B951167DA4D383A816399217B")]
public partial class LocalizeTable
{
    public long ID { get; set; }
    public string Key { get; set; }
    public string schinese { get; set; }
    public string tchinese { get; set; }
    public string english { get; set; }
    public string japanese { get; set; }
}
