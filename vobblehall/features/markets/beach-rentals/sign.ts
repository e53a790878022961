import { zezoT } from '../../../core/language/language.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';

/** The position of the beach hut, and the height of its roof in world pixels. */
const HUT = { x: 64, y: 28, height: 36 };
const MIN_ZOOM = 0.45;

export function addSign() {
  UPRIGHT.lmOver.after('beach rentals', (surface, view) => {
    if (ZEZO.nolab || ZEZO.world || view.zoom < MIN_ZOOM) return;
    const [x, y] = GP(HUT.x, HUT.y);
    if (!isVisible(view, x, y)) return;
    const font = '800 12px "DM Sans", sans-serif';
    const sign = {
      text: zezoT('BEACH RENTALS'),
      font,
      ink: '#fff',
      box: 'rgba(14,116,144,.95)',
      points: true as const,
      plot: HUT,
    };
    drawLabel(surface, sign, x, y - HUT.height, 2 * Math.sin(1.6 * view.seconds));
  });
}
