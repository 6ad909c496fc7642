#pragma once
#include "engine/draw/GreyTexture.h"
#include "engine/movie/MoviePlayback.h"
#include "engine/ui/RawImage.h"

namespace engine {

/// Shows a movie on a canvas, in real time while the component is active. It is blank before the first frame, and keeps
/// the last frame after stopping.
class MovieGraphic final : public RawImage {
  public:
    MoviePlayback& Player() { return _player; }

    /// Makes another image show the current frame, without decoding it again. Call it in every frame.
    void MirrorTo(RawImage& image) const;

    void Update() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { _player.Stop(); }

  protected:
    void Fill(Mesh& mesh) const override;

  private:
    void MakePlanes(const MovieInfo& info);

    MoviePlayback _player;
    std::array<std::shared_ptr<GreyTexture>, MovieFrame::PlaneCount> _planes;
};

} // namespace engine
