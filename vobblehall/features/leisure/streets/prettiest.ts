import { CN } from '../../../../records/plots.ts';
import { zezoT } from '../../../core/language/language.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel, type Label } from '../../../map/labels/labels.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';
import { showScreen } from '../../../panel/screens.ts';
import { STREETS } from './street-data.ts';

const SIGN: Label = {
  text: 'Most beautiful neighbourhood',
  font: '700 13px "DM Sans", sans-serif',
  ink: '#ffd1e8',
  box: 'rgba(72,12,46,.82)',
  open: () => showScreen('beauty'),
};

/** The middle of a neighbourhood, in plots. */
export function middleOf(block: number) {
  return { x: 8 * (block % 9) + 3.5, y: 8 * Math.floor(block / 9) + 3.5 };
}

export function install() {
  UPRIGHT.v6Over.after('prettiest neighbourhood', (surface, view) => {
    const block = STREETS.beauty?.live[0]?.block;
    if (block === undefined) return;
    const { x, y } = middleOf(block);
    const [left, top] = GP(x, y);
    const text = `🌸 ${zezoT(SIGN.text)}`;
    if (y < CN && isVisible(view, left, top)) drawLabel(surface, { ...SIGN, text }, left, top - 30);
  });
}
