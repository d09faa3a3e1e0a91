/*
 * Reading or setting the checked state throws NotImplementedException, with or without notifying,
 * before anything is stored.
 */
namespace DuridaRuvir;

public sealed partial class CheckBox
{
    public partial bool Checked  { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public partial void SetWithoutNotify(bool on) => throw new NotImplementedException();
}
