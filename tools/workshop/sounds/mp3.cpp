#include "mp3.h"

#include <lame/lame.h>

#include <fstream>
#include <memory>
#include <stdexcept>

void writeMp3(const std::filesystem::path& to, const Stereo& sound, int kilobits) {
    const std::unique_ptr<lame_global_flags, int (*)(lame_global_flags*)> lame(lame_init(), lame_close);
    lame_set_in_samplerate(lame.get(), static_cast<int>(rate));
    lame_set_VBR(lame.get(), vbr_abr);
    lame_set_VBR_mean_bitrate_kbps(lame.get(), kilobits);
    lame_set_quality(lame.get(), 5);
    if (lame_init_params(lame.get()) < 0) throw std::runtime_error("the encoder refuses its settings");

    const auto size = sound.left.size();
    std::vector<unsigned char> mp3(size * 5 / 4 + 7200);
    const auto room = static_cast<int>(mp3.size());
    int used = lame_encode_buffer_ieee_float(lame.get(), sound.left.data(), sound.right.data(), static_cast<int>(size),
                                             mp3.data(), room);
    if (used < 0) throw std::runtime_error("the encoder fails: " + std::to_string(used));
    used += lame_encode_flush(lame.get(), mp3.data() + used, room - used);
    // The first frame tells players how much silence the encoder added, so that music can go round without a gap.
    lame_get_lametag_frame(lame.get(), mp3.data(), mp3.size());

    std::ofstream file(to, std::ios::binary);
    file.write(reinterpret_cast<const char*>(mp3.data()), used);
    if (!file.flush()) throw std::runtime_error("can't write " + to.string());
}
