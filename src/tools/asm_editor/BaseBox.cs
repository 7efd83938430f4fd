/*
 * Loads a box model and places it beneath the world origin, at a depth that depends on the chosen
 * character's radius. Init supplies the parent, the character table and the resource holder that
 * the load steps need; AfterLoad then makes the hidden instance. Until that exists,
 * SetBaseBoxActive and SetTransform change nothing and return false.
 */
using resource;
using Zarvo.Engine;
using CharacterTable = rna.ingame.database.Character;

namespace com.asmeditor;

/// <summary>A box for the character to stand on, hidden at first.</summary>
public sealed class BaseBox : Component
{
    public const string kPath = "model/asmeditor/base_cube";

    Node? parent_, box_instance_;
    CharacterTable? database_character_;
    Resource<Node>? box_resource_;
    Resource? com_resource_;

    public bool Init(Node parent, CharacterTable database_character, Resource com_resource)
    {
        Morsk.Assert(parent != null && database_character != null && com_resource != null, "invalid variables");
        parent_ = parent;
        database_character_ = database_character;
        com_resource_ = com_resource;
        return true;
    }

    /// <summary>For an unknown character the box is shown where it last stood, and the result is false.</summary>
    /// <param name="character_id">The server's id.</param>
    public bool SetBaseBoxActive(int character_id, bool is_active)
    {
        box_instance_?.Active = is_active;
        // Hiding needs no character, so the result then tells just whether the box exists.
        return is_active ? SetTransform(character_id) : box_instance_ != null;
    }

    public bool SetTransform(int character_id)
    {
        if (box_instance_ == null || database_character_ == null || !database_character_.GetCharacterRadius(character_id, out var radius))
            return false;
        // A radius of 0.5 puts the box at y = -1. The position is in world space, so the parent's
        // own position does not shift it.
        box_instance_.WorldPosition = new(0, -2 * radius, 0);
        return true;
    }

    protected override bool LoadRequest() => (box_resource_ = com_resource_?.AddResource<Node>(kPath)) != null;
    protected override bool WaitLoading() => com_resource_?.IsLoaded() == true;

    protected override bool AfterLoad()
    {
        // Checked before the instance is made, so that a missing parent leaves no stray box in the
        // scene.
        if (parent_ == null) return false;
        box_instance_ = box_resource_?.CreateGenericInstance();
        if (box_instance_ == null) return false;
        box_instance_.Active = false;
        box_instance_.SetParent(parent_);
        return true;
    }

    protected override void Term()
    {
        com_resource_ = null;
        parent_ = null;
        database_character_ = null;
    }
}
