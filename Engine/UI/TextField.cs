/*
 * Lets the player edit a string shown through Label, with a thin Box as caret. Clicked puts the
 * field in the static Editing slot, so at most one is open; UIInput then passes it characters
 * through Type and calls Keys once a frame until End empties the slot. Edits change _text and
 * _caret, which must stay within 0 and _text.Length, and Show copies that state to the widgets.
 */
namespace DuridaRuvir;

/// <summary>One line to type in: a click, Enter or the pad opens it, Enter submits, Escape takes the old text back.</summary>
public sealed class TextField : Component, IControl
{
    /// <summary>The field that takes typed text now.</summary>
    public static TextField? Editing { get; private set; }
    public int MaxLength { get; set; } = 100;
    public Label? Label { get; set; }
    public string Hint { get; set; } = "";
    public Action<string>? Submitted { get; set; }

    private string _text = "", _before = "";
    private int _caret;
    private Box? _line;
    private double _blink;
    /// <summary>
    /// Label's colour as the first Show found it, so the hint's fading starts from full ink each
    /// time.
    /// </summary>
    private Color? _ink;

    public string Text
    {
        get => _text;
        set
        {
            _text = value.Length > MaxLength ? value[..MaxLength] : value;
            // A shorter text would leave the caret past its end, where Insert and AsSpan throw.
            _caret = Math.Min(_caret, _text.Length);
            Show();
        }
    }

    public bool IsEditing => ReferenceEquals(Editing, this);

    protected internal override void Wake()
    {
        Node.GetOrAdd<Button>();
        Show();
    }

    protected internal override void WhenDisabled() => End(false);

    void IControl.Clicked()
    {
        if (IsEditing) return;
        // Must run before Editing changes, since End does nothing for a field that is not the open
        // one.
        Editing?.End(true);
        Editing = this;
        (_before, _caret, _blink) = (_text, _text.Length, Time.UnscaledTime);
        Show();
    }

    /// <summary>Closes the field; what was typed stays or the old text comes back.</summary>
    internal void End(bool keep)
    {
        if (!IsEditing) return;
        // Cleared before Show, which then hides the caret and may bring back the hint.
        Editing = null;
        if (!keep) _text = _before;
        Show();
    }

    internal void Type(string typed)
    {
        // Control characters, such as pasted line breaks, and whatever exceeds MaxLength are
        // dropped: with room for one, "xyz" adds "x".
        foreach (char c in typed)
            if (!char.IsControl(c) && _text.Length < MaxLength) _text = _text.Insert(_caret++, c.ToString());
        _blink = Time.UnscaledTime;
        Show();
    }

    /// <summary>Everything but typed characters. The field takes these keys, so that no screen reads them too.</summary>
    internal void Keys()
    {
        if (Input.Pressed(Key.Enter) || Input.Pressed(Key.PadA))
        {
            Input.Consume(Key.Enter);
            Input.Consume(Key.PadA);
            // Closed before Submitted runs, so a handler may open a field without this one closing
            // it again.
            End(true);
            Submitted?.Invoke(_text);
            return;
        }
        if (Input.Released(Key.Escape))
        {
            Input.Consume(Key.Escape);
            End(false);
            return;
        }
        int caret = _caret, length = _text.Length;
        foreach (var e in Input.Events)
        {
            if (e.Kind != InputKind.Down) continue;
            switch (e.Key)
            {
                case Key.Left: _caret = Math.Max(0, _caret - 1); break;
                case Key.Right: _caret = Math.Min(_text.Length, _caret + 1); break;
                case Key.Home: _caret = 0; break;
                case Key.End: _caret = _text.Length; break;
                // Steps back first, then removes there: "abc" with the caret at 2 becomes "ac"
                // with it at 1.
                case Key.Backspace when _caret > 0: _text = _text.Remove(--_caret, 1); break;
                case Key.Delete when _caret < _text.Length: _text = _text.Remove(_caret, 1); break;
                case Key.V when Input.IsDown(Key.LeftCtrl): Type(Platform.GetClipboard()); break;
                case Key.C when Input.IsDown(Key.LeftCtrl): Platform.SetClipboard(_text); break;
            }
        }
        if (caret != _caret || length != _text.Length)
        {
            _blink = Time.UnscaledTime;
            Show();
        }
        // Lit for the first half of each second since _blink, so an edit or caret move restarts it
        // lit.
        if (_line is not null) _line.Enabled = (Time.UnscaledTime - _blink) % 1 < 0.5;
    }

    private void Show()
    {
        if (!Label.Exists()) return;
        _ink ??= Label.Color;
        bool hint = _text.Length == 0 && !IsEditing;
        Label.Text = hint ? Hint : _text;
        Label.Color = hint ? _ink.Value.WithAlpha(0.55f) : _ink.Value;
        if (!IsEditing)
        {
            if (_line is not null) _line.Enabled = false;
            return;
        }
        _line ??= Label.Node.Add("Caret").Add<Box>(b => (b.Width, b.Pivot) = (2, Pivot.Left));
        var r = Label.LocalRect;
        float x = TextTools.Measure(_text.AsSpan(0, _caret), Label.Face, Label.Size, Label.Italic, Label.Tracking).X;
        (_line.Height, _line.Color, _line.Enabled) = (Label.Size * 1.2f, _ink.Value, true);
        // Unless the label resizes, the caret stops at its right edge: x 250 in a width of 200
        // gives 200.
        _line.Node.LocalPosition = new Vector3(r.X + Math.Min(x, Label.Overflow == Overflow.Resize ? x : r.Width), r.Center.Y, 0);
    }
}
