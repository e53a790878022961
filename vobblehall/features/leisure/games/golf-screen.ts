import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { teeOff } from '../../../../records/leisure/golf.ts';
import { courseOf } from '../../../../records/leisure/golf-courses.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { askToJoin } from '../../land/join.ts';
import { sceneCard } from '../scene-card.ts';
import { playGolf } from './golf-window.ts';
import { drawGreen } from './green.ts';
import { withToday } from './today.ts';

const RULES =
  'Drag back from the ball and let go to shoot. Hole in one: 3,000 coins, every extra stroke 500 less (minimum 300).';

export function screen(body: HTMLElement) {
  v3Head(body, '⛳ Zare Vurez mini golf', 'One round a day · fewer strokes, more coins');
  if (!verified()) return askToJoin(body, 'The caddy only carries bags of players. Sign in first.');
  withToday(body, 'golf', (place, today) => place.append(el('p', 'cnote', RULES), golfCard(today)));
}

export function golfCard({ golf: isPlayed, day }: ArcadeMe) {
  const course = courseOf(day);
  const shown = { course, ball: teeOff(course), aim: undefined, isIn: false };
  const line = isPlayed ? `✓ You played today. Come back ${nextTime()}!` : `Today's course: ${course.name}`;
  const card = sceneCard('⛳ Mini golf', line, (surface, size) => {
    // The card is flatter than the course, so it shows the middle.
    const whole = { wide: size.wide, high: size.wide * 0.625 };
    surface.translate(0, (size.high - whole.high) / 2);
    drawGreen(surface, whole, { ...shown, seconds: performance.now() / 1000 });
  });
  if (!isPlayed) v3Btn(card, 'Tee off', () => playGolf(day), 'ghost');
  return card;
}
