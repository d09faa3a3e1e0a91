namespace DuridaRuvir;

/// <summary>A mine that yields a currency over time, until it is full.</summary>
public sealed partial class Collector
{
    public string name = "", keyUpgradableCapacity = "", keyUpgradableRate = "";
    public eCurrency currency;
    public int unlocksAt, currCount, capacity, secsPerGeneration;

    public int UnlocksAt => unlocksAt;
    public bool IsFull() => currCount == capacity;
    public int GetBalance() => currCount;
    public int GetCapacity() => capacity;
    public int GetSecsPerGeneration() => secsPerGeneration;
    public int GetSecsLeftToNextGen() => 0;
    public int GetSecsLeftToAutoFill() => 0;
    public void Collect(int amtToCol) { }
}
