import { confetti } from '../../core/confetti.ts';
import { msLoad } from '../../core/page/page-calls.ts';
import { sfx } from '../../core/sounds.ts';

export function celebrate(points: number, percent: number) {
  if (points > 0) sfx('cash');
  if (points < 0) sfx('bear');
  if (percent >= 50) setTimeout(sfx, 300, 'moon');
  if (percent >= 10) confetti();
  setTimeout(msLoad, 800);
}
