namespace Brindlex.Table;

/// <summary>Texts of the tables. The id is the checksum of the key, as an unsigned number.</summary>
[Table(nameof(ID))]
public partial class LocalizeTable
{
    public long ID { get; set; }
    public string Key { get; set; }
    public string schinese { get; set; }
    public string tchinese { get; set; }
    public string english { get; set; }
    public string japanese { get; set; }
}
