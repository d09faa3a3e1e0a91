namespace DuridaRuvir;

/// <summary>
/// One message of a lesson over whatever is on the screen: a bubble, and a hand or arrow that follows its target. While the player is to
/// press the target, nothing else answers. Out of sight of its target it is not there, and blocks nothing.
/// </summary>
public sealed partial class UITutorial : Component
{
    private const float HandSecs = 0.3f, HoleMargin = 6, HandRoom = 124;

    private static UITutorial? instance;

    private TutorialMessage? msg;
    private Node? target;
    private double shownAt, buttonsAt, lastSeen;
    private int nTouchMaskTaps, nWaitMaskTaps;
    /// <summary>Between two messages nothing answers, except the question whether to go on.</summary>
    private bool blocks;

    /// <summary>A message has come and not gone, be its target in sight or not.</summary>
    public static bool HasMessage => instance is { msg: not null };
    /// <summary>A message is to be seen: it has the screen for itself.</summary>
    public static bool IsOpen() => (HasMessage || IsBlockTouches()) && instance!.canvas.Visible;
    public static bool IsBlockTouches() => instance is { blocks: true };

    // ---- the target

    /// <summary>The topmost piece of that path that the player can see and nothing covers; null for none.</summary>
    public static Node? FindTarget(TutorialMessage msg)
    {
        for (int i = UICamera.Active.Count - 1; i >= 0; i--)
        {
            var c = UICamera.Active[i];
            if (c == instance.OrNull()?.canvas || c.Order >= CanvasOrder.Dialog || !c.Visible) continue;
            if (msg.goToPointCamera.Length > 0 && c.Node.Name != msg.goToPointCamera) continue;
            if (Find(c.Node, msg.PathToPoint, 0) is { } found) return found;
            // What lies below an open screen is out of reach.
            if (c.Enabled && c.Order > CanvasOrder.Hud) return null;
        }
        return null;
    }

    /// <summary>There is such a thing, in sight or not. Otherwise the settings name it wrongly.</summary>
    public static bool IsLaidOut(TutorialMessage msg) =>
        Scenes.Loaded.Any(s => s.Roots.Any(root => root.FindDeep(msg.PathToPoint[^1]) is not null));

    private static Node? Find(Node n, string[] path, int from)
    {
        if (!n.ActiveSelf) return null;
        if (n.Name == path[from] && ++from == path.Length) return n.IsSeen() && n.Get<Button>() is not { Interactable: false } ? n : null;
        for (int i = 0; i < n.ChildCount; i++)
            if (Find(n.Child(i), path, from) is { } found) return found;
        return null;
    }

    public static bool IsTarget(Node pressed) => instance is { msg: not null } s && s.target == pressed;

    /// <summary>On the canvas, y up. Of a button its own, as its face goes up and down; else of the first piece.</summary>
    private static Rect RectOf(Node n)
    {
        if (n.Get<Button>() is { } button) return button.Bounds;
        var piece = n.Piece()!;
        var r = piece.LocalRect;
        Vector3 a = piece.Node.TransformPoint(new Vector3(r.X, r.Y, 0)), b = piece.Node.TransformPoint(new Vector3(r.Right, r.Top, 0));
        return new Rect(a.X, a.Y, b.X - a.X, b.Y - a.Y);
    }

    // ---- coming and going

    public static void Show(TutorialMessage msg, Node? target)
    {
        if (!instance.Exists()) Scenes.Load("Tutorial");
        instance!.Open(msg, target);
    }

    protected override void Wake()
    {
        instance = this;
        Node.SetActive(false);
    }

    protected override void WhenDestroyed()
    {
        TimePause.Release(this);
        instance = null;
    }

    private void Open(TutorialMessage message, Node? piece)
    {
        (msg, target, nTouchMaskTaps, blocks) = (message, piece, 0, false);
        (canvas.Visible, canvas.Enabled) = (false, false);
        Node.SetActive(true);
        goMsg.SetActive(true);
        lblWait.Node.SetActive(false);
        lblMsg.textLoc = Loc(message.Message);
        shownAt = lastSeen = Time.RealTime;
        bool reads = message.Interaction == eTutorialInteraction.None;
        // Time to read before a press can take it away.
        buttonsAt = shownAt + ReadingSecs(lblMsg.Text.Length);
        goButtons.SetActive(false);
        goTap.SetActive(reads);
        foreach (var m in touchMask) m.Node.SetActive(!reads && piece is not null);
        btnSkip.Node.SetActive(message.iconNext && CanSkip());
        btnNext.Margin = AppSettingsService.GetBoolVal("Tutorial.SkipOnTapAnywhere", false, false) ? Far : 0;
        ts.Restart();
        SoundList.PlaySoundVariation("svShowMsg");
        Update();
    }

    private static bool CanSkip() => AppSettingsService.GetBoolVal("Tutorial.SkipAvailable", true, false)
        && (TutorialService.GetCurrTutorialAttemptCount() > 1
            || !AppSettingsService.GetBoolVal("Tutorial.SkipAvailableOnlyAfterFirstAttempt", false, false));

    private static float ReadingSecs(int letters) => !AppSettingsService.GetBoolVal("Tutorial.WaitBeforeEnablingBtns", true, false) ? 0
        : Math.Min(AppSettingsService.GetFloatVal("Tutorial.WaitBeforeEnablingBtnsDelayF", 1, false) * 0.03f * letters,
            AppSettingsService.GetFloatVal("Tutorial.WaitBeforeEnablingBtnsMaxSecs", 1.5f, false));

    /// <summary>The lesson goes on with its next message.</summary>
    public static void Close()
    {
        if (instance is not { msg: { } closed }) return;
        instance.Hide();
        if (closed.RestoreTimeScaleOnClose) TimePause.Release(instance);
        if (closed.endState == eTutorialEndState.BlockTouches) BlockTouches();
        SoundList.PlaySoundVariation("svHideMsg");
        TutorialService.Get()?.OnUITutorialClosed(closed);
    }

    public static void CloseImmediate()
    {
        if (!instance.Exists()) return;
        instance.Hide();
        TimePause.Release(instance);
    }

    private void Hide()
    {
        (msg, blocks) = (null, false);
        Node.SetActive(false);
    }

    public static void BlockTouches()
    {
        if (!instance.Exists()) return;
        var s = instance;
        (s.msg, s.blocks, s.nWaitMaskTaps) = (null, true, 0);
        s.goMsg.SetActive(false);
        s.goHand.SetActive(false);
        foreach (var m in s.touchMask) m.Node.SetActive(false);
        s.goTap.SetActive(true);
        s.lblWait.Node.SetActive(true);
        s.Node.SetActive(true);
        s.Update();
    }

    /// <summary>A message that is gone may have left the game slow, but not at a standstill.</summary>
    public static void LetTimeRun()
    {
        if (instance.Exists() && Time.TimeScale == 0) TimePause.Release(instance);
    }

    // ---- every frame

    protected override void Update()
    {
        if (blocks)
        {
            canvas.Visible = canvas.Enabled = !DialogService.Get().IsDialogActive();
            if (canvas.Visible) AskOnEscape();
        }
        if (msg is null) return;
        if (msg.goToPoint.Length > 0) target = FindTarget(msg);
        bool seen = !DialogService.Get().IsDialogActive() && (msg.goToPoint.Length == 0 || target is not null);
        if (seen != canvas.Visible) Appear(seen);
        if (!seen)
        {
            if (DialogService.Get().IsDialogActive()) lastSeen = Time.RealTime;
            else TutorialService.Get()?.OnTargetGone(Time.RealTime - lastSeen);
            return;
        }
        lastSeen = Time.RealTime;
        if (msg.Interaction == eTutorialInteraction.None && !goButtons.ActiveSelf && Time.RealTime >= buttonsAt) goButtons.SetActive(true);
        Place();
        AskOnEscape();
    }

    private static void AskOnEscape()
    {
        if (!Input.Released(Key.Escape)) return;
        Input.Consume(Key.Escape);
        TutorialService.Get()?.PromptWouldYouLikeToSkip();
    }

    private void Appear(bool seen)
    {
        (canvas.Visible, canvas.Enabled) = (seen, seen);
        // Menus live in real time; only a match has something to lose.
        if (seen && Globals.gameMode != GameMode.None) TimePause.Hold(this, msg!.setTimeScale);
        else TimePause.Release(this);
        if (seen && msg!.Interaction == eTutorialInteraction.PressButton) target?.Get<Button>()?.TakeFocus();
    }

    private void Place()
    {
        // "Next" comes later, but has its room from the start: nobody's line jumps away while he reads.
        float height = lblMsg.PrintedSize.Y + 2 * Padding + (msg!.Interaction == eTutorialInteraction.None ? 76 : 0);
        bubble.Height = height;
        goButtons.LocalPosition = new Vector3(-BubbleWidth / 2 + Padding, height / 2 - Padding - lblMsg.PrintedSize.Y - 14, 0);
        lblMsg.Node.LocalPosition = new Vector3(-BubbleWidth / 2 + Padding, height / 2 - Padding, 0);
        goHand.SetActive(target is not null);
        if (target is null)
        {
            goMsg.LocalPosition = Vector3.Zero;
            return;
        }
        var r = RectOf(target);
        // The hand comes from the middle of the screen and then taps or swipes, from the side that has more room.
        var way = msg.arrowDir switch
        {
            eDirection.Up => Vector3.UnitY,
            eDirection.Down => -Vector3.UnitY,
            eDirection.Left => -Vector3.UnitX,
            eDirection.Right => Vector3.UnitX,
            _ => r.Center.X > 0 ? Vector3.UnitX : -Vector3.UnitX,
        };
        float f = Math.Min(1, (float)(Time.RealTime - shownAt) / HandSecs), edge = (way.X != 0 ? r.Width : r.Height) / 2;
        float reach = msg.Interaction switch { eTutorialInteraction.None => 0, eTutorialInteraction.PressButton => 7, _ => 40 };
        float tap = f < 1 ? 0 : reach + reach * MathF.Sin((float)(Time.RealTime - shownAt) * 7);
        goHand.LocalPosition = f * (new Vector3(r.Center, 0) - way * (edge + 12)) - way * tap;
        goHand.LocalScale = new Vector3(way.X < 0 ? -1 : 1, 1, 1);
        goHand.LocalEuler = new Vector3(0, 0, 90 * way.Y);
        PlaceBubble(r, way, edge + HandRoom, height);

        r = new Rect(r.X - HoleMargin, r.Y - HoleMargin, r.Width + 2 * HoleMargin, r.Height + 2 * HoleMargin);
        Cover(touchMask[0], -Far, r.X, -Far, Far);
        Cover(touchMask[1], r.Right, Far, -Far, Far);
        Cover(touchMask[2], r.X, r.Right, r.Top, Far);
        Cover(touchMask[3], r.X, r.Right, -Far, r.Y);

        static void Cover(Button mask, float x0, float x1, float y0, float y1)
        {
            (mask.Width, mask.Height) = (x1 - x0, y1 - y0);
            mask.Node.LocalPosition = new Vector3((x0 + x1) / 2, (y0 + y1) / 2, 0);
        }
    }

    /// <summary>Behind the hand where there is room, else on the side of the target that is farther from the middle.</summary>
    private void PlaceBubble(Rect r, Vector3 way, float hand, float height)
    {
        float x = r.Center.X - way.X * (hand + BubbleWidth / 2), y = r.Center.Y - way.Y * (hand + height / 2),
            most = Screen.CanvasHeight / 2 - 20 - height / 2;
        if (way.X != 0 && Math.Abs(x) + BubbleWidth / 2 > 630)
        {
            x = r.Center.X;
            float away = (r.Height + height) / 2 + 30, outwards = y + (y < 0 ? -away : away);
            y = Math.Abs(outwards) <= most ? outwards : y + (y < 0 ? away : -away);
        }
        if (msg!.msgPos == eTutorialMsgPos.Beside)
            (x, y) = (r.Center.X + (HandRoom + BubbleWidth) / 2, r.Center.Y - way.Y * (hand - HandRoom / 2));
        else if (msg.msgPos != eTutorialMsgPos.Auto)
            y = msg.msgPos switch { eTutorialMsgPos.Top => most, eTutorialMsgPos.Bottom => -most, _ => 0 };
        goMsg.LocalPosition = new Vector3(Math.Clamp(x, -630 + BubbleWidth / 2, 630 - BubbleWidth / 2), Math.Clamp(y, -most, most), 0);
    }

    // ---- presses

    public void OnBtnNext() => Close();

    public void OnBtnSkip()
    {
        UtilExt.GA_LogEvent("TutorialOnBtnSkip", "SkipBtn", TutorialService.GetCurrTutorialMsgName(), 0, evCode: "TuSk");
        TutorialService.Get()?.SkipTutorial();
    }

    public void OnTouchMaskTapped() => CountTap(ref nTouchMaskTaps, "Tutorial.SoftLockNTaps", 5);

    public void OnWaitMaskTapped()
    {
        if (blocks) CountTap(ref nWaitMaskTaps, "Tutorial.WaitMaskSoftLockNTaps", 8);
    }

    /// <summary>One who keeps pressing elsewhere may want to be left alone.</summary>
    private static void CountTap(ref int taps, string setting, int usual)
    {
        if (++taps < AppSettingsService.GetIntVal(setting, usual, false)) return;
        taps = 0;
        TutorialService.Get()?.TutorialMsgNotAbleToRespondToUserInteraction();
    }
}
