namespace DuridaRuvir;

/// <summary>A touch of cloth in the last step: the gap between the two (0 or less when they touch) and whose collider it was.</summary>
public readonly record struct ClothContact(float Distance, int Other)
{
    public Node? Owner => ClothCollider.Owner(Other);
}
