/// <summary>One kind of item in the catalogue.</summary>
public class ClassObject
{
    public string name = "";
    public int name_index;
    public int price;
    public ResourcesTexture image_res = new();
    /// <summary>The family, an <see cref="EnumObjectType"/>.</summary>
    public int type;
    /// <summary>The kind within the family; for a weapon its attack type.</summary>
    public int type2;
    public EnumObjectConditionGlobalType global_type;
    public EnumProductPriceType price_type;
    public EnumObjectConditionType condition_type;
    public EnumObjectHealthType health_type;
    public EnumWeaponMaterialType physic_material;
    public EnumWeaponMaterial physic_material2;
    public Vector3 rotation;
    public Vector3 equip_pos;
    public Vector3 equip_rot;
    public bool newest;
    /// <summary>The grids mark it as bought goods.</summary>
    public bool purchase;
    public bool dellete;
    public ResourcesTransforms res_objects = new();
    /// <summary>The stats; their meaning by family is listed in content/README.md.</summary>
    public float[] info = [];
    public bool[] value = [];
}

/// <summary>One owned item; catalogue index 0 stands for none.</summary>
public class ClassInventoryItem
{
    public int index;
    /// <summary>From 0, worn out, to 100, as new.</summary>
    public float condition = 100;
    /// <summary>Health or quantity, as the object's health type says.</summary>
    public float health = 100;
    /// <summary>The price last paid or asked.</summary>
    public int price;
    /// <summary>The record of the place where the player bought it, which takes it back for less; 0 for none.</summary>
    public int seller;

    public ClassInventoryItem Clone() => (ClassInventoryItem)MemberwiseClone();
}

/// <summary>One of the player's inventories.</summary>
public class ClassInventory
{
    public List<ClassInventoryItem> item = [];
}

/// <summary>The products of a business or a town.</summary>
public class ClassInventoryItemList
{
    public List<ClassInventoryItem> item = [];
}

/// <summary>An item together with the inventory that it lies in.</summary>
public class ClassItemInventoryType
{
    public ClassInventoryItem item = new();
    public EnumInventoryType type;
}

/// <summary>The five words for the wear of one kind of thing, from worst to best.</summary>
public class ClassObjectCondition
{
    public string name = "";
    /// <summary>How fast such things wear.</summary>
    public float condition_factor = 1;
    public EnumObjectConditionType type;
    public EnumGender gender;
    public EnumObjectCondition[] condition = [];
}

/// <summary>A group of goods that towns stock.</summary>
public class ClassProduct
{
    public string name = "";
    public EnumProduct type;
    /// <summary>The group of the town's culture that is sold along with it.</summary>
    public EnumProductType culture_product = EnumProductType.None;
    public bool add_price_count = true;
    public int count;
    public List<int> product = [];
}

/// <summary>The wares of one culture, by <see cref="EnumProductType"/>.</summary>
public class ClassCultureProduct
{
    public string name = "";
    public EnumCultureProduct type;
    public ClassClanShopObj[] product = [];
}

/// <summary>One shelf of a shop.</summary>
public class ClassClanShopObj
{
    public string name = "";
    public int[] obj = [];
}

/// <summary>One of a clan's shops.</summary>
public class ClassClanShopType
{
    public string name = "";
    public ClassClanShopObj[] type = [];
}

/// <summary>The stock at which a group of goods sells at its plain price.</summary>
public class ClassProductPrice
{
    public EnumProductPriceType type;
    public int price_count = 10;
}

/// <summary>The booty of a won battle.</summary>
public class ClassBooty
{
    /// <summary>It is waiting to be taken.</summary>
    public bool active;
    /// <summary>Its battle has been fought and won; until then it is only what a victory would bring.</summary>
    public bool won;
    public int money;
    public List<ClassInventoryItem> objects = [];
}

/// <summary>A kind of business that can be founded.</summary>
public class ClassBuisneseCreate
{
    public string name = "";
    public int name_index;
    public int profit_index;
    public int build_price;
    public int one_worker_animals;
    public int animals_index;
    public int animals_count;
    public int workers_index;
    public int workers_count;
    public int animal_productivity;
    public int product_procent;
    public ClassIntAndCount[] resources = [];
    public int[] objects = [];
    public int[] food = [];
    public int[] products = [];
}

/// <summary>So many of one catalogue object.</summary>
public class ClassIntAndCount
{
    public int value;
    public int count;
}

/// <summary>A business that is bought ready-made.</summary>
public class ClassBisnes
{
    public int price;
    public int profit;
}

/// <summary>A banner that the player can buy.</summary>
public class ClassFlag
{
    public int price;
    public int fight_spirit;
    public ResourcesTexture res_image = new();
    public bool buyed;
}

/// <summary>A defence that the lord of a town can buy.</summary>
public class ClassOS
{
    public Texture? texture;
    public ResourcesTexture res_texture = new();
    public int price;
    public int type;
}

/// <summary>The defences of one kind.</summary>
public class ClassOSList
{
    public ClassOS[] element = [];
}

/// <summary>One line of the weekly accounts.</summary>
public class ClassProfit
{
    public int money;
    public int type;
    public int type2;
    public string text = "";
}
