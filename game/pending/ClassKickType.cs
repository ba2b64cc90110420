public partial class ClassKickType;
