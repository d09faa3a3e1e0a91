namespace DuridaRuvir;

/// <summary>The focus: two posts and a bar around a button, open at the foot. Seen only while keys or pad are in use.</summary>
public sealed class GoalFrame : Widget
{
    protected override void Draw(UIPainter painter) { }
}
