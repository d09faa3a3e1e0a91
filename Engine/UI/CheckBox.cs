namespace DuridaRuvir;

public sealed partial class CheckBox
{
    public partial bool Checked { get; set { if (field != value) { field = value; Changed?.Invoke(value); } } }
    public partial void SetWithoutNotify(bool on)
    {
        var told = Changed;
        Changed = null;
        Checked = on;
        Changed = told;
    }
}
