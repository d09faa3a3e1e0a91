namespace DuridaRuvir;

/// <summary>A row whose click changes its value to the next.</summary>
public sealed class ChoiceRow : Component
{
    public Label Value { get; set; } = null!;
    public string Text { get => Value.Text; set => Value.Text = value; }
}
