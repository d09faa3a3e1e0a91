namespace DuridaRuvir;

/// <summary>A decision of the umpire can be looked at again, for diamonds.</summary>
public sealed partial class DRSScreen : BaseScreen
{
    public int reviewCost, iFramePlayer, iFrameUmp;

    public void OnBtnClose() { }
    public void OnBtnReview() { }
    public void OnBtnNext() { }
    public void OnBtnPrev() { }
    public void OnBtnDrsRules() { }
    public bool TryDiamondSpend() => false;
    public void StartReview() { }
    public void SetCharToFrame(Node character, int frame) { }
    public void PickRandomFrame(Node character, out int frame) => frame = 0;
    public void UpdateCharCameraRects() { }
}
