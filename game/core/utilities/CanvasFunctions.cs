/// <summary>Sets one inset of a stretched canvas rectangle at a time.</summary>
public static class FunctionRectTransformParams
{
    public static void SetLeft(this UiRect rect, float left) => rect.OffsetMin = new Vector2(left, rect.OffsetMin.Y);

    public static void SetRight(this UiRect rect, float right) => rect.OffsetMax = new Vector2(-right, rect.OffsetMax.Y);

    public static void SetTop(this UiRect rect, float top) => rect.OffsetMax = new Vector2(rect.OffsetMax.X, -top);

    public static void SetBottom(this UiRect rect, float bottom) => rect.OffsetMin = new Vector2(rect.OffsetMin.X, bottom);
}

/// <summary>Makes the options of a drop-down.</summary>
public static class FunctionDropDown
{
    public static UiOption Add(string text, Sprite? image = null) => new(text, image);
}
