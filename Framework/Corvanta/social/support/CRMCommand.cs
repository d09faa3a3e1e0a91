namespace DuridaRuvir;

/// <summary>One command of the support.</summary>
/// <param name="awsID">The player it is for.</param>
/// <param name="keys">The pieces of a preference's key, or the way to a node of the progress.</param>
/// <param name="valType">"int", "float", "bool" or "string".</param>
public sealed record CRMCommand(string awsID, eCRMCommandType type, IReadOnlyList<string> keys, string val, string valType)
{
    /// <summary>Null for what is no command.</summary>
    public static CRMCommand? Read(Json jn)
    {
        var data = jn["cmdData"];
        return Enum.TryParse(jn["cmdType"].AsText, out eCRMCommandType type) && Enum.IsDefined(type)
            ? new(jn["awsID"].AsText, type, [.. data["keys"].Items.Select(static k => k.AsText)], data["val"].AsText,
                data["valType"].AsText)
            : null;
    }

    /// <summary>For reports.</summary>
    public string GetFullName() => $"{type}-{string.Join('.', keys)}";
}
