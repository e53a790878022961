import '../../../../page/look/trading/blitz-teaser.css';
import { Zap } from 'lucide-static';
import { $, el } from '../../../shared/elements.ts';
import { byPrices } from '../../../shared/real.ts';
import { setIf } from '../set-if.ts';
import { bzDraw } from './picture.ts';
import { bzPrep } from './question.ts';
import { bestLine, RECORD } from './record.ts';

const ABOUT = byPrices(
  'A 60-second chart game with real prices. Up or down? Build a combo before the bell rings.',
  'A 60-second chart game. Up or down? Build a combo before the bell rings.',
);

/** Shows the chart of the next game in the lobby. */
export async function bzTeaser() {
  const box = $('hblitz');
  setIf(box, RECORD.best, () => {
    const icon = el('i', 'gi');
    icon.innerHTML = Zap;
    const title = el('h3', null, 'Duze ve Vodu Doraz ');
    title.prepend(icon);
    title.append(el('i', 'lbtag', 'New'));
    const play = el('a', 'btn sm', 'Play now');
    play.href = '#blitz';
    const row = el('p');
    row.append(play, el('small', null, bestLine('No score yet')));
    return [title, el('p', null, ABOUT), row, el('canvas')];
  });
  const first = await bzPrep();
  const canvas = box?.querySelector('canvas');
  if (first && canvas) bzDraw(canvas, first.win);
}
