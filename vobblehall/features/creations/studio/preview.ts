import { vxRender } from '../models/blocks.ts';
import type { ViewOptions } from '../models/model-view.ts';
import { type VoxelPicture, VXSM } from '../models/picture.ts';
import { vxHDJob } from '../models/smooth/smooth-picture.ts';
import type { ModelWork } from './work.ts';

/** Milliseconds without a change until a smooth picture is started. */
const SMOOTH_DELAY_MS = 140;
/** The maximum number of pixels to compute. More would take too long. */
const MAX_PIXELS = { blocks: 700_000, smooth: 400_000, fine: 2_400_000 };
/** The maximum oversampling of the last picture, which smooths its edges. */
const MAX_OVERSAMPLING = 2;

/**
 * Draws a model as blocks at once, then with a smooth surface, and at last with smooth edges. Runs in workers, and
 * drops the pictures of earlier models.
 */
export function previewer(show: (picture: VoxelPicture) => void, working: (isWorking: boolean) => void) {
  let job: { cancel(): void } | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function stop() {
    job?.cancel();
    clearTimeout(timer);
    working(false);
  }

  function draw(
    { model, sm }: ModelWork,
    options: ViewOptions,
    size: readonly [width: number, height: number],
  ) {
    stop();
    const sharpness = (most: number) => Math.min(1, Math.sqrt(most / (size[0] * size[1])));
    const start = (style: ModelWork['sm'], most: number, done: () => void) => {
      const show_ = (picture: VoxelPicture) => {
        show(picture);
        done();
      };
      const onFailure = () => show_(vxRender(model, options));
      job = vxHDJob(model, { ...options, sm: VXSM[style], ss: sharpness(most), onFailure }, show_);
    };
    const refine = () => {
      const ss = Math.min(MAX_OVERSAMPLING, Math.sqrt(MAX_PIXELS.fine / (size[0] * size[1])));
      job = vxHDJob(model, { ...options, sm: VXSM[sm], ss, isCalm: true }, show);
    };
    start('blocks', MAX_PIXELS.blocks, () => {
      if (sm === 'blocks') {
        timer = setTimeout(refine, SMOOTH_DELAY_MS);
        return;
      }
      working(true);
      timer = setTimeout(() => {
        start(sm, MAX_PIXELS.smooth, () => {
          working(false);
          refine();
        });
      }, SMOOTH_DELAY_MS);
    });
  }
  return { draw, stop };
}
