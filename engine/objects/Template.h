#pragma once
#include "engine/objects/World.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Engine
{
/// What objects of a kind are built from: a recipe, known by its key. A copy of the template is what the recipe builds.
///
///     Template::Add("Crate", [] {
///         auto crate = std::make_unique<Object>("Crate");
///         crate->Add<Model>(std::vector<Solid>{...});
///         return crate; });
///     Object* crate = Template::Find("Crate").Copy();
class Template
{
public:
    using Recipe = std::function<Tree()>;

    Template() = default; ///< none
    Template(std::string key, Recipe recipe) : _made(std::make_shared<Made>(Made{std::move(key), std::move(recipe)})) {}

    /// Makes the template known to all; a later one replaces an earlier one of the same key.
    static Template Add(std::string key, Recipe recipe);
    static Template Find(std::string_view key); ///< none when nothing has that key
    static Template Named(std::string key);     ///< looked up when it is copied: for tables that are read before the templates are added

    explicit operator bool() const { return bool(_made); }
    const std::string& Key() const; ///< empty for none
    friend bool operator==(const Template&, const Template&) = default;

    Tree Build() const; ///< a copy that stands nowhere yet; an empty object for none
    /// A copy at the top of the scene or below another object. It wakes inside the call, in the pose that the recipe gives it.
    Object* Copy(Object* parent = nullptr) const;

private:
    struct Made { std::string key; Recipe recipe; };
    std::shared_ptr<const Made> _made;
};
}
