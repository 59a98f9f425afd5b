#pragma once
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include <functional>
#include <memory>
#include <type_traits>

namespace Engine
{
/// What a widget calls: an operation of an object, checked by the compiler, or any function.
///
/// Values after the operation come before what the widget gives:
///     PushButton{.term = "Add", .press = {this, &MarketPanel::AddToCart, product}}
///     SlideBar{.changed = {this, &StaffPanel::SetSalary, row}}          // SetSalary(int row, float value)
/// Nothing happens once the object is destroyed. An error in the operation is logged and ends that call only.
template <class... Given> class Call
{
public:
    Call() = default;

    template <class T, class U, class R, class... P, class... A>
        requires std::is_base_of_v<U, T> && std::is_invocable_v<R (U::*)(P...), T*, const A&..., Given...>
    Call(T* object, R (U::*operation)(P...), A... values)
    {
        if constexpr (std::is_base_of_v<Tracked, T>)
        {
            _run = Keep([object = Ref<T>(object), operation, values...](Given... given) {
                if (T* living = object.Get()) (living->*operation)(values..., given...); });
        }
        else _run = Keep([=](Given... given) { (object->*operation)(values..., given...); });
    }

    template <class F> requires std::is_invocable_v<F, Given...> && (!std::is_same_v<std::remove_cvref_t<F>, Call>)
    Call(F function) : _run(Keep(std::move(function))) {}

    void operator()(Given... given) const
    {
        const auto run = _run; // it may be replaced meanwhile
        if (run) Guard("What a widget called", [&] { (*run)(given...); });
    }
    explicit operator bool() const { return bool(_run); }

private:
    using Function = std::function<void(Given...)>;
    template <class F> static std::shared_ptr<const Function> Keep(F&& f) { return std::make_shared<const Function>(std::forward<F>(f)); }
    std::shared_ptr<const Function> _run;
};

using Action = Call<>;
}
