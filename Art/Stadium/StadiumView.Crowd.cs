namespace DuridaRuvir;

/// <summary>The crowd wears the shirts of the match and answers it. While a choice runs it is dim and nearly still.</summary>
internal sealed partial class StadiumView
{
    private const float Choosing = 0.78f, Usual = 0.92f, Glad = 1.12f;
    /// <summary>How long a goal moves the crowd, and the winners' party: flags swing a whole number of times in both.</summary>
    private const float Short = 2.6f, Party = 3 * Short;
    /// <summary>Metres a second that the arrows on the boards run in a cheer: less than three flashes a second.</summary>
    private const float ArrowSpeed = 2;

    /// <summary>Cameras in the stands that flash in a second: usually, while a kick is on its way, and while it is enjoyed.</summary>
    private const float FewFlashes = 2.5f, KickFlashes = 16, JoyFlashes = 26;

    public Material Near = null!, Far = null!, Arrows = null!;
    public Flashes Flashes = null!;

    private float _time, _mood, _since, _left, _light = Usual;
    private bool _choice, _flight;
    private int _kits = -1;
    private Node? _winners;

    /// <summary>The player's side jumps and throws paper: <c>Broadcast("Cheer")</c>.</summary>
    public void Cheer() => Feel(1, Short);

    /// <summary>The player's side has its hands on its heads, and the guests jump: <c>Broadcast("Groan")</c>.</summary>
    public void Groan() => Feel(-1, Short);

    /// <summary>For those who won, as long as they are seen.</summary>
    public void Celebrate(Node winners)
    {
        Feel(1, Party);
        _winners = winners;
    }

    /// <summary>A picture of 12 m runs round the pitch instead of the arrows; without one they are back.</summary>
    public void DressBoards(Texture? picture) => Arrows.Texture = picture ?? OwnBoards;

    private void Feel(int mood, float seconds)
    {
        (_choice, _flight, _winners) = (false, false, null);
        // A ball off the post that goes out moves it once.
        if (mood != _mood || seconds > Short) (_mood, _since, _left) = (mood, 0, seconds);
    }

    private void MoveCrowd(bool inMatch)
    {
        // The winners' screen holds the match, not the party.
        float dt = _winners is null ? Time.DeltaTime : Time.UnscaledDeltaTime;
        Dress();
        if (Veil.IsShown) _choice = true;
        else if (_choice && !MatchFigure.StrikerWaits) (_choice, _flight) = (false, true);
        else if (_flight && MatchFigure.StrikerWaits) _flight = false;
        if (!inMatch) _choice = _flight = false;
        bool left = _winners is not null && !(_winners.Exists() && _winners.ActiveInTree);
        if (left) _winners = null;
        if (_choice || left) _left = Math.Min(_left, 0.5f);

        (_since, _left) = (_since + dt, Math.Max(0, _left - dt));
        // Nobody counts the seconds of a crowd that feels nothing: so a still menu stays the same picture.
        if (_left == 0) (_mood, _since) = (0, 0);
        if (_mood != 0 || inMatch) _time += dt * (_choice ? 0.35f : 1);
        if (_mood > 0) Arrows.TextureOffset -= new Vector2(ArrowSpeed / Boards.Repeats * dt, 0);
        float wanted = _choice || _flight ? Choosing : _mood > 0 ? Glad : Usual;
        _light = Math.Abs(wanted - _light) < 0.001f ? wanted : _light + (wanted - _light) * Math.Min(1, 5 * dt);
        (Graphics.Crowd, Graphics.CrowdLight) = (new Vector4(_time, _mood, _since, _left), _light);
        // Never while somebody chooses.
        Flashes.Go(Time.DeltaTime, !inMatch || _choice ? 0 : _mood != 0 && !MatchFigure.StrikerWaits ? JoyFlashes : _flight ? KickFlashes
            : FewFlashes);
    }

    private void Dress()
    {
        if (_kits == MatchFigure.KitsVersion) return;
        _kits = MatchFigure.KitsVersion;
        foreach (var m in (ReadOnlySpan<Material>)[Near, Far])
        {
            for (int i = 0; i < MatchFigure.Kits.Length; i++) m.SetColor(Slots[i], Cloth(MatchFigure.Kits[i]));
            m.SetColor("_Clr5", Color.Rgb(0x39458F));
            m.SetColor("_Clr6", Color.Rgb(0x6A74B4));
        }
    }

    private static readonly string[] Slots = ["_Clr1", "_Clr2", "_Clr3", "_Clr4"];

    /// <summary>No shirt in the stands rivals the goal.</summary>
    private static Color Cloth(Color c)
    {
        float luma = 0.2126f * c.R + 0.7152f * c.G + 0.0722f * c.B, down = luma > 0.80f ? 0.80f / luma : 1;
        return new Color(0.94f * c.R * down, 0.97f * c.G * down, 1.10f * c.B * down + 0.03f);
    }
}
