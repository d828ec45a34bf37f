#include "trace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <unwind.h>

#include <cstdlib>
#include <iterator>
#include <typeinfo>

namespace {
thread_local void* frames[48];
thread_local int depth = 0;

// Android has a function for all of this only since version 13.
_Unwind_Reason_Code addFrame(_Unwind_Context* context, void*) {
    if (depth == int(std::size(frames))) return _URC_END_OF_STACK;
    frames[depth++] = reinterpret_cast<void*>(_Unwind_GetIP(context));
    return _URC_NO_REASON;
}

std::string nameOf(void* address) {
    Dl_info place{};
    if (!dladdr(address, &place) || !place.dli_sname) return {};
    int failed = 0;
    char* readable = abi::__cxa_demangle(place.dli_sname, nullptr, nullptr, &failed);
    std::string name = failed ? place.dli_sname : readable;
    std::free(readable);
    return name;
}
}  // namespace

// The runtime calls this for every throw; by the time an exception is caught, the place is gone.
namespace __cxxabiv1 {
extern "C" void __cxa_throw(void* thrown, std::type_info* type, void (*destroy)(void*)) {
    depth = 0;
    _Unwind_Backtrace(addFrame, nullptr);
    using Throw = void (*)(void*, std::type_info*, void (*)(void*));
    static const auto next = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    next(thrown, type, destroy);
    std::abort();
}
}  // namespace __cxxabiv1

std::string traceOfLastThrow() {
    std::string lines;
    for (int i = 1; i < depth; ++i)
        if (const auto name = nameOf(frames[i]); !name.empty()) lines += "  in " + name + "\n";
    return lines;
}
