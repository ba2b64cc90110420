using Oathfield.Art.Models;
using Oathfield.Engine.Modelling;
using Oathfield.Engine.Rendering;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public class ItemModelTests
{
    [Theory]
    [InlineData("", Detail.Far)]
    [InlineData("/rich/gilded/v3/red", Detail.Near)]
    public void EveryKindBuildsSomething(string words, Detail detail)
    {
        string[] unseen = ["melee/fists", "nocked/none", "goods/worker"];
        Assert.All(ItemModels.Paths.Except(unseen), path =>
        {
            var mesh = new MeshBuilder(detail);
            ItemModels.Build(mesh, ItemModels.Describe(path + words)!);
            Assert.InRange(mesh.CornerCount, 3, ushort.MaxValue);
        });
    }

    [Theory]
    [InlineData("helmet")]
    [InlineData("helmet/saucepan")]
    [InlineData("helmet/nasal/cloak")]
    [InlineData("melee/sword/0cm")]
    public void AnUnknownWordGivesNoModel(string path) => Assert.Null(Resources.Find<Template>(path));

    // The trigger is what hits, and the rules turn both it and the grip.
    [Fact]
    public void TheTriggerLiesAlongTheBladeThatIsSeen()
    {
        using var stage = new Stage();
        Entity grip = new Extra("melee/sword/100cm") { Clip = "sword_thrust", Phase = 0.5f, IsStill = true }.Build()
            .GetInChildren<Figure>()!.Bone("item.R");
        Entity holder = WeaponMounts.Trigger.Instantiate(grip);
        holder.LocalEuler = new Vector3(0, -90, 0);
        Vector3 point = grip.Children[0].PointToWorld(ItemModels.InRightHand * Vector3.UnitZ);
        Assert.InRange(Vector3.Distance(point, holder.Children[0].PointToWorld(Vector3.UnitZ)), 0, 0.001f);
        Assert.InRange(point.Z, 1.6f, 2);
    }
}
