namespace DuridaRuvir;

/// <summary>Lets the rigid body of its node feel the cloth that it touches.</summary>
public sealed class ClothRigidBody : Component;
