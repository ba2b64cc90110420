/*
 * Instantiates a template chosen by its index in prefabs, with an overload that also sets the
 * scale; OnCreate stores the component in a Singleton, through which instance reaches it.
 */
using Oathfield.Tools;

namespace Drel;

/// <summary>Puts a copy of one of its templates anywhere.</summary>
public class drel_test_controller : ToolComponent
{
    public Template[] prefabs = [];

    public static drel_test_controller? instance
    {
        get => Singleton<drel_test_controller>.Value;
        private set => Singleton<drel_test_controller>.Value = value;
    }

    /// <summary>
    /// An index outside prefabs throws.
    /// </summary>
    public void CrateObject(int _index, Vector3 _position, Quaternion _rotation) => prefabs[_index].Instantiate(_position, _rotation);

    public void CrateObject(int _index, Vector3 _position, Quaternion _rotation, Vector3 _scale) =>
        prefabs[_index].Instantiate(_position, _rotation).LocalScale = _scale;

    protected override void OnCreate() => instance = this;
}
