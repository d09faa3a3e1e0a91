namespace DuridaRuvir;

// What the store sells, at the right of the mines.
public sealed partial class UIShop
{
    /// <summary>Diamonds can be bought here.</summary>
    public static bool SellsPacks => IAPPackService.HasStore;

    private void LayOutPacks(Node at) { }

    private void ShowPacks() { }
}
