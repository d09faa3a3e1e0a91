namespace DuridaRuvir;

/// <summary>
/// A window over everything else that wants an answer. It comes and goes with a motion, may hide something meanwhile, and takes the back
/// key before any screen does.
/// </summary>
public abstract class Dialog : Component
{
    protected UICamera canvas = null!;
    /// <summary>The window's way in and out.</summary>
    protected Tween tsWindow = null!;
    /// <summary>Hidden while the dialog is open.</summary>
    protected Node? m_goHideUnhide;
    /// <summary>Not yet answered. It may still be seen going.</summary>
    private bool isOpen;
    private double openedAt;

    public bool IsOpen() => isOpen;
    public bool IsTweening() => tsWindow.IsPlaying;
    protected abstract bool ShouldCLoseOnEscapeKey();
    /// <summary>The back key: the answer that changes nothing.</summary>
    protected abstract void OnBtnX();

    protected override void Wake() => Node.SetActive(false);

    public virtual void Open()
    {
        m_goHideUnhide.OrNull()?.SetActive(false);
        (isOpen, openedAt) = (true, Time.RealTime);
        Node.SetActive(true);
        canvas.ToFront();
        DialogService.Get().DialogOpened(this);
    }

    public virtual void Close()
    {
        isOpen = false;
        ShowHidden();
        DialogService.Get().DialogClosed(this);
    }

    protected void ShowHidden()
    {
        m_goHideUnhide.OrNull()?.SetActive(true);
        m_goHideUnhide = null;
    }

    protected override void Update()
    {
        if (!isOpen || !ShouldCLoseOnEscapeKey() || !Input.Released(Key.Escape)) return;
        Input.Consume(Key.Escape); // not for the screen below
        if (!GlobalsBase.IsSecondBack(openedAt)) OnBtnX();
    }

    protected void PlayTweens(bool forwards)
    {
        int fps = UtilExt.GetFPSSet();
        UtilExt.SetFullFPS();
        canvas.Enabled = forwards;
        tsWindow.Finished = () =>
        {
            UtilExt.SetFPS(fps);
            if (!forwards) Node.SetActive(false);
        };
        tsWindow.Factor = forwards ? 0 : 1;
        tsWindow.Play(forwards);
    }
}
