namespace DuridaRuvir;

/// <summary>The levels of quality side by side, to see what each costs and shows.</summary>
public sealed class dbgQualitySettings : Component
{
    private TabRow row = null!;

    protected override void Wake()
    {
        row = Node.Tabs(360, [.. Quality.Names.Select(static (name, i) => (name, (string?)null, "OnLevel" + i))]);
        Node.WithoutWords();
        Choose(Quality.Names.Length - 1);
    }

    private void OnLevel0() => Choose(0);
    private void OnLevel1() => Choose(1);
    private void OnLevel2() => Choose(2);

    private void Choose(int iQualitySetting)
    {
        UtilExt.SetGraphicsQuality(iQualitySetting);
        row.Tabs[iQualitySetting].Select();
    }
}
