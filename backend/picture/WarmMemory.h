#pragma once
#include <atomic>
#include <cstddef>
#include <memory>

namespace Backend
{
/// Has the system hand out memory beforehand. It does so page by page, as they are first written: for a texture of hundreds of megabytes
/// that takes longer than many frames, and software drawing writes all of it at once. Another thread writes it meanwhile.
class WarmMemory
{
public:
    /// Begins at the first call, with that much. Once it is true, who needs the memory calls Release() and takes it.
    bool IsReady(size_t bytes);
    void Release() { _block.reset(); }

private:
    struct Block
    {
        explicit Block(size_t size);
        ~Block();
        void Write();
        char* bytes;
        size_t size;
        std::atomic<bool> isWritten = false;
    };
    std::shared_ptr<Block> _block;
};
}
