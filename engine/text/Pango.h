/*
 * Lets a unique_ptr give back Pango and cairo objects: the pointer's type picks the overload, and
 * a type without one doesn't compile.
 */
#pragma once
#include <memory>
#include <pango/pangocairo.h>

namespace Engine
{
/// Frees what the font and drawing libraries hand out.
struct Release
{
    void operator()(PangoLayout* layout) const { g_object_unref(layout); }
    void operator()(PangoContext* context) const { g_object_unref(context); }
    void operator()(PangoAttrList* list) const { pango_attr_list_unref(list); }
    void operator()(PangoFontDescription* description) const { pango_font_description_free(description); }
    void operator()(PangoLayoutIter* iterator) const { pango_layout_iter_free(iterator); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_pattern_t* pattern) const { cairo_pattern_destroy(pattern); }
    void operator()(cairo_t* cr) const { cairo_destroy(cr); }
};
// Takes over one reference. It is for what a function created for the caller, not for a pointer
// that is only lent, which would be released once too often.
template <class T> using Owned = std::unique_ptr<T, Release>;
}
