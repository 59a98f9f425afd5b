/*
 * Keeps one table of recipes by key and builds object trees from them. Add writes the table and
 * Find reads it, while Named puts the lookup inside the recipe, so that it happens at each Build.
 */
#include "engine/objects/Template.h"
#include "engine/core/Log.h"

namespace Engine
{
namespace
{
std::map<std::string, Template, std::less<>>& Known()
{
    // Made on first use, so static initialisers elsewhere may already add templates.
    static std::map<std::string, Template, std::less<>> known;
    return known;
}
}

Template Template::Add(std::string key, Recipe recipe)
{
    Template made(key, std::move(recipe));
    return Known()[std::move(key)] = std::move(made);
}

Template Template::Find(std::string_view key)
{
    const auto found = Known().find(key);
    return found == Known().end() ? Template() : found->second;
}

Template Template::Named(std::string key)
{
    // An unknown key is logged at every build and yields an empty object.
    return Template(key, [key] {
        const Template known = Find(key);
        if (!known) Log::Error("There is no template \"{}\"", key);
        return known.Build(); });
}

const std::string& Template::Key() const
{
    static const std::string none;
    return _made ? _made->key : none;
}

Tree Template::Build() const { return _made ? _made->recipe() : std::make_unique<Object>(); }

Object* Template::Copy(Object* parent) const { return parent ? parent->Attach(Build()) : World::Current().Attach(Build()); }
}
