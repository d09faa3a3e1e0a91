namespace DuridaRuvir;

/// <summary>Shows exactly one of its nodes; of a kick's marks 0 is blank, 1 scored and 2 missed.</summary>
public sealed class DisplayOneOfN : Component
{
    private int iCurr;

    public List<Node> gos { get; } = [];

    protected override void Wake() => Show(iCurr);

    public void Show(int indx)
    {
        iCurr = indx;
        for (int i = 0; i < gos.Count; i++) gos[i].SetActive(i == indx);
    }

    public void ShowBlank() => Show(0);
    public void ShowScored() => Show(1);
    public void ShowMissed() => Show(2);
    public void Reset() => Show(0);
}
